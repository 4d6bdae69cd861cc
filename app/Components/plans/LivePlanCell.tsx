/*
 * Shows a plan as a row: its creator's photo and first name, when it starts, the place's name and
 * the distance from the reader. The props carry just a key; plan and creator come from lookup
 * hooks, and the time text is worked out from the present time that AtPresent hands in. Pressing
 * the row dispatches the plan's address. PlanCellWide gives its place to this cell for plans that
 * have a creator and times but no huddle_primary.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { toTimeAgo } from '../../foundation/dates';
import { pointDistString } from '../../foundation/places';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentLocation, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { useIsOver } from '../../hooks/present';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { FadeIn } from '../festive/FadeIn';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { AtPresent } from '../texts/AtPresent';

interface Props {
  planId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** Somebody is somewhere: a plan without a group chat. */
export const LivePlanCell = memo(function LivePlanCell({ planId, style }: Props) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  // The creator's key comes from the plan, so this lookup has to follow it. Both run before the
  // early return below, because React needs the same hooks in the same order on each render.
  const creator = useSelectPeep(plan?.creator);
  const distance = pointDistString(plan?.location_point, useCurrentLocation());
  const isOver = useIsOver(plan);
  // Only an explicit false hides the plan; an undefined flag lets it through. Without a creator
  // there would be no name or photo to show.
  if (!plan || plan.active === false || !creator) return null;
  // The name line and the distance share this tone, so both turn paler and lighter together once
  // the plan is over.
  const tone = isOver ? styles.past : styles.current;
  return (
    <FadeIn style={style}>
      <PressableButton
        onPress={() => dispatch(openUrl({ url: `zephora://plans/${planId}` }))}
        shouldRasterizeIOS
        renderToHardwareTextureAndroid
        style={styles.row}
      >
        <CroppedPhoto photo={creator.photos?.[0]} style={styles.photo} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.text, tone]}>
            {creator.first_name}
            {plan.times && (
              <AtPresent>{nowMs => `, ${toTimeAgo(plan.times?.lower ?? '', nowMs, 'in ')}`}</AtPresent>
            )}
          </Text>
          <Text numberOfLines={1} style={styles.place}>
            {plan.location_name}
          </Text>
          {!!distance && (
            <Text selectable numberOfLines={2} style={[styles.text, tone]}>
              {distance}
            </Text>
          )}
        </View>
      </PressableButton>
    </FadeIn>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surface,
  },
  photo: { width: 50, height: 50, borderRadius: 25 },
  texts: { flex: 1, gap: 2 },
  text: type.detail,
  current: { color: palette.text, fontWeight: '500' },
  past: { color: palette.textMedium, fontWeight: '400' },
  place: { ...type.body, fontWeight: '700' },
});
