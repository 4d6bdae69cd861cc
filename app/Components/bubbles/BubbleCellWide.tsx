/*
 * Looks up a bubble by its id and draws it as a full-width banner that opens the bubble's link.
 * The photo lies at the back, a diagonal black shade over it, and the texts and icon on top. The
 * joined status comes from the membership selected for the same bubble id.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { WHOLE_LINES, WIDEST_POST } from '../../foundation/styles';
import { getRandomAccent, palette } from '../../foundation/theme';
import { useSelectBubble } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useMemoSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { PhotoShade } from '../media/PhotoShade';
import { OwnJoinedStatus } from '../peeps/OwnJoinedStatus';
import { toBubbleDateStr } from '../texts/entityTexts';
import { BubbleName } from './BubbleName';

const SHADE = [
  [0, 0.8],
  [0.4, 0.8],
  [0.8, 0.32],
] as const;

/** A community or festival as a banner. */
export const BubbleCellWide = memo(function BubbleCellWide({ bubbleId }: { bubbleId: Pk }) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(bubbleId);
  // A membership found here shows its status whatever its access level, unlike on the small card,
  // which checks the level first.
  const membership = useMemoSelector(makeSelectPbForBubblePk, { bubbleId });
  // Called before the bubble is known, so toBubbleDateStr may get a missing one. It can't move
  // below the return, as hooks must run in the same order on each render.
  const dates = usePresent(nowMs => toBubbleDateStr(bubble, nowMs));
  if (!bubble) return null;
  // Filtering before the join avoids a blank line when one of the two is missing: an address alone
  // gives one line, an address and a tinsel two. With neither, the Text is left out altogether.
  const lines = [bubble.address, bubble.tinsel].filter(Boolean).join('\n');
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://bubbles/${bubbleId}` }))}
      overlayColor={getRandomAccent(0.32)}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={styles.cell}
    >
      {!!bubble.photo_url && <Image source={{ uri: bubble.photo_url }} style={StyleSheet.absoluteFill} />}
      <PhotoShade stops={SHADE} color="black" diagonal />
      <View style={styles.texts}>
        <BubbleName name={bubble.display_name ?? ''} numberOfLines={1} style={styles.name} />
        <View style={styles.row}>
          {!!dates && <Text style={styles.date}>{dates}</Text>}
          {membership && <OwnJoinedStatus entity={membership} />}
        </View>
        {!!lines && <Text style={styles.line}>{lines}</Text>}
      </View>
      {!!bubble.icon_url && (
        <Image source={{ uri: bubble.icon_url }} contentFit="contain" style={styles.icon} />
      )}
    </PressableButton>
  );
});

/**
 * The height is fixed and overflow is hidden. A padding of 16 above and below leaves 128 of the
 * 160 for the texts, and what reaches past the banner's edge is cut off.
 */
const styles = StyleSheet.create({
  cell: {
    height: 160,
    width: '100%',
    maxWidth: WIDEST_POST,
    alignSelf: 'center',
    padding: 16,
    overflow: 'hidden',
    flexDirection: 'row',
    gap: 8,
    backgroundColor: palette.surface,
  },
  texts: { flex: 1, rowGap: 6, ...WHOLE_LINES },
  name: { width: '100%', color: palette.text, fontSize: 24, fontWeight: '700' },
  row: { width: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  date: { color: palette.plan, fontSize: 15, fontWeight: '600' },
  line: { width: '100%', color: palette.text, fontSize: 15, lineHeight: 20 },
  icon: { width: 48, height: 48 },
});
