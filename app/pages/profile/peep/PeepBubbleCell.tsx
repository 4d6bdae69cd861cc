/*
 * Draws one membership of a person as a card: a faint photo behind, then icon, name, dates and the
 * way they belong, with the crew strip at the end. The membership comes in as a prop, while the
 * community or event is looked up in the store by the key it holds. The card needs both, and draws
 * nothing for an unknown bubble or an UNJOINED membership.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { BubbleName } from '../../../Components/bubbles/BubbleName';
import { PressableButton } from '../../../Components/Buttons/PressableButton';
import { Image } from '../../../Components/media/Image';
import { toBubbleDateStr } from '../../../Components/texts/entityTexts';
import { isFuture } from '../../../foundation/dates';
import { palette, theme } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useSelectBubble } from '../../../hooks/lookups';
import { usePresent } from '../../../hooks/present';
import { colorForPb, isMod, userStringForPb } from '../../../state/accessLevels';
import { openUrl } from '../../../state/navigationActions';
import type { PeepBubble } from '../../../state/records';
import { CrewWidget } from './CrewWidget';

interface Props {
  peepBubble: PeepBubble;
  style?: StyleProp<ViewStyle>;
}

/** A community or event of somebody's, and how they belong to it. */
export const PeepBubbleCell = memo(function PeepBubbleCell({ peepBubble, style }: Props) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(peepBubble.bubble);
  // Both time-dependent values are worked out before the check for a missing bubble, since hooks
  // can't follow an early return. The functions therefore have to cope with an undefined bubble.
  const dates = usePresent(nowMs => toBubbleDateStr(bubble, nowMs));
  // False without a start date. It changes nothing but the colour of the dates.
  const isAhead = usePresent(nowMs => !!bubble?.date_start && isFuture(bubble.date_start, nowMs));
  if (!bubble || peepBubble.access_level === 'UNJOINED') return null;
  const { display_name: name = '' } = bubble;
  // The crew strip is a button inside this button. The inner one takes the touch, so a press on
  // the faces opens the crew's link and a press elsewhere the bubble's. Rasterizing lets the
  // layered card move as one picture while it is scrolled.
  return (
    <PressableButton
      role="article"
      aria-label={name}
      onPress={() => dispatch(openUrl({ url: `zephora://bubbles/${bubble.pk}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.card, style]}
    >
      <Image source={bubble.photo_url} style={styles.photo} />
      <View style={styles.content}>
        <Image source={bubble.icon_url} contentFit="contain" style={styles.icon} />
        <View style={styles.texts}>
          <BubbleName name={name} minimumFontScale={0.7} style={styles.name} />
          {!!dates && <Text style={[type.detail, isAhead && styles.future]}>{dates}</Text>}
          <Text
            style={[
              styles.membership,
              { color: colorForPb(peepBubble), fontWeight: isMod(peepBubble.access_level) ? '700' : '500' },
            ]}
          >
            {userStringForPb(peepBubble)}
          </Text>
        </View>
      </View>
      <CrewWidget peepBubble={peepBubble} />
    </PressableButton>
  );
});

/**
 * The photo is absolutely placed and drawn first, so it lies behind the rest. The content's least
 * width makes the crew strip give way: in a card 320 wide the strip keeps at most about 126.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: theme.roundness,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.divider,
  },
  photo: { ...StyleSheet.absoluteFill, opacity: 0.15 },
  content: { flex: 1, minWidth: 194, flexDirection: 'row', alignItems: 'center', gap: 8, padding: 6 },
  icon: { width: 50, height: 50 },
  texts: { flex: 1 },
  name: { ...type.heading, color: palette.primary },
  future: { color: palette.onBackground },
  membership: { fontSize: 14, lineHeight: 20 },
});
