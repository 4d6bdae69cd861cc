/*
 * Holds the form that creates an event or edits an existing one. With an existingPlanId the form
 * opens once that plan's record is there; otherwise it starts at once with default values. One
 * useRecordForm keeps the draft, and the place, promo photo, times and text fields all write to it
 * through its control. Saving turns the draft into a plan form together with the ids, and passes
 * the result of the save to keepUntilSaved.
 */
import { useState } from 'react';
import { useController, type Control } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';

import { fetchPlan } from '../../api/endpoints/plans';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { DateTimeButton } from '../../Components/inputs/DateTimeButton';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { Outlines } from '../../Components/lists/Outlines';
import { Icon } from '../../Components/media/Icon';
import { PickableImage } from '../../Components/media/PickableImage';
import { AtPresent } from '../../Components/texts/AtPresent';
import { showAlert } from '../../foundation/alert';
import { now } from '../../foundation/clock';
import { startOfHour, timeAgo, toCalendarTime } from '../../foundation/dates';
import { PLAN_DESCRIPTION_CHAR_LIMIT, PLAN_NAME_CHAR_LIMIT } from '../../foundation/limits';
import { DETAIL_MAP_ZOOM } from '../../foundation/places';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { DAY_MS } from '../../foundation/timing';
import { type } from '../../foundation/type';
import { isFilled } from '../../foundation/visibleText';
import { useCurrentPeep, useSelectPlace, useSelectPlan } from '../../hooks/lookups';
import { useZoomToLocation } from '../../hooks/mapSheet';
import { usePresent } from '../../hooks/present';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useRecordForm } from '../../hooks/useRecordForm';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Pk, Plan } from '../../state/records';
import { PlaceField } from './PlaceField';
import { defaultValsFromPlan, timesFrom, toPlanForm, type PlanDraft } from './planForm';
import { PlanFormPage } from './PlanFormPage';
import { usePlanSave } from './usePlanSave';

const LINK_LIMIT = 400;
/**
 * size is the width and height given for the picked image, shown is the height it has on the page.
 */
const PROMO = { size: 500, shown: 80 };
const SHEET_SHARE = 0.63;
const FLIGHT_MS = 300;

/**
 * Both ends live in a single field, so each button rebuilds the pair: it passes the newly chosen
 * end together with the other one to timesFrom. The stored bounds are parsed into dates on every
 * render, and the phrases inside AtPresent are worked out from the present it passes in.
 */
function PlanTimes({ control }: { control: Control<PlanDraft> }) {
  const { value, onChange } = useController({ control, name: 'times' }).field;
  const [start, end] = [new Date(value.lower), new Date(value.upper)];
  return (
    <View style={styles.times}>
      <DateTimeButton
        title="When does it start?"
        value={start}
        onChange={chosen => onChange(timesFrom(chosen, end))}
        style={[styles.time, styles.start]}
      >
        <Icon name="clock-outline" size={28} color={palette.plan} />
        <View style={commonStyles.flex}>
          <Text style={type.title}>
            <AtPresent>{nowMs => toCalendarTime(start, nowMs)}</AtPresent>
          </Text>
          <Text style={type.caption}>
            <AtPresent>{nowMs => timeAgo(start, nowMs)}</AtPresent>
          </Text>
        </View>
      </DateTimeButton>
      <DateTimeButton
        title="When does it end?"
        value={end}
        minimumDate={start}
        // Android's clock also offers the hours before the start.
        onChange={chosen => onChange(timesFrom(start, chosen))}
        style={styles.time}
      >
        <Text style={[type.detail, styles.end]}>
          Ends <AtPresent>{nowMs => toCalendarTime(end, nowMs)}</AtPresent>
        </Text>
      </DateTimeButton>
    </View>
  );
}

interface EditorProps {
  plan?: Plan;
  /**
   * Matters for a new event only; PlanEditor passes none.
   */
  bubbleId?: Pk | null;
}

function Editor({ plan, bubbleId }: EditorProps) {
  const place = useSelectPlace(plan?.place);
  const firstName = useCurrentPeep()?.first_name;
  const flyTo = useZoomToLocation(SHEET_SHARE, FLIGHT_MS);
  // Fixed once when the form opens, as an anchor for the proposal below. With the anchor at Monday
  // 20:00 and the time at 20:25, the remainder is 25 minutes and the proposal stays Monday 20:00;
  // at 20:10 on Tuesday the remainder is 10 minutes and the proposal has become Tuesday 20:00.
  const [openedMs] = useState(() => startOfHour(now()));
  // The proposed time may be the right one: it only moves on by days, once it has passed.
  const proposedMs = usePresent(nowMs => nowMs - ((nowMs - openedMs) % DAY_MS));
  const { control, isDirty, isReady, getValues, setIsUploading, toSend, formKey, keepUntilSaved } =
    useRecordForm<PlanDraft>({
      about: 'plan',
      pk: plan?.pk,
      values: defaultValsFromPlan(plan, place, proposedMs),
    });
  const location = useController({ control, name: 'locationData', rules: { required: true } }).field;
  const promo = useController({ control, name: 'promoImageInfo' }).field;
  const [save, isSaving] = usePlanSave('Your event');
  const submit = () => {
    // The end is compared at the moment of the press, since the form may have been open for long.
    // A new event ending at 22:00 is refused at 22:05, but one that exists already may be edited
    // after its end.
    const isOver = !plan && Date.parse(getValues('times').upper) < now();
    if (isOver) showAlert('This time has passed. Please choose another one.');
    else
      void keepUntilSaved(
        save({ ...toPlanForm(toSend(), { bubbleId, existingPlanId: plan?.pk }), formKey: formKey() }),
      );
  };
  const whose = firstName ? `${firstName}'s` : 'My';
  const field = { control, themeColor: palette.plan };

  // A new event can be created as soon as the form is ready; an existing one needs a change as
  // well, so an untouched plan is not sent again.
  return (
    <PlanFormPage
      title={plan ? `Editing ${plan.name ?? ''}` : ''}
      action={plan ? 'save' : 'create plan'}
      isReady={isReady && (!plan || isDirty)}
      isSaving={isSaving}
      onSave={submit}
    >
      <View style={styles.top}>
        <PlaceField
          place={location.value}
          onChange={chosen => {
            // The form gets the place first; the flight of the map is a side effect that nothing
            // waits for.
            location.onChange(chosen);
            const { latitude: lat, longitude: lng } = chosen.location;
            void flyTo({ lat, lng }, DETAIL_MAP_ZOOM);
          }}
        />
        <View style={styles.promo}>
          <PickableImage
            photoInfo={promo.value}
            imageWidth={PROMO.size}
            imageHeight={PROMO.size}
            displayHeight={PROMO.shown}
            label="Promo Photo"
            onChange={promo.onChange}
            setIsUploading={setIsUploading}
          />
          <Text style={type.caption}>Promo Photo</Text>
        </View>
      </View>
      <PlanTimes control={control} />
      <FormTextInput
        {...field}
        name="name"
        title="Name"
        rules={{ validate: isFilled }}
        limit={PLAN_NAME_CHAR_LIMIT}
        returnKeyType="done"
        placeholder={`e.g. ${whose} pregame, night out, ${whose} bday party`}
      />
      <FormTextInput
        {...field}
        name="descriptionPublic"
        title="Description"
        limit={PLAN_DESCRIPTION_CHAR_LIMIT}
        multiline
        numberOfLines={9}
      />
      <FormTextInput
        {...field}
        name="externalUrl"
        title="Ticket Link"
        limit={LINK_LIMIT}
        returnKeyType="done"
      />
    </PlanFormPage>
  );
}

/**
 * The editor mounts only with a record in hand, so its default values come from the plan. The
 * blank navbar serves the time before that. A plan whose active is undefined does not count as
 * over.
 */
function PlanEditor({ planId }: { planId: Pk }) {
  const plan = useSelectPlan(planId);
  const fetch = useRecordFetch(fetchPlan, { planId });
  return (
    <RecordPage
      record={plan}
      isOver={plan?.active === false}
      fetch={fetch}
      navbar={plan ? null : <Navbar title="" />}
      outlines={<Outlines of="fields" />}
    >
      {found => <Editor plan={found} />}
    </RecordPage>
  );
}

/** Makes an event, or changes one. */
export default function PlanCreator({ route }: ScreenProps<'planCreator'>) {
  // The screen may be opened without params, which means a new event. If both ids come,
  // existingPlanId wins and bubbleId is dropped.
  const { bubbleId, existingPlanId } = route.params ?? {};
  return existingPlanId ? <PlanEditor planId={existingPlanId} /> : <Editor bubbleId={bubbleId} />;
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  promo: { alignItems: 'center', gap: 4 },
  times: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: 12 },
  start: { flexGrow: 1, flexShrink: 1, flexBasis: 144 },
  time: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  end: { maxWidth: 128, textAlign: 'right' },
});
