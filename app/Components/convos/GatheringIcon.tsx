import { Image } from 'expo-image';

import type { Convo } from '../../state/records';
import { HuddleIcon } from './HuddleIcon';

interface Props {
  gathering: Convo;
  size: number;
}

/** A gathering's own picture, or else its people. */
export function GatheringIcon({ gathering, size }: Props) {
  const frame = { width: size, height: size, borderRadius: size / 2 };
  return gathering.icon ? (
    <Image source={{ uri: gathering.icon }} style={frame} />
  ) : (
    <HuddleIcon huddle={gathering} size={size} style={[frame, { overflow: 'hidden' }]} />
  );
}
