/*
 * Turns a place, a message and a friends-only switch into a plan that lasts one hour. Route params
 * prefill the form, and `submit` builds the plan from the form's values at the moment of the
 * press. The start time lives outside the form, in the route params, where the time button writes
 * it back. It counts only while it lies in the future; otherwise the plan starts at the press,
 * which the form remembers in `pressedMs`.
 */
import dayjs from 'dayjs';
import { useEffect } from 'react';
import { useController } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';

import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { DateTimeButton } from '../../Components/inputs/DateTimeButton';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { Icon } from '../../Components/media/Icon';
import { AtPresent } from '../../Components/texts/AtPresent';
import { now } from '../../foundation/clock';
import { toCalendarTime } from '../../foundation/dates';
import type { GooglePlace } from '../../foundation/places';
import { placeFields } from '../../foundation/plans';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useZoomToLocation } from '../../hooks/mapSheet';
import { usePresent } from '../../hooks/present';
import { useRecordForm } from '../../hooks/useRecordForm';
import type { ScreenProps } from '../../navigation/screenProps';
import { PlaceField } from './PlaceField';
import { PlanFormPage } from './PlanFormPage';
import { usePlanSave } from './usePlanSave';

const MESSAGE_LIMIT = 200;
const STREET_ZOOM = 15;

/** Whoever presses again this soon still means the moment of the first press, and the same plan. */
const SAME_MOMENT_MS = 5 * 60_000;

/** The hour that a live plan takes, today or at the same time tomorrow. */
const hourFrom = (startMs: number) => ({
  lower: new Date(startMs).toISOString(),
  upper: dayjs(startMs).add(1, 'hour').toISOString(),
});

interface LiveDraft {
  locationData: GooglePlace | null;
  descriptionPublic: string;
  isForFriends: boolean;
  /**
   * Epoch milliseconds of the press that a plan for now starts from. The initial 0 lies so far
   * back that the first press replaces it.
   */
  pressedMs: number;
}
const BLANK: LiveDraft = { locationData: null, descriptionPublic: '', isForFriends: false, pressedMs: 0 };

/** Tells others where one is right now. */
export default function LivePlanCreator({ route, navigation }: ScreenProps<'livePlanCreator'>) {
  const { initialPlace, initialDescriptionPublic, initialStartMs, bubbleId } = route.params ?? {};
  const flyTo = useZoomToLocation(0.6);
  // The conditional spreads leave out what the route did not give, so a missing place or an empty
  // message adds no key to `asked` instead of an undefined one.
  const { control, isReady, getValues, setValue, formKey, keepUntilSaved } = useRecordForm<LiveDraft>({
    about: 'live plan',
    values: BLANK,
    asked: {
      ...(initialPlace && { locationData: initialPlace }),
      ...(initialDescriptionPublic && { descriptionPublic: initialDescriptionPublic }),
    },
  });
  // The place is the only value with a rule here; the message may stay empty.
  const location = useController({ control, name: 'locationData', rules: { required: true } }).field;
  const isForFriends = useController({ control, name: 'isForFriends' }).field;
  const [save, isSaving] = usePlanSave('Your plan');

  const { value: place } = location;
  // Runs for a prefilled place as well as for a newly chosen one. The place spells its coordinates
  // `latitude` and `longitude`, while the map wants `lat` and `lng`.
  useEffect(() => {
    if (!place) return;
    const { latitude: lat, longitude: lng } = place.location;
    void flyTo({ lat, lng }, STREET_ZOOM);
  }, [flyTo, place]);

  // One that has passed while the form was open means now, as it does in the step before.
  const startMs = usePresent(nowMs => (initialStartMs && initialStartMs > nowMs ? initialStartMs : 0));
  const submit = () => {
    // A press at 12:00 stores 12:00. Another at 12:03 is within the five minutes and keeps it, so
    // a second try sends the same hour; one at 12:06 stores 12:06.
    if (now() - getValues('pressedMs') > SAME_MOMENT_MS) setValue('pressedMs', now());
    // Read after `setValue`, so that the draft contains the moment just stored.
    const draft = getValues();
    // Narrows the type for `placeFields`, which is given a place and not null.
    if (!draft.locationData) return;
    // A future start wins over the press, since `startMs` is 0 when there is none. A start of
    // 18:00 gives 18:00 to 19:00, whenever the button is pressed.
    const plan = {
      formKey: formKey(),
      ...placeFields(draft.locationData),
      bubbleId: bubbleId || undefined,
      times: hourFrom(startMs || draft.pressedMs),
      name: '',
      descriptionPublic: draft.descriptionPublic,
      descriptionPrivate: '',
      externalUrl: '',
      hasHuddlePrimary: false,
      visibility: draft.isForFriends ? ('FRIENDS' as const) : undefined,
    };
    // The pending save is handed on without waiting, which keeps `submit` a plain function for
    // `onSave`.
    void keepUntilSaved(save(plan));
  };

  // `startMs` also decides the wording and whether the time button is there: at 0 the action
  // speaks of now and no time can be changed.
  return (
    <PlanFormPage
      title=""
      action={startMs ? "i'll be there" : "i'm here now"}
      color={palette.plan}
      isReady={isReady}
      isSaving={isSaving}
      onSave={submit}
    >
      <PlaceField place={place} nearby onChange={location.onChange} />
      <View style={styles.options}>
        {!!startMs && (
          <DateTimeButton
            title="When will you be there?"
            value={new Date(startMs)}
            onChange={start => navigation.setParams({ initialStartMs: start.getTime() })}
            style={styles.start}
          >
            <Icon name="clock-outline" size={24} color={palette.plan} />
            <Text style={type.body}>
              <AtPresent>{nowMs => toCalendarTime(startMs, nowMs)}</AtPresent>
            </Text>
          </DateTimeButton>
        )}
        <View style={styles.switch}>
          <SwitchThemed
            aria-label="Friends Only"
            value={isForFriends.value}
            onValueChange={isForFriends.onChange}
          />
          <Text style={type.detail}>Friends Only</Text>
        </View>
      </View>
      <FormTextInput
        control={control}
        name="descriptionPublic"
        title="Add a Message"
        limit={MESSAGE_LIMIT}
        themeColor={palette.plan}
        submitBehavior="blurAndSubmit"
        multiline
        numberOfLines={9}
        autoFocus
      />
    </PlanFormPage>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  start: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  switch: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
