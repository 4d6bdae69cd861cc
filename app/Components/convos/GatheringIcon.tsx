import { palette } from '../../foundation/theme';
import type { Convo } from '../../state/records';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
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

/** The same where its people stand beside it: without a picture it has the sign of all gatherings. */
export const GatheringEmblem = ({ gathering, size }: Props) =>
  gathering.icon ? (
    <GatheringIcon gathering={gathering} size={size} />
  ) : (
    <Icon name="party-popper" size={size} color={palette.huddle} />
  );
