/*
 * Shows a plan as a wide row: cover and distance on the left, name, time, members and a join
 * button on the right. PlanCellWide first decides whether to draw anything, then whether
 * LivePlanCell should draw it instead, and only then lays out its own row. The small components
 * above it each call the hooks for their own part, so those hooks run only where that part is
 * shown.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { HUDDLE_LOCK_THRESHOLD } from '../../foundation/limits';
import { pointDistString } from '../../foundation/places';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentLocation, useSelectHuddle, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { useJoinPlan, useWasRemoved } from '../../hooks/useJoinPlan';
import { openUrl } from '../../state/navigationActions';
import type { Pk, Plan } from '../../state/records';
import { Button } from '../Buttons/Button';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { OwnJoinedStatus } from '../peeps/OwnJoinedStatus';
import { LivePlanCell } from './LivePlanCell';
import { PlanMembers } from './PlanMembers';
import { PlanName } from './PlanName';
import { PlanWhenWhere } from './PlanWhenWhere';

/**
 * Falls back to a calendar icon without a promo image, and leaves the distance line out when there
 * is no distance to show.
 */
function Cover({ plan }: { plan: Plan }) {
  const distance = pointDistString(plan.location_point, useCurrentLocation(), false);
  return (
    <View style={styles.left}>
      <View style={styles.cover}>
        {plan.promo_image_url ? (
          <Image source={{ uri: plan.promo_image_url }} style={StyleSheet.absoluteFill} />
        ) : (
          <Icon name="calendar-blank" size={20} color={palette.placeholder} />
        )}
      </View>
      {!!distance && (
        <Text numberOfLines={1} style={styles.distance}>
          {distance}
        </Text>
      )}
    </View>
  );
}

/**
 * Kept apart so that useJoinPlan is called only for rows that really show the button. The hook's
 * second value drives the loading state while the join is under way.
 */
function JoinButton({ planId }: { planId: Pk }) {
  const [join, isJoining] = useJoinPlan(planId, { navigateOnSuccess: true });
  return <Button text="join" loading={isJoining} compact onPress={join} style={styles.join} />;
}

function RecentlyAdded({ plan }: { plan: Plan }) {
  const huddle = useSelectHuddle(plan.huddle_primary);
  // A missing member count is taken as 0 and so as below the limit. The comparison is strict: a
  // huddle with exactly HUDDLE_LOCK_THRESHOLD peeps no longer gets the label.
  const isNew = plan.verified && huddle && (huddle.num_peeps ?? 0) < HUDDLE_LOCK_THRESHOLD;
  return isNew ? (
    <Text numberOfLines={2} maxFontSizeMultiplier={1} style={styles.new}>
      Recently Added
    </Text>
  ) : null;
}

interface Props {
  planId: Pk;
  /**
   * Even when true, the button needs is_member to be exactly false and the reader not to have been
   * removed. While is_member is undefined no button appears.
   */
  quickAddButton?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An event with those who go there, and a button to go along. */
export const PlanCellWide = memo(function PlanCellWide({ planId, quickAddButton = true, style }: Props) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  const creator = useSelectPeep(plan?.creator);
  // This and the lookups above must stay ahead of both returns, so that the order of hooks is the
  // same whichever layout is chosen.
  const wasRemoved = useWasRemoved(plan);
  if (!plan || plan.active === false) return null;
  // Comes after the inactive check. If the creator isn't found or the plan has no times, a plan
  // without a huddle keeps the wide layout. The quickAddButton setting isn't passed on, since
  // LivePlanCell has no join button.
  if (!plan.huddle_primary && creator && plan.times) return <LivePlanCell planId={planId} style={style} />;
  return (
    <PressableButton
      role="article"
      aria-label={plan.name ?? 'Plan'}
      onPress={() => dispatch(openUrl({ url: `zephora://plans/${planId}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.cell, style]}
    >
      <Cover plan={plan} />
      <View style={styles.right}>
        <PlanName plan={plan} numberOfLines={1} style={styles.name} />
        <PlanWhenWhere plan={plan} expanded />
        <View style={styles.bottom}>
          <View style={styles.members}>
            <PlanMembers plan={plan} photoSize={36} />
            <RecentlyAdded plan={plan} />
          </View>
          {quickAddButton && plan.is_member === false && !wasRemoved && <JoinButton planId={planId} />}
          <OwnJoinedStatus entity={plan} />
        </View>
      </View>
    </PressableButton>
  );
});

/**
 * The bottom line has a fixed height, so a row is equally tall with and without the join button.
 */
const styles = StyleSheet.create({
  cell: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    paddingBottom: 8,
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surface,
  },
  left: { width: 48, alignItems: 'center', gap: 6 },
  cover: {
    width: 48,
    height: 48,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2 * theme.roundness,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.outline,
  },
  distance: type.caption,
  right: { flex: 1 },
  name: { ...type.title, fontWeight: '600' },
  bottom: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  join: { borderRadius: 18 },
  // Takes what is left, but at least room for the longer of its words.
  new: { ...type.caption, flex: 1, minWidth: 54 },
  members: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
});
