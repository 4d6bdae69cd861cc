/*
 * Renders a pill that opens a plan, provided the plan can be shown this week. The plan is looked
 * up by its id and the creator by the plan, so the content fills in step by step: until the
 * creator is there, a shimmer takes the photo's place and the text is left out.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { openUrl } from '../../state/navigationActions';
import { planCanShowThisWeek } from '../../state/planTimes';
import type { Pk } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { ShimmeringView } from '../lists/ShimmeringView';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { StoryGradient } from '../plans/StoryGradient';

/** Says on somebody's card that they go out this week. */
export const PlanStoryProfileWidget = memo(function PlanStoryProfileWidget({ planId }: { planId: Pk }) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  // Called even while the plan is unknown, since hooks must run in the same order at each render;
  // the early return comes after them.
  const creator = useSelectPeep(plan?.creator);
  // Depends on the present time as well as on the plan, as the same plan can stop qualifying while
  // days pass.
  const isThisWeek = usePresent(nowMs => planCanShowThisWeek(plan, nowMs));
  if (!isThisWeek) return null;
  // Undefined both without a creator and for a creator without photos, and the shimmer covers the
  // two cases.
  const photo = creator?.photos?.[0];
  return (
    <PressableOpacity
      hasHitSlop
      onPress={() => dispatch(openUrl({ url: `zephora://plans/${planId}` }))}
      style={styles.pill}
    >
      <StoryGradient planId={planId} />
      {photo ? <CroppedPhoto photo={photo} style={styles.photo} /> : <ShimmeringView style={styles.photo} />}
      {creator && (
        <Text numberOfLines={1} style={styles.text}>
          🎉 going out this week
        </Text>
      )}
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 6,
    paddingRight: 12,
    overflow: 'hidden',
    borderRadius: 20,
    backgroundColor: palette.background,
  },
  photo: { width: 36, height: 36, borderRadius: 18, borderWidth: 1, borderColor: palette.divider },
  text: { ...type.detail, fontWeight: '500', color: palette.text },
});
