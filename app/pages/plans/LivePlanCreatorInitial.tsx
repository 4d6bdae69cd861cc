/*
 * Collects a time, a message and a place in local state and hands them to another screen, without
 * creating a plan itself. The place can come from the route, the recommendation, a row of the feed
 * or the picker, and they all end up in `locationData`. `next` passes the values on as params of
 * the live form, while `openMore` puts them into the draft of the full plan form. Both take this
 * screen off the stack before they open the next one.
 */
import dayjs from 'dayjs';
import { useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { VXChip } from '../../Components/Buttons/VXChip';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { sideways } from '../../Components/lists/sideways';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { PlaceCellWide } from '../../Components/plans/PlaceCellWide';
import { now } from '../../foundation/clock';
import { log } from '../../foundation/log';
import { googlePlaceToGooglePlaceData, placeToGooglePlace } from '../../foundation/places';
import { WINDOW_HEIGHT } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useComponentHeight } from '../../hooks/layout';
import { useCurrentLocation } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { typedInto } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { popRoute } from '../../state/navigationActions';
import { keepFormDraft } from '../../state/slices/formDrafts';
import { PlacePickerCell } from './PlacePickerCell';

const presets = [
  { key: 'NOW', title: 'Now' },
  { key: 'TODAY', title: 'Today' },
  { key: 'TOMORROW', title: 'Tomorrow' },
] as const;
/**
 * Derived from the list, so a new preset joins the type by itself; `startOf` would treat it like
 * TODAY until it gets a branch of its own.
 */
type Preset = (typeof presets)[number]['key'];

/**
 * An hour of the day in the device's local time, as dayjs counts by default.
 */
const EVENING_HOUR = 20;

/** "Today" and "Tomorrow" mean the evening; one that has come already begins now. */
function startOf(preset: Preset): number | undefined {
  // Undefined stands for now: the next screen then finds no start and uses the moment of the
  // press.
  if (preset === 'NOW') return undefined;
  // At 18:00, TODAY gives 20:00 the same day and TOMORROW 20:00 the next day. At 21:00, TODAY
  // gives undefined, while TOMORROW still gives the next evening.
  const evening = dayjs(now()).startOf('day').hour(EVENING_HOUR);
  if (preset === 'TOMORROW') return evening.add(1, 'day').valueOf();
  return evening.valueOf() > now() ? evening.valueOf() : undefined;
}

/** The first step of telling others where one is: when, what and at which place. */
export default function LivePlanCreatorInitial({ route }: ScreenProps<'livePlanCreatorInitial'>) {
  const { initialPlace, onChangePlace } = route.params ?? {};
  const dispatch = useDispatch();
  // Shared with the sheet, which is rendered inside this view but gets the ref to the whole
  // dialog.
  const dialog = useRef<View>(null);
  const { top, bottom } = useSafeAreaInsets();
  // Starts from the window's height and is replaced by the height that `onLayout` measures.
  const [screenHeight, onLayout] = useComponentHeight(WINDOW_HEIGHT);
  const here = useCurrentLocation();
  const recommended = useTSelector(state => state.place.recommendedGooglePlaces[0]);
  const [timesPreset, setTimesPreset] = useState<Preset>('NOW');
  const [descriptionPublic, setDescriptionPublic] = useState('');
  // The route's place is only the starting value; later changes of that param do not overwrite a
  // choice made here.
  const [locationData, setLocationData] = useState(initialPlace);

  // A position of 40.7 and -74 becomes "40.7,-74". Without a position the point stays undefined,
  // and a new position makes a new query.
  const query = useMemo(
    () => ({ limit: 10, around_point: here ? `${here.lat},${here.lng}` : undefined }),
    [here],
  );
  const feed = useFeedFetch('/places', query);
  // A component created anew on each render would be a new type to React, which would unmount and
  // rebuild every row. The empty dependency list is enough, because a state setter keeps its
  // identity.
  const Row = useMemo(
    () =>
      feedCellWith({
        // The cell may report no place, and the guard then leaves the current choice alone.
        Place: ({ pk }) => (
          <PlaceCellWide
            placeId={pk}
            onPress={chosen => chosen && setLocationData(placeToGooglePlace(chosen))}
          />
        ),
      }),
    [],
  );

  // Places are compared by reference, so picking the same venue again as a new object counts as a
  // change.
  const isChanged = timesPreset !== 'NOW' || !!descriptionPublic || locationData !== initialPlace;
  const event = typedInto('plan');
  const halfWritten = useTSelector(state => state.formDrafts[event]);
  // Leaves the live plan for the full form. When nothing was changed here, no draft is stored, and
  // a draft that already exists stays untouched.
  const openMore = () => {
    // The later spread wins. With "hiking" typed here and a stored draft whose only key is the
    // message "picnic", the result keeps "picnic" and takes the place from here. Without a stored
    // draft, the spread adds nothing.
    const draft = { descriptionPublic, locationData: locationData ?? null, ...halfWritten };
    // What was said here is as true of an event; one that is half written goes on as it was.
    if (isChanged) dispatch(keepFormDraft({ form: event, draft }));
    // Popping comes first, because after `navigate` the screen on top would be the new one. Going
    // back from there skips this step.
    dispatch(popRoute());
    navigate('planCreator');
  };
  const openPicker = () =>
    navigate('placePicker', {
      initialSearchText: locationData?.name,
      nearby: true,
      // A picked place goes to the local state and also to the callback of whoever opened this
      // screen; a press in the sheet sets only the local state.
      onChangePlace: chosen => {
        setLocationData(chosen);
        onChangePlace?.(chosen);
      },
    });
  // The start is worked out at this press and not when the chip is chosen: TODAY chosen at 19:55
  // and sent at 20:05 goes on as now.
  const next = () => {
    log(`Going on with a live plan for ${timesPreset}`);
    dispatch(popRoute());
    navigate('livePlanCreator', {
      initialPlace: locationData,
      initialDescriptionPublic: descriptionPublic,
      initialStartMs: startOf(timesPreset),
    });
  };

  // The last places would lie there.
  const belowScreen = Math.max(0, HANDLE_HEIGHT + CONTENT_HEIGHT - SHEET_SHARE * screenHeight);
  return (
    <View
      ref={dialog}
      role="dialog"
      aria-modal
      aria-label="Say where you are"
      tabIndex={-1}
      onLayout={onLayout}
      style={StyleSheet.absoluteFill}
    >
      <MenuSheet aria-label="More Places" dialog={dialog} snapPoints={SNAP_POINTS} index={1}>
        <View style={styles.sheet}>
          <Text style={[type.heading, styles.heading]}>More Places</Text>
          {recommended && (
            <PlacePickerCell
              placeData={googlePlaceToGooglePlaceData(recommended)}
              onPress={() => setLocationData(recommended)}
            />
          )}
          <FeedOkoList
            {...feedListProps(feed)}
            CellComponent={Row}
            EmptyComponent={recommended ? null : <EmptyFeed text="No places near you yet" />}
            ListFooterComponent={<FirstPageState feed={feed} of="things" />}
            footerContainerStyle={{ paddingBottom: bottom + belowScreen }}
            canShowParty={false}
            backgroundColor={palette.surface}
          />
        </View>
      </MenuSheet>
      <View style={[styles.card, { top: top + 16 }]}>
        <ScrollView {...sideways} style={styles.chips} contentContainerStyle={styles.chipLine}>
          {presets.map(({ key, title }) => (
            <VXChip key={key} selected={timesPreset === key} onPress={() => setTimesPreset(key)}>
              {title}
            </VXChip>
          ))}
          <VXChip onPress={openMore} role="button">
            More
          </VXChip>
        </ScrollView>
        <View style={styles.doing}>
          <Text style={type.title}>I'm </Text>
          <OkoTextInput
            value={descriptionPublic}
            onChangeText={setDescriptionPublic}
            placeholder="hanging out"
            aria-label="What are you doing?"
            multiline
            autoFocus
            style={styles.input}
          />
        </View>
        <PressableOpacity onPress={openPicker} style={styles.line}>
          <Text style={type.title}>
            at <Text style={styles.place}>{locationData?.name || 'Select Location'}</Text>
          </Text>
        </PressableOpacity>
        <Button text="Next" color={palette.primary} disabled={!locationData} onPress={next} />
      </View>
    </View>
  );
}

/**
 * The sheet opens at index 1, which is the 55% point; the first point is for a sheet pulled down.
 */
const SNAP_POINTS = ['30%', '55%'];
/**
 * Must stay equal to the larger snap point, as a fraction. On a screen of 800 the sheet shows 440
 * of its 24 + 600 = 624, so the footer gets 184 of extra padding. From a height of about 1135 on,
 * the whole content fits and the extra is 0.
 */
const SHEET_SHARE = 0.55;
const HANDLE_HEIGHT = 24;
/**
 * Used both for the sheet's fixed height and for the footer's padding, so the two cannot drift
 * apart.
 */
const CONTENT_HEIGHT = 600;

/**
 * The card's `top` is missing here because it depends on the safe area and is added at render.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 12,
    right: 12,
    gap: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: palette.surface,
  },
  // A second line would make the card cover the places on small phones.
  chips: { flexGrow: 0, marginHorizontal: -16 },
  chipLine: { gap: 8, paddingHorizontal: 16 },
  line: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  // The first word stays beside the first line of what follows.
  doing: { flexDirection: 'row', paddingVertical: 11 },
  input: { ...type.title, flex: 1 },
  place: { color: palette.placeLight, fontWeight: '700' },
  sheet: { height: CONTENT_HEIGHT },
  heading: { paddingHorizontal: 12, paddingBottom: 8 },
});
