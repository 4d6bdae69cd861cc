import { memo, useEffect, useId, useState } from 'react';
import { Platform, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { ClipPath, Defs, G, Image, Path, Rect } from 'react-native-svg';

import { palette } from '../../foundation/theme';
import { countString } from '../../foundation/wording';
import { useSelectHuddlePreviewMembers } from '../../hooks/lookups';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { Convo } from '../../state/records';
import { useMissingPicture } from '../media/useMissingPicture';

// Three pieces that fit together in a box of 100, and where each one's photo lies behind it.
const PIECES = [
  {
    shape:
      'M50 49 C62 49 74 56 79 66 C84 77 80 92 68 97 C57 101 43 101 32 97 C20 92 16 77 21 66 C26 56 38 49 50 49 Z',
    x: 10,
    y: 20,
  },
  {
    shape:
      'M53 8 C62 -2 84 0 93 11 C102 23 101 43 91 53 C86 58 83 58 80 54 C74 46 64 44 58 43 C52 42 51 38 51 33 Z',
    x: 20,
    y: 0,
  },
  {
    shape:
      'M47 8 C38 -2 16 0 7 11 C-2 23 -1 43 9 53 C14 58 17 58 20 54 C26 46 36 44 42 43 C48 42 49 38 49 33 Z',
    x: 0,
    y: 0,
  },
];
/** Whoever is there alone has nobody to fit with. */
const ALONE = { shape: 'M50 10 A40 40 0 1 1 49.9 10 Z', x: 10, y: 10 };
const PHOTO_SIDE = 80;
const GIVEN_UP_MS = 30_000;

interface PieceProps {
  piece: typeof ALONE;
  url: string;
  clipId: string;
}

function MemberPiece({ piece: { shape, x, y }, url, clipId }: PieceProps) {
  const [isMissing, onError] = useMissingPicture(url);
  // An iPhone tells only of what has arrived. Android tells nothing, and asks again by itself.
  const [arrived, setArrived] = useState<string | null>(null);
  const isAwaited = Platform.OS === 'ios' && !isMissing && arrived !== url;
  const giveUp = useEffectEvent(onError);
  useEffect(() => {
    if (!isAwaited) return undefined;
    const timer = setTimeout(giveUp, GIVEN_UP_MS);
    return () => clearTimeout(timer);
  }, [isAwaited]);
  // Phones draw nothing for a broken picture; a browser draws a torn one, and says so by this event.
  const events = Platform.OS === 'ios' ? { onLoad: () => setArrived(url) } : { onError };
  return (
    <G>
      <Defs>
        <ClipPath id={clipId}>
          <Path d={shape} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${clipId})`}>
        <Rect width={100} height={100} fill={palette.placeholder} />
        {!isMissing && (
          <Image
            href={{ uri: url }}
            x={x}
            y={y}
            width={PHOTO_SIDE}
            height={PHOTO_SIDE}
            preserveAspectRatio="xMidYMid slice"
            {...events}
          />
        )}
      </G>
    </G>
  );
}

interface Props {
  huddle: Pick<Convo, 'peep_convos' | 'num_peeps'>;
  size?: number;
  memberCountVisible?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A group chat's picture: up to three of its members, put together like a puzzle. */
export const HuddleIcon = memo(function HuddleIcon({
  huddle,
  size = 50,
  memberCountVisible = false,
  style,
}: Props) {
  const id = useId();
  const members = useSelectHuddlePreviewMembers(huddle.peep_convos);
  return (
    <View style={[{ width: size, height: size }, style]}>
      <Svg width={size} height={size} viewBox="0 0 100 100" aria-hidden>
        {members.slice(0, PIECES.length).map(({ pcId, url }, index) => (
          <MemberPiece
            key={pcId}
            piece={members.length > 1 ? PIECES[index] : ALONE}
            url={url}
            clipId={`${id}-${index}`}
          />
        ))}
      </Svg>
      {memberCountVisible && huddle.num_peeps !== undefined && (
        <Text
          role="img"
          aria-label={countString(huddle.num_peeps, '', 'people', 'person')}
          style={[styles.count, { left: size - 8 }]}
        >
          {huddle.num_peeps > 999 ? `${Math.round(huddle.num_peeps / 1000)}k` : huddle.num_peeps}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  count: { position: 'absolute', bottom: 0, fontSize: 11, color: palette.textMedium },
});
