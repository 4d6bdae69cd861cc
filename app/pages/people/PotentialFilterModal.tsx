/*
 * Collects gender, distance and age for a card stack and sends them back as route parameters on
 * Confirm. Gender is held by the segmented control's hook, the rest in one state object, and the
 * two are joined only when confirming. Opening the sheet may also ask for the device's position.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { DistanceSlider, SliderLine } from '../../Components/inputs/DistanceSlider';
import { OkoRangeSlider } from '../../Components/inputs/OkoSlider';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { logError } from '../../foundation/log';
import { GENDER_FILTER, PEEP_AGE_RANGE_FILTER } from '../../foundation/people';
import { palette, theme, withAlpha } from '../../foundation/theme';
import { useSegmentedConf } from '../../hooks/lists';
import { useAskForPosition } from '../../hooks/prompts';
import { returnTo } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';

/**
 * The ends of the full range serve as the slider's limits and as the mark of an age filter that is
 * not set.
 */
const [YOUNGEST, OLDEST] = PEEP_AGE_RANGE_FILTER;
const AGE_STEP = 4;
const GENDERS = GENDER_FILTER.map(({ value, label }) => ({ key: value, title: label }));

/** Whoever has refused it would read so each time they look for another age. */
let wasAskedForPosition = false;

/** Narrows a card stack by gender, distance and age. */
export default function PotentialFilterModal({ route }: ScreenProps<'potentialFilterModal'>) {
  const { initialFilter, navigateToScreenKey } = route.params;
  // Gives the control its titles and index while selectedKey keeps the value that is handed back.
  const genders = useSegmentedConf(GENDERS, initialFilter.gender as '' | 'f' | 'm' | undefined);
  const [{ local, ageRange, milesAway }, setFilter] = useState(initialFilter);
  // Merges into the latest state, so the distance and age controls don't overwrite each other. A
  // field given as undefined replaces the old value, which is how a distance or an age range is
  // cleared.
  const change = (part: typeof initialFilter) => setFilter(last => ({ ...last, ...part }));
  const askForPosition = useAskForPosition();
  // Taken from the filter the sheet was opened with, not from the current state, so moving the
  // distance slider, which switches local off, does not run the effect again.
  const needsPosition = !!initialFilter.local;
  useEffect(() => {
    // The first opening asks in any case. Later ones ask again only if the filter was local, which
    // depends on the position.
    if (wasAskedForPosition && !needsPosition) return;
    // Set before the answer comes, so a refusal or an error counts as having been asked.
    wasAskedForPosition = true;
    askForPosition().catch(logError);
  }, [askForPosition, needsPosition]);

  // A range of 22 and 30 reads "22 - 30". Dragging both ends to the limits stores undefined, which
  // reads "Everyone" and sends no age range.
  const ageText = ageRange?.join(' - ') ?? 'Everyone';
  return (
    <MenuSheet aria-label="Whom to see" contentStyle={styles.sheet}>
      <OkoSegmentedControl
        values={genders.controlValues}
        selectedIndex={genders.selectedIndex}
        onChange={genders.onChange}
      />
      <View style={styles.box}>
        <DistanceSlider
          milesAway={milesAway}
          unsetText={local ? 'Local' : undefined}
          color={palette.pulse}
          onChange={miles => change({ local: false, milesAway: miles ?? undefined })}
        />
        <View>
          <SliderLine title="Age" value={ageText} color={palette.pulse} />
          <OkoRangeSlider
            range={ageRange ?? PEEP_AGE_RANGE_FILTER}
            minimum={YOUNGEST}
            maximum={OLDEST}
            step={AGE_STEP}
            onChange={range =>
              change({ ageRange: range[0] === YOUNGEST && range[1] === OLDEST ? undefined : range })
            }
            labels={['Youngest age', 'Oldest age']}
            color={palette.pulse}
          />
        </View>
      </View>
      <Button
        text="Confirm"
        onPress={() =>
          returnTo(navigateToScreenKey, { gender: genders.selectedKey, local, ageRange, milesAway })
        }
      />
    </MenuSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { paddingHorizontal: 16 },
  box: {
    marginVertical: 16,
    paddingHorizontal: 12,
    paddingVertical: 12,
    gap: 8,
    borderWidth: 1,
    borderColor: withAlpha(palette.pulse, 0.4),
    borderRadius: theme.roundness,
  },
});
