/*
 * Draws the form for a new or existing gathering and saves it. useRecordForm holds the fields,
 * filled from gatheringDraft, and the rows show them after inOrder has put the times right. A save
 * first works out time and place if they have moved, then builds the request, refuses a start in
 * the past, and only then sends it. Each of these steps can end the save early, and the fields
 * stay as they are, except that an unfit place is cleared.
 */
import { useState } from 'react';
import { useController, useWatch } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { FormPage } from '../../Components/frame/FormPage';
import { DateTimeButton } from '../../Components/inputs/DateTimeButton';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { Icon } from '../../Components/media/Icon';
import { Explainer } from '../../Components/texts/Explainer';
import { showAlert } from '../../foundation/alert';
import { anyOf } from '../../foundation/chance';
import { now } from '../../foundation/clock';
import { startOfHour, toFullTime } from '../../foundation/dates';
import { HUDDLE_DESCRIPTION_CHAR_LIMIT, HUDDLE_NAME_CHAR_LIMIT } from '../../foundation/limits';
import { logError } from '../../foundation/log';
import { openGooglePlaceFromGathering } from '../../foundation/outsideMaps';
import type { GooglePlace } from '../../foundation/places';
import { commonStyles } from '../../foundation/styles';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isFilled } from '../../foundation/visibleText';
import { sentence } from '../../foundation/wording';
import { usePresent } from '../../hooks/present';
import { useAsk } from '../../hooks/useAsk';
import { useRecordForm } from '../../hooks/useRecordForm';
import { navigate } from '../../navigation/helpers';
import type { Convo, Pk } from '../../state/records';
import { inDialog } from '../../state/sequels';
import {
  endAfter,
  gatheringDraft,
  IN_THE_PAST,
  inOrder,
  isComplete,
  isMoved,
  toGatheringForm,
  toWhenAndWhere,
  UnfitPlace,
  withStart,
  type GatheringDraft,
} from './gatheringForm';
import { useGatheringSave } from './useGatheringSave';

const PLACE_DESCRIPTION_LIMIT = 200;
const NAMES = [
  'Awesome Gathering for Awesome People',
  'Preparty at my Airbnb!',
  'Afterparty at our place',
  'Beach meetup',
  'Shufflers meetup',
];
const WHAT_IS_IT =
  'A Gathering is an event for meeting people with similar interests. Host a pregame, arrange a meetup on the beach, or plan a huge group dinner. Get creative! 😜';

interface TimeProps {
  label: string;
  value: Date;
  minimumDate?: Date;
  onChange: (time: Date) => void;
}

/**
 * The rest is minimumDate and onChange, handed on as they come, so a row without a minimum sets
 * none. The times are meant by the clock at the place, which is why a save that moves them needs
 * the time zone there.
 */
const TimeRow = ({ label, value, ...rest }: TimeProps) => (
  <DateTimeButton title={`${label}, by the clock at the place`} value={value} style={styles.row} {...rest}>
    <Text style={styles.label}>{label}</Text>
    <Text style={type.body}>{toFullTime(value)}</Text>
  </DateTimeButton>
);

function PlaceTexts({ place }: { place: GooglePlace | null }) {
  const { name = '', address, location } = place ?? {};
  // Stands in as the heading when there is no address: latitude 35 and longitude 139 give
  // "35,139". With an address the name is the heading, unless the address already contains it. A
  // missing name becomes '', which every string includes, so it gives no heading either. Without a
  // place all of these stay undefined and only "None Selected" shows.
  const point = location && `${location.latitude},${location.longitude}`;
  // Many an address begins with the place's name.
  const heading = address ? !address.includes(name) && name : point;
  return (
    <View style={commonStyles.flex}>
      <Text style={styles.label}>Location</Text>
      {!place && <Text style={[type.body, styles.none]}>None Selected</Text>}
      {!!heading && <Text style={type.body}>{heading}</Text>}
      {!!address && <Text style={type.detail}>{address}</Text>}
    </View>
  );
}

interface PlaceProps {
  place: GooglePlace | null;
  onChange: (place: GooglePlace) => void;
}

/** Where it takes place. A press shows that on a map, or lets one choose while there is nothing to show. */
function PlaceBox({ place, onChange }: PlaceProps) {
  // The choice comes back through onChangePlace, not through a return value. "Reset" comes here as
  // well, so it starts a search from the present name and clears nothing until another place is
  // chosen.
  const openPicker = () =>
    navigate('placePicker', { initialSearchText: place?.name, onChangePlace: onChange });
  const openMap = () => {
    // The box only uses openMap while there is a place; the check narrows the type for the lines
    // below.
    if (!place) return;
    // The map helper reads the field names of a gathering record, so the place is put into that
    // shape first.
    const { name, address, placeID, location } = place;
    const located = {
      location_name: name,
      location_address: address,
      location_google_place_id: placeID,
      location_latitude: location.latitude,
      location_longitude: location.longitude,
    };
    // A map that doesn't open is only logged; the catch keeps the rejection from going unhandled.
    openGooglePlaceFromGathering(located).catch(logError);
  };
  return (
    <View style={styles.box}>
      <PressableButton onPress={place ? openMap : openPicker} style={styles.place}>
        <Icon name="map-marker" size={24} color={palette.huddle} />
        <PlaceTexts place={place} />
      </PressableButton>
      {!!place && (
        <Button mode="text" text="Reset" color={palette.huddle} onPress={openPicker} style={styles.reset} />
      )}
    </View>
  );
}

/**
 * Shaped for useAsk, which hands over something ahead of the argument that isn't needed here. The
 * type demands a place that isn't null, so the caller has to check before asking.
 */
const whenAndWhereOf = (_: unknown, draft: GatheringDraft & { place: GooglePlace }) =>
  toWhenAndWhere(draft, draft.place);

/**
 * Without a gathering the page makes a new one. bubbleName is only for the title: with an id but
 * no name yet the title leaves the name blank, and with neither it says "Zephora Local".
 */
interface Props {
  gathering?: Convo;
  bubbleId?: Pk | null;
  bubbleName?: string;
}

/** Makes a gathering, or changes one. */
export function GatheringEditPage({ gathering, bubbleId, bubbleName }: Props) {
  // Rounded down to the hour, so 18:20 gives 18:00 and the value changes only when a new hour
  // begins. The default times of a new gathering are built on it and move along until somebody
  // chooses.
  const hourMs = usePresent(startOfHour);
  // Drawn once when the page opens; picked during render, the placeholder would change with every
  // keystroke.
  const [nameExample] = useState(() => anyOf(NAMES));
  const { control, isReady, setValue, toSend, formKey, keepUntilSaved } = useRecordForm<GatheringDraft>({
    about: 'gathering',
    pk: gathering?.pk,
    values: gatheringDraft(gathering, hourMs),
  });
  const place = useController({ control, name: 'place' }).field;
  const inviteRequired = useController({ control, name: 'inviteRequired' }).field;
  // What the rows show and the lookup gets, not the raw fields. An end left behind by a start that
  // moved on is put right here: with the start at June 2, 7 PM, an end chosen for June 1, 11 PM
  // becomes June 2, 8 PM.
  const draft = useWatch({ control, compute: inOrder });
  const [lookUp, isLookingUp] = useAsk(whenAndWhereOf, {
    // Runs only after a lookup has failed, so it may use choosePlace, which is declared further
    // down. An unfit place is cleared, and saveChanges then stops until another is chosen. After
    // other failures the place stays, as a second try may do.
    failed: error => {
      const isUnfit = error instanceof UnfitPlace;
      if (isUnfit) choosePlace(null);
      const reason = isUnfit
        ? `Choose another location: ${error.message}`
        : 'The time zone there could not be looked up, please try again.';
      return {
        ...inDialog('Cannot save', reason),
        line: 'Your gathering couldn’t be saved. What you wrote is kept.',
      };
    },
  });
  const [save, isSaving] = useGatheringSave('Your gathering');
  // The lookup and the save run one after the other, and the page has to count as saving through
  // both.
  const isBusy = isLookingUp || isSaving;

  // The description in words belongs to the former place, so each choice empties it. shouldDirty
  // makes the emptying count as a change of the user's.
  const choosePlace = (chosen: GooglePlace | null) => {
    place.onChange(chosen);
    setValue('locationDescription', '', { shouldDirty: true });
  };
  const saveChanges = async () => {
    if (!draft.place) return undefined;
    // The empty object means that nothing moved and, being truthy, passes the next check. A lookup
    // without an answer doesn't, and ends the save; its failed handler has the message. So a
    // change of name alone never waits for a time zone.
    const whenAndWhere = isMoved(toSend()) ? await lookUp({ ...draft, place: draft.place }) : {};
    if (!whenAndWhere) return undefined;
    const form = toGatheringForm(toSend(), whenAndWhere);
    // A start that isn't part of the request is taken from the record, so renaming a gathering
    // that began an hour ago is refused too.
    const start = form.datetimeStart ?? gathering?.datetime_start;
    // With no start at all there is nothing to compare. A start at this very moment still passes.
    if (start && Date.parse(start) < now()) return showAlert(IN_THE_PAST);
    const bubbleIds = bubbleId ? [bubbleId] : undefined;
    // For a new gathering pk is undefined; for a known one it names the record to change.
    return save({ ...form, formKey: formKey(), pk: gathering?.pk, bubbleIds });
  };
  // A place without an address is a bare point on the map, and only then is a description in words
  // asked for.
  const isPoint = !!place.value && !place.value.address;
  // Spread first into each text field, so a prop named there wins over one from here.
  const field = {
    control,
    themeColor: palette.huddle,
    titleColor: palette.huddle,
    countedFrom: Infinity,
    style: styles.box,
  };

  return (
    <FormPage
      title={sentence`Gathering in ${bubbleName ?? (bubbleId ? '' : 'Zephora Local')}`}
      action={gathering ? 'Save' : 'Create'}
      color={palette.huddle}
      isReady={isReady && isComplete(draft)}
      isSaving={isBusy}
      onSave={() => void keepUntilSaved(saveChanges())}
    >
      <Explainer question="What's a Gathering?" answer={WHAT_IS_IT} color={palette.huddle} />
      <FormTextInput
        {...field}
        name="name"
        title="Name"
        rules={{ validate: isFilled }}
        limit={HUDDLE_NAME_CHAR_LIMIT}
        placeholder={nameExample}
      />
      <FormTextInput
        {...field}
        name="description"
        title="Public Description"
        rules={{ validate: isFilled }}
        limit={HUDDLE_DESCRIPTION_CHAR_LIMIT}
        placeholder="Awesome description is awesome"
        multiline
      />
      <View style={styles.box}>
        <TimeRow
          label="Starts"
          value={draft.start}
          onChange={time => {
            // Both times are set, since a start moved alone could pass the end: choosing June 4, 8
            // PM makes the end 9 PM. An end picked earlier is replaced as well, so the start is
            // best chosen first.
            const times = withStart(time);
            setValue('start', times.start, { shouldDirty: true });
            setValue('end', times.end, { shouldDirty: true });
          }}
        />
        <TimeRow
          label="Ends"
          value={draft.end}
          minimumDate={draft.start}
          onChange={time => setValue('end', endAfter(draft.start, time), { shouldDirty: true })}
        />
      </View>
      <PlaceBox place={place.value} onChange={choosePlace} />
      {isPoint && (
        <FormTextInput
          {...field}
          name="locationDescription"
          title="Location Description for Coordinates"
          limit={PLACE_DESCRIPTION_LIMIT}
          placeholder="On the beach next to the Zephora umbrella"
        />
      )}
      <View style={[styles.box, styles.place]}>
        <View style={commonStyles.flex}>
          <Text style={styles.label}>Application Required</Text>
          <Text style={type.detail}>Screen people before revealing the location/address to them.</Text>
        </View>
        <SwitchThemed
          aria-label="Application Required"
          color={palette.huddle}
          value={inviteRequired.value}
          onValueChange={inviteRequired.onChange}
        />
      </View>
      <FormTextInput
        {...field}
        name="additionalInfoForMembers"
        title="Additional Information for Gathering Members (optional)"
        limit={HUDDLE_DESCRIPTION_CHAR_LIMIT}
        placeholder="Super secret info for confirmed members only"
        multiline
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  box: { gap: 8, padding: 12, borderRadius: 2 * theme.roundness, backgroundColor: palette.surface },
  row: { minHeight: 44, justifyContent: 'center' },
  label: { ...type.detail, color: palette.huddle },
  none: { color: palette.textMedium },
  place: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  reset: { width: 100 },
});
