/*
 * Shows in a feed row that a peep is in the chat of a plan, with the plan's name, time and place
 * and the chat's member numbers. The lookups form a chain: the peepConvo leads to the peep and the
 * huddle, the huddle to its primary plan, the plan to its place. Pressing the row opens the plan,
 * while the photo gets the peep's key and a referrer built from the peepConvo's key.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { toPlanRelTime } from '../../foundation/dates';
import { pointDistString } from '../../foundation/places';
import { palette, WHITE_PRESSED } from '../../foundation/theme';
import { type } from '../../foundation/type';
import {
  useCurrentLocation,
  useSelectHuddle,
  useSelectPeep,
  useSelectPlace,
  useSelectPlan,
} from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { PeepConvo } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { CroppedPhotoLinked } from '../media/CroppedPhoto';
import { Icon } from '../media/Icon';
import { NumMemberView } from '../peeps/NumMemberView';
import { PeepName } from '../peeps/PeepName';
import { AtPresent } from '../texts/AtPresent';

interface Props {
  peepConvo: PeepConvo;
  style?: StyleProp<ViewStyle>;
}

/** Somebody is in the chat of an event. */
export const PeepConvoFeedCell = memo(function PeepConvoFeedCell({ peepConvo, style }: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepConvo.peep);
  const huddle = useSelectHuddle(peepConvo.convo);
  // Each link of the chain passes undefined on when the one before found nothing, so the hooks can
  // all run ahead of the early return.
  const plan = useSelectPlan(huddle?.plan_primary);
  const place = useSelectPlace(plan?.place);
  // The distance is measured to the place's own point, while the name printed beside it is the
  // plan's location_name. If the distance is an empty string, trim takes off the space it leaves,
  // and a plan at "Hall" reads "@ Hall".
  const distance = pointDistString(place?.location_point, useCurrentLocation());
  // The place is left out of this test on purpose of the layout: a row without one still shows,
  // just without the place text.
  if (!peep || !huddle || !plan) return null;
  return (
    <PressableButton
      role="article"
      aria-label={`${peep.first_name}, ${plan.name}`}
      onPress={() => dispatch(openUrl({ url: `zephora://plans/${plan.pk}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.row, style]}
    >
      <CroppedPhotoLinked
        photo={peep.photos?.[0]}
        linkedPeepPk={peep.pk}
        referrer={`peepconvo|${peepConvo.pk}`}
        style={styles.photo}
      />
      <View style={styles.texts}>
        <View style={[styles.line, styles.first]}>
          <View style={[styles.line, styles.names]}>
            <PeepName peep={peep} nameOnly numberOfLines={1} style={styles.name} />
            <Icon name="menu-right" size={12} color={palette.textMedium} />
            <Text numberOfLines={1} style={styles.plan}>
              {plan.name}
            </Text>
          </View>
          <NumMemberView numMembers={huddle.num_peeps} numFriends={huddle.num_friends} />
        </View>
        <View style={styles.line}>
          <Text style={styles.time}>
            <AtPresent>{nowMs => toPlanRelTime(plan, nowMs, { expanded: true })}</AtPresent>
          </Text>
          {place && (
            <Text numberOfLines={1} style={styles.place}>
              {`${distance} @ ${plan.location_name ?? ''}`.trim()}
            </Text>
          )}
        </View>
      </View>
    </PressableButton>
  );
});

/**
 * The names keep at least 100 points of width, which is what pushes the member numbers onto a
 * second line in a narrow row. Within the names, the peep's name stops at 60% and the plan's name
 * shrinks to fit what remains.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 72, paddingHorizontal: 12 },
  photo: { width: 50, height: 50, borderRadius: 25 },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  // On a narrow card the numbers go below the names.
  first: { flexWrap: 'wrap', rowGap: 0 },
  names: { flex: 1, minWidth: 100 },
  name: { maxWidth: '60%', marginBottom: 0 },
  plan: { ...type.detail, flexShrink: 1, color: palette.plan, fontWeight: '700' },
  time: { ...type.caption, paddingHorizontal: 4, borderRadius: 4, backgroundColor: WHITE_PRESSED },
  place: { ...type.caption, flexShrink: 1 },
});
