/*
 * Shows a plan's creator, message, place and time in one row, with buttons to close the screen
 * and, for the creator, to remove the plan. The plan comes in as a prop, and the creator's record
 * is looked up by the pk it holds. Both the time text and its colour are derived from the plan,
 * the text with the present moment handed in by `AtPresent`.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { CroppedPhotoLinked } from '../../Components/media/CroppedPhoto';
import { PeepName } from '../../Components/peeps/PeepName';
import { AtPresent } from '../../Components/texts/AtPresent';
import { planEndedAgo, toPlanRelTime } from '../../foundation/dates';
import { LINE_BELOW } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectPeep } from '../../hooks/lookups';
import { useTimeColor } from '../../hooks/present';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { Plan } from '../../state/records';
import { PlaceWidget } from './PlaceWidget';
import { useRemovePlan } from './useRemovePlan';

interface Props {
  plan: Plan;
  /**
   * Applied last, so it can override the row's own style, including the padding for the safe area.
   */
  style?: StyleProp<ViewStyle>;
}

/** Who is where right now, above the chat with that person. */
export function LivePlanDetailHeader({ plan, style }: Props) {
  const dispatch = useDispatch();
  const { top } = useSafeAreaInsets();
  // May be missing, and the row then leaves out photo and name but still shows the message, place
  // and time.
  const creator = useSelectPeep(plan.creator);
  const color = useTimeColor(plan);
  // Decides only whether the delete button is rendered.
  const isOwn = useCurrentPeepPk() === plan.creator;
  // Called for other people's plans too, since hooks must run on every render. The second argument
  // is the function that closes this screen.
  const [askToRemove, isRemoving] = useRemovePlan(plan.pk, useCloseScreen());
  // The name and message read as one sentence: "having coffee" follows the name as ": having
  // coffee", and an empty message gives " at", which leads on to the place below. A plan with a
  // promo image shows no creator photo here.
  return (
    <View style={[styles.row, { paddingTop: top + 8 }, style]}>
      {creator && !plan.promo_image_url && (
        <CroppedPhotoLinked
          photo={creator.photos?.[0]}
          linkedPeepPk={creator.pk}
          referrer={`plan|${plan.pk}`}
          style={styles.photo}
        />
      )}
      <View style={styles.texts}>
        <Text style={type.body}>
          {creator && (
            <PeepName
              peep={creator}
              nameOnly
              fontSize={18}
              onPress={() => dispatch(openUrl({ url: `zephora://peeps/${creator.pk}` }))}
            />
          )}
          {plan.description_public ? `: ${plan.description_public}` : ' at'}
        </Text>
        {!!plan.place && <PlaceWidget placeId={plan.place} nameOverride={plan.location_name} />}
        <Text style={[type.detail, { color }]}>
          <AtPresent>{nowMs => toPlanRelTime(plan, nowMs) + planEndedAgo(plan, nowMs)}</AtPresent>
        </Text>
      </View>
      <View>
        <OkoIconButton icon="close" label="Close" size={24} onPress={() => dispatch(popRoute())} />
        {isOwn && (
          <OkoIconButton
            icon="delete"
            label={isRemoving ? 'Removing…' : 'Remove'}
            size={24}
            onPress={() => void askToRemove()}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The photo's radius is half its side, 22 of 44, which makes it a circle. The text column takes
 * the width that photo and buttons leave.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 12,
    paddingBottom: 8,
    backgroundColor: palette.background,
    ...LINE_BELOW,
  },
  photo: { width: 44, height: 44, borderRadius: 22 },
  texts: { flex: 1 },
});
