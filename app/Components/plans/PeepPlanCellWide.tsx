/*
 * Shows a card saying that a peep has joined a plan: the plan's name, time and place on the left,
 * the peep's small avatar and the time since on the right. Both records are looked up from the
 * keys in the peepPlan. Two press targets are nested, the card opening the plan and the avatar's
 * corner opening the peep.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { PeepPlan } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { PeepAvatar } from '../peeps/PeepAvatar';
import { TimeAgoText } from '../texts/TimeAgoText';
import { PlanName } from './PlanName';
import { PlanWhenWhere } from './PlanWhenWhere';

interface Props {
  /**
   * Besides the two keys it brings its own active flag and updated_on; without the latter the
   * corner says just "joined".
   */
  peepPlan: PeepPlan;
  style?: StyleProp<ViewStyle>;
}

/** Somebody has joined an event. */
export const PeepPlanCellWide = memo(function PeepPlanCellWide({ peepPlan, style }: Props) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(peepPlan.plan);
  const peep = useSelectPeep(peepPlan.peep);
  // Whoever has left an event since hasn't joined it any more.
  if (!plan || plan.active === false || !peep || peepPlan.active === false) return null;
  // Defined after the early return, so the peep is certain to exist here. The referrer names the
  // record that led to the page: a peepPlan with key 7 gives "PeepPlan|7".
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: `PeepPlan|${peepPlan.pk}` } }));
  return (
    <PressableButton
      role="article"
      aria-label={plan.name ?? 'Plan'}
      onPress={() => dispatch(openUrl({ url: `zephora://plans/${plan.pk}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.card, style]}
    >
      <View style={styles.plan}>
        <PlanName plan={plan} numberOfLines={2} />
        <PlanWhenWhere plan={plan} withDistance />
      </View>
      <PressableOpacity onPress={openPeep} aria-label={peep.first_name} style={styles.peep}>
        <PeepAvatar peep={peep} size={20} canShowStory={false} innerRingColor={palette.surface} />
        <Text numberOfLines={3} style={styles.joined}>
          {/* Two short lines leave the event's place the room. */}
          {'joined\n'}
          {peepPlan.updated_on && <TimeAgoText timeIso={peepPlan.updated_on} />}
        </Text>
      </PressableOpacity>
    </PressableButton>
  );
});

/**
 * The corner is capped at 120 points so that a long time text wraps there instead of squeezing the
 * plan's name, which takes the remaining width.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 12,
    padding: 12,
    marginHorizontal: 8,
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surface,
  },
  plan: { flex: 1, gap: 2 },
  peep: { maxWidth: 120, flexDirection: 'row', alignItems: 'center', gap: 4 },
  joined: { ...type.caption, flexShrink: 1 },
});
