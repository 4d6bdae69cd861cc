/*
 * Edits the map's filter straight in the store: each control shows a value of the zadavFilter
 * slice and dispatches an update when it changes. There is no draft to save or to throw away, so
 * OK only closes the sheet. Picking a period closes it too, while the search, the switch and the
 * kind of entity leave it open for further changes. The dev team gets a range slider as well,
 * which writes to the same slice.
 */
import { BottomSheetTextInput } from '@gorhom/bottom-sheet';
import type { BottomSheetMethods } from '@gorhom/bottom-sheet/lib/typescript/types';
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { OkoRangeSlider } from '../../Components/inputs/OkoSlider';
import { Icon } from '../../Components/media/Icon';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useIsDevTeam } from '../../hooks/lookups';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import { useTSelector } from '../../hooks/useTSelector';
import {
  updateFilterEntityType,
  updateFilterOnlyOwn,
  updateFilterPeriod,
  updateZadavFilterHotnessRange,
  updateZadavFilterSearchText,
  ZADAV_DATE_PRESETS,
} from '../../state/slices/zadavFilter';

/**
 * Enforced by the input alone, through `maxLength`; the dispatch passes on whatever text it gets.
 */
const SEARCH_CHARS = 100;
const HOTTEST = 300;

/**
 * The order here is the order of the segments, and a tap is turned back into a period by its
 * index: segment 2 is WEEK_CURRENT. The titles are mapped from this same list, so they keep in
 * step. For a stored preset that is not listed, `findIndex` gives -1, which is no segment's index.
 */
const PERIODS = ['TODAY', 'TOMORROW', 'WEEK_CURRENT', 'WEEK_NEXT', 'ALL'] as const;
const periodTitles = PERIODS.map(period => ZADAV_DATE_PRESETS[period]);
/**
 * Paired by position with the titles below: index 0 reads events but is stored as plans. Reorder
 * or extend both lists together, or a tap will store something other than what its title says.
 */
const ENTITIES = ['plans', 'places'] as const;
const entityTitles = ['events', 'places'];

/** For the team: which attendance makes a plan's card glow. */
function DeveloperControls() {
  const dispatch = useDispatch();
  const goToUrl = useGoToUrl();
  // Read from the store and not kept here, so the slider and the caption under it show the same
  // pair after each change.
  const range = useTSelector(state => state.zadavFilter.hotnessRange);
  return (
    <View>
      <OkoRangeSlider
        range={range}
        minimum={0}
        maximum={HOTTEST}
        onChange={next => dispatch(updateZadavFilterHotnessRange(next))}
        labels={['Coldest', 'Hottest']}
      />
      <Text style={styles.caption}>
        Hotness Color Range: {range[0]} - {range[1]}
      </Text>
      <Button text="Dev Space" mode="text" onPress={() => goToUrl('zephora://spaces/9')} />
    </View>
  );
}

/** What the map shows. Every change counts at once. */
export default function ZadavFilterModal() {
  const dispatch = useDispatch();
  const sheet = useRef<BottomSheetMethods>(null);
  // Takes the whole slice, so a change to any of its fields renders the sheet again, each typed
  // letter included. `entityType` may be unset; the last control then falls back to plans and
  // marks its first segment.
  const { searchText, datePreset, onlyOwn, entityType } = useTSelector(state => state.zadavFilter);
  const isDevTeam = useIsDevTeam();
  // Closes by the sheet's own method. The ref is null until the sheet has mounted, and a call
  // before that does nothing.
  const close = () => sheet.current?.close();
  // The text beside the switch is hidden from screen readers, because the switch already carries
  // the same words as its label and they would be read twice.
  return (
    <MenuSheet aria-label="Map filters" ref={sheet} contentStyle={styles.sheet}>
      <Button text="OK" mode="text" onPress={close} style={styles.ok} />
      <View style={styles.search}>
        <Icon name="magnify" size={20} color={palette.placeholder} />
        <BottomSheetTextInput
          value={searchText}
          onChangeText={text => dispatch(updateZadavFilterSearchText({ searchText: text }))}
          maxLength={SEARCH_CHARS}
          autoCorrect={false}
          autoCapitalize="none"
          placeholder="Search Events"
          placeholderTextColor={palette.placeholder}
          selectionColor={palette.primary}
          keyboardAppearance="dark"
          role="searchbox"
          aria-label="Search Events"
          style={styles.input}
        />
      </View>
      <OkoSegmentedControl
        values={periodTitles}
        selectedIndex={PERIODS.findIndex(period => period === datePreset)}
        onChange={({ nativeEvent }) => {
          // Index 1 dispatches TOMORROW. The store is updated before the sheet starts to close, so
          // nothing is lost with the sheet.
          dispatch(updateFilterPeriod({ datePreset: PERIODS[nativeEvent.selectedSegmentIndex] }));
          close();
        }}
        style={styles.raised}
      />
      <View style={styles.line}>
        <SwitchThemed
          value={onlyOwn}
          onValueChange={() => void dispatch(updateFilterOnlyOwn({ onlyOwn: !onlyOwn }))}
          aria-label="only own"
        />
        <Text style={styles.label} aria-hidden>
          only own
        </Text>
      </View>
      {isDevTeam && <DeveloperControls />}
      <OkoSegmentedControl
        values={entityTitles}
        selectedIndex={ENTITIES.indexOf(entityType ?? 'plans')}
        onChange={({ nativeEvent }) =>
          dispatch(updateFilterEntityType({ entityType: ENTITIES[nativeEvent.selectedSegmentIndex] }))
        }
        style={styles.raised}
      />
    </MenuSheet>
  );
}

/**
 * On the web, the outline of width 0 takes away the browser's own focus ring around the text
 * input.
 */
const styles = StyleSheet.create({
  sheet: { paddingHorizontal: 16 },
  ok: { alignSelf: 'flex-end' },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 16,
    paddingLeft: 12,
    borderRadius: 8,
    backgroundColor: palette.surfaceAlt,
  },
  input: {
    ...type.body,
    flex: 1,
    height: 44,
    paddingHorizontal: 8,
    paddingVertical: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  raised: { backgroundColor: palette.surfaceAlt },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, marginVertical: 8 },
  label: { color: palette.text, fontSize: 14 },
  caption: { ...type.caption, textAlign: 'center' },
});
