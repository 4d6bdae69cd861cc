import dayjs from 'dayjs';
import { useEffect, useRef, useState } from 'react';
import { useController, useForm } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';

import { savePlan } from '../../api/endpoints/plans';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { now } from '../../foundation/clock';
import type { GooglePlace } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useZoomToLocation } from '../../hooks/mapSheet';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import type { ScreenProps } from '../../navigation/screenProps';
import { toLink } from '../../state/sequels';
import { FormPage } from './FormPage';
import { PlaceField } from './PlaceField';
import { placeFields } from './planForm';

const MESSAGE_LIMIT = 200;
const STREET_ZOOM = 15;

/** Whoever presses again this soon still means the moment of the first press, and the same plan. */
const SAME_MOMENT_MS = 5 * 60_000;

/** The hour that a live plan takes, today or at the same time tomorrow. */
const hourFrom = (startMs: number) => ({
  lower: new Date(startMs).toISOString(),
  upper: dayjs(startMs).add(1, 'hour').toISOString(),
});

/** Tells others where one is right now. */
export default function LivePlanCreator({ route }: ScreenProps<'livePlanCreator'>) {
  const { initialPlace = null, initialDescriptionPublic = '', initialStartMs, bubbleId } = route.params ?? {};
  const flyTo = useZoomToLocation(0.6);
  const { control, formState, getValues } = useForm<{
    locationData: GooglePlace | null;
    descriptionPublic: string;
  }>({
    mode: 'onChange',
    defaultValues: { locationData: initialPlace, descriptionPublic: initialDescriptionPublic },
  });
  const location = useController({ control, name: 'locationData', rules: { required: true } }).field;
  const [isForFriends, setIsForFriends] = useState(false);
  const [isOpenToJoin, setIsOpenToJoin] = useState(false);
  const pressedMs = useRef(0);
  const closeScreen = useCloseScreen();
  const [save, isSaving] = useAsk(savePlan, {
    done: closeScreen,
    next: ({ result }) => toLink(`zephora://plans/${result}`, 'Your event is saved.'),
  });

  const { value: place } = location;
  useEffect(() => {
    if (!place) return;
    const { latitude: lat, longitude: lng } = place.location;
    void flyTo({ lat, lng }, STREET_ZOOM);
  }, [flyTo, place]);

  const submit = () => {
    const { locationData, descriptionPublic } = getValues();
    if (!locationData) return;
    if (now() - pressedMs.current > SAME_MOMENT_MS) pressedMs.current = now();
    void save({
      ...placeFields(locationData),
      bubbleId: bubbleId || undefined,
      times: hourFrom(initialStartMs ?? pressedMs.current),
      name: '',
      descriptionPublic,
      descriptionPrivate: '',
      externalUrl: '',
      hasHuddlePrimary: false,
      visibility: isForFriends ? 'FRIENDS' : undefined,
    });
  };

  return (
    <FormPage
      title=""
      action={initialStartMs ? "i'll be there" : "i'm here now"}
      color={palette.plan}
      isReady={formState.isValid}
      isSaving={isSaving}
      onSave={submit}
    >
      <PlaceField place={place} nearby onChange={location.onChange} />
      <View style={styles.switches}>
        <View style={styles.switch}>
          <SwitchThemed aria-label="Friends Only" value={isForFriends} onValueChange={setIsForFriends} />
          <Text style={type.detail}>Friends Only</Text>
        </View>
        <View style={styles.switch}>
          <SwitchThemed aria-label="Open to Join" value={isOpenToJoin} onValueChange={setIsOpenToJoin} />
          <Text style={type.detail}>Open to Join</Text>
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
    </FormPage>
  );
}

const styles = StyleSheet.create({
  switches: { flexDirection: 'row', flexWrap: 'wrap', gap: 24, rowGap: 12 },
  switch: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
