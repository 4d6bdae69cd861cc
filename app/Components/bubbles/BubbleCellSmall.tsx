/*
 * Looks up a bubble by its id and draws it as a card with its name, dates and tinsel, and a joined
 * status at the bottom. The membership behind that status comes from the caller or else from a
 * selector for the same bubble id. A press opens the bubble's link.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectBubble } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useMemoSelector } from '../../hooks/useTSelector';
import { canAccessWithAccessLevel } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import type { PeepBubble, Pk } from '../../state/records';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { OwnJoinedStatus } from '../peeps/OwnJoinedStatus';
import { toBubbleDateStr } from '../texts/entityTexts';
import { BubbleName } from './BubbleName';

interface Props {
  bubbleId: Pk;
  /** Whose membership the card tells; the user's own unless given. */
  peepBubble?: PeepBubble;
  /**
   * Turning this off hides the joined status even for a membership whose level gives access.
   */
  bottomRowVisible?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A community or festival as a card. */
export const BubbleCellSmall = memo(function BubbleCellSmall({
  bubbleId,
  peepBubble,
  bottomRowVisible = true,
  style,
}: Props) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(bubbleId);
  // Selected even when peepBubble is given, because a hook can't be called conditionally.
  const own = useMemoSelector(makeSelectPbForBubblePk, { bubbleId });
  // Runs before the bubble is checked, so toBubbleDateStr may be handed a missing one. The time
  // comes from usePresent instead of a clock read here.
  const dates = usePresent(nowMs => toBubbleDateStr(bubble, nowMs));
  // Has to follow the hooks above, so that their number stays the same when the bubble arrives
  // later.
  if (!bubble) return null;
  const { display_name: name = '', photo_url: photo, tinsel } = bubble;
  // A membership from the caller wins; null and undefined both fall back to the one selected.
  const membership = peepBubble ?? own;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://bubbles/${bubbleId}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.card, style]}
    >
      {!!photo && <Image source={{ uri: photo }} style={[StyleSheet.absoluteFill, styles.photo]} />}
      <BubbleName name={name} style={styles.name} />
      {!!dates && <Text style={styles.date}>{dates}</Text>}
      {!!tinsel && <Text style={styles.tinsel}>{tinsel}</Text>}
      {bottomRowVisible && membership && canAccessWithAccessLevel(membership.access_level) && (
        <View style={styles.bottom}>
          <OwnJoinedStatus entity={membership} />
        </View>
      )}
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  card: {
    width: 200,
    padding: 8,
    overflow: 'hidden',
    borderRadius: theme.roundness,
    borderWidth: 1,
    borderColor: palette.surface,
  },
  photo: { opacity: 0.2 },
  name: type.heading,
  date: { ...type.detail, color: palette.plan },
  tinsel: { color: palette.text, fontSize: 13, lineHeight: 20 },
  bottom: { flexDirection: 'row', marginTop: 8 },
});
