/*
 * Lays the controls over the map: city, dates, filter, the user's position, refresh and more
 * plans. The toolbar itself holds only whether the date panel is open; the chosen preset lives in
 * the store, where the panel writes it and the buttons read it. The count and the busy state
 * change often while the map moves, so most buttons sit in a memoised component whose props stay
 * the same meanwhile.
 */
import { memo, useCallback, useContext, useEffect, useState, type RefObject } from 'react';
import { ActivityIndicator, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { useComesAndGoes } from '../../Components/Buttons/doubleTap';
import { OkoIconButton, XButton } from '../../Components/Buttons/OkoIconButton';
import { OkoRadioControl } from '../../Components/Buttons/OkoRadioControl';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Icon } from '../../Components/media/Icon';
import { BubbleDetailContext } from '../../foundation/contexts';
import { logError } from '../../foundation/log';
import { popping } from '../../foundation/motion';
import { palette, withAlpha } from '../../foundation/theme';
import { useSelectBubble } from '../../hooks/lookups';
import { useSheetSnap, useZoomToLocation } from '../../hooks/mapSheet';
import { useAskForPosition } from '../../hooks/prompts';
import { useDebouncedVal } from '../../hooks/timing';
import { useBackButton } from '../../hooks/useBackButton';
import { useInert } from '../../hooks/useInert';
import { useTSelector } from '../../hooks/useTSelector';
import { opens } from '../../navigation/helpers';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { updateFilterPeriod, ZADAV_DATE_PRESETS, type ZadavDatePreset } from '../../state/slices/zadavFilter';

const USER_ZOOM = 14;
const PANEL_MS = 100;
const QUICK_REFRESH_MS = 100;

const UNKNOWN_POSITION = 'Your device doesn’t say yet where you are. Is its location switched on?';

/**
 * `Object.entries` types its keys as plain strings, hence the cast. The options appear in the
 * order of the presets' own object.
 */
const presets = Object.entries(ZADAV_DATE_PRESETS).map(([key, title]) => ({
  key: key as ZadavDatePreset,
  title,
}));

interface Props {
  countText: string;
  isRefreshing: boolean;
  /** Longitude, then latitude. */
  currentLocationRef: RefObject<[number, number] | undefined>;
  onPressRefresh: () => void;
  /** Absent while there is nothing more to ask for. */
  onPressFetchMore?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Stays mounted while closed, so that it can shrink away as well as grow. A closed panel is merely
 * scaled to 0, which is why it is also made inert, takes no touches and is told to the back button
 * as closed.
 */
const DatePanel = memo(function DatePanel({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const dispatch = useDispatch();
  const datePreset = useTSelector(state => state.zadavFilter.datePreset);
  // Starts at 0, so a panel that is mounted closed does not flash up on the first frame.
  const scale = useSharedValue(0);
  useComesAndGoes(isOpen);
  useBackButton(isOpen, onClose);
  // The animation sets out from the current scale: a panel closed while it is still at 0.5 shrinks
  // from there without a jump.
  useEffect(() => scale.set(withTiming(isOpen ? 1 : 0, { duration: PANEL_MS })), [isOpen, scale]);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // Storing and closing go together, so the X is needed only to leave without a choice.
  const choose = (key: ZadavDatePreset) => {
    dispatch(updateFilterPeriod({ datePreset: key }));
    onClose();
  };
  return (
    <Animated.View
      {...useInert(!isOpen)}
      pointerEvents={isOpen ? 'auto' : 'none'}
      style={[styles.panel, scaled]}
    >
      <OkoRadioControl
        filterConf={presets}
        selectedKey={datePreset}
        onChange={choose}
        fontSize={12}
        style={styles.presets}
      />
      <XButton onPress={onClose} />
    </Animated.View>
  );
});

/**
 * The position comes as a ref and not as a value, so a user on the move does not undo the memo.
 * `locate` reads it at the moment of the press.
 */
interface ChoicesProps extends Pick<Props, 'currentLocationRef'> {
  onPressDates: () => void;
}

/** Stays as it is while the map moves and asks for more. */
const Choices = memo(function Choices({ currentLocationRef, onPressDates }: ChoicesProps) {
  const dispatch = useDispatch();
  // The label reads Nearby if no city is chosen, and also if the record or its name is missing.
  const city = useSelectBubble(useContext(BubbleDetailContext));
  const datePreset = useTSelector(state => state.zadavFilter.datePreset);
  // The period does not light up the filter's icon, as its title already stands among the buttons.
  const isFiltered = useTSelector(({ zadavFilter }) => zadavFilter.onlyOwn || !!zadavFilter.searchText);
  const zoomToLocation = useZoomToLocation(0.28);
  const collapseSheet = useSheetSnap(136);

  const askForPosition = useAskForPosition();
  // Runs when no position is known, and tells two reasons apart. If the permission was there
  // without asking, the device itself gives no position, and a message says so. If the user has
  // only now been asked, or the permission is missing, no message follows.
  const find = async () => {
    const { hasPermission, wasRequested } = await askForPosition();
    // Android keeps it from all apps while its own switch is off.
    if (hasPermission && !wasRequested) dispatch(enqueueGlobalSnack({ text: UNKNOWN_POSITION }));
  };
  const locate = () => {
    // Longitude comes first in the pair: [13.4, 52.5] zooms to lng 13.4 and lat 52.5.
    const { current } = currentLocationRef;
    if (current) void zoomToLocation({ lng: current[0], lat: current[1] }, USER_ZOOM, true);
    else find().catch(logError);
    // Done in both cases and without waiting for the zoom or the question, so the map is uncovered
    // at once.
    collapseSheet();
  };
  return (
    <>
      <PressableOpacity {...opens('zadavChooser')} hasHitSlop style={styles.city}>
        <Text numberOfLines={1} style={styles.cityName}>
          {city?.display_name ?? 'Nearby'}
        </Text>
        <Icon name="menu-down" size={20} color={palette.textMedium} />
      </PressableOpacity>
      <PressableOpacity onPress={onPressDates} style={styles.date}>
        <Text style={styles.dateText}>{ZADAV_DATE_PRESETS[datePreset]}</Text>
      </PressableOpacity>
      <OkoIconButton icon="calendar" label="Dates" onPress={onPressDates} {...round} />
      <OkoIconButton icon="navigation-variant-outline" label="Where I am" onPress={locate} {...round} />
      <OkoIconButton
        icon="filter"
        label="Filter"
        {...opens('zadavFilter')}
        {...round}
        iconColor={isFiltered ? palette.primary : palette.icon}
      />
    </>
  );
});

/** What the map is about, and the ways to change that. Touches beside the buttons reach the map. */
export const ZadavMapToolbar = memo(function ZadavMapToolbar({
  countText,
  isRefreshing,
  currentLocationRef,
  onPressRefresh,
  onPressFetchMore,
  style,
}: Props) {
  const { top } = useSafeAreaInsets();
  const [isPanelOpen, setIsPanelOpen] = useState(false);
  // Follows `isRefreshing` only once it has held for 100 ms. A fetch of 60 ms therefore shows no
  // spinner, and the button does not flicker.
  const isBusy = useDebouncedVal(isRefreshing, QUICK_REFRESH_MS);

  // `Choices` and `DatePanel` are memoised and need callbacks that stay the same; arrows written
  // in the markup would be new at each change of the count and render both again.
  const openPanel = useCallback(() => setIsPanelOpen(true), []);
  const closePanel = useCallback(() => setIsPanelOpen(false), []);

  // Children paint in their order, so the date panel has to stay last to open over the buttons.
  // The caller's `style` follows the inset and can override `top`.
  return (
    <View pointerEvents="box-none" style={[styles.toolbar, { top }, style]}>
      <View pointerEvents="box-none" style={styles.row}>
        <Choices currentLocationRef={currentLocationRef} onPressDates={openPanel} />
        {isBusy ? (
          <View style={styles.busy}>
            <ActivityIndicator size={16} color={palette.plan} />
          </View>
        ) : (
          <OkoIconButton icon="refresh" label="Refresh" onPress={onPressRefresh} {...round} />
        )}
      </View>
      <Text style={styles.counts} pointerEvents="none">
        {countText}
      </Text>
      {onPressFetchMore && (
        <Animated.View style={springingIn}>
          <OkoIconButton icon="page-next" label="More plans" onPress={onPressFetchMore} {...round} />
        </Animated.View>
      )}
      <DatePanel isOpen={isPanelOpen} onClose={closePanel} />
    </View>
  );
});

const DARK = withAlpha('black', 0.5);
const GAP = 4;

/**
 * Made once when the module loads, and not anew at each render of the toolbar.
 */
const springingIn = popping(500);

/**
 * The date's right margin of -12 and the row's gap of 4 put 8 of it under the calendar button. Its
 * right padding of 12 keeps the text 4 clear of that button, so change these numbers together.
 */
const styles = StyleSheet.create({
  toolbar: { position: 'absolute', left: 0, right: 0, alignItems: 'flex-end', padding: GAP },
  row: { flexDirection: 'row', alignItems: 'center', gap: GAP },
  round: { margin: 0, marginVertical: GAP },
  city: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: 36,
    paddingLeft: 12,
    paddingRight: GAP,
    borderRadius: 40,
    backgroundColor: DARK,
  },
  cityName: { flexShrink: 1, color: palette.text, fontSize: 14, fontWeight: '500' },
  // It slides under the button beside it.
  date: {
    justifyContent: 'center',
    height: 24,
    marginRight: -12,
    paddingLeft: 8,
    paddingRight: 12,
    borderRadius: 12,
    backgroundColor: DARK,
  },
  dateText: { color: palette.text, fontSize: 12 },
  busy: {
    width: 36,
    height: 36,
    marginVertical: GAP,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DARK,
  },
  counts: {
    minWidth: 50,
    color: palette.text,
    fontSize: 11,
    textAlign: 'right',
    textShadowColor: 'black',
    textShadowOffset: { width: 1, height: 1 },
    textShadowRadius: 1,
  },
  panel: {
    position: 'absolute',
    top: 0,
    left: GAP,
    right: GAP,
    flexDirection: 'row',
    alignItems: 'flex-start',
    borderRadius: 8,
    backgroundColor: palette.surface,
  },
  presets: { flex: 1, flexWrap: 'wrap' },
});

/**
 * The components above spread this while rendering, when the module has long run to its end, so it
 * may stand below them. It has to stay below `styles`, which it reads at once. Props written after
 * the spread win over it, so a button that needs its own `style` must put it there.
 */
const round = { containerColor: DARK, style: styles.round };
