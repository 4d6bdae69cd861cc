import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { SearchContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import { useInitialValueTrackingState } from '../../hooks/renders';
import type { ScreenProps } from '../../navigation/screenProps';
import type { EventsFilter } from './eventsFilter';
import { ExploreEventsInner } from './ExploreEventsInner';

const PRESETS = ['WEEK_CURRENT', 'TODAY', 'TOMORROW', 'ALL'];

/** The events of this week near the user, for a weekly story. */
export default function AddEventsToPlans({ route }: ScreenProps<'addEventsToPlans'>) {
  const [text, setText] = useInitialValueTrackingState(route.params?.searchTextInitial ?? '');
  const [filter, setFilter] = useState<EventsFilter>({
    datePreset: 'WEEK_CURRENT',
    orderedChrono: false,
    nearbySelected: true,
  });
  return (
    <SearchContext value={text}>
      <View style={styles.page}>
        <Navbar hasBottomBorder={false}>
          <VXSearchBar
            searchText={text}
            setSearchText={setText}
            placeholderText="Local Events"
            debounceMs={500}
            style={styles.search}
          />
        </Navbar>
        <ExploreEventsInner
          datePresets={PRESETS}
          eventsFilter={filter}
          setEventsFilter={changes => setFilter(last => ({ ...last, ...changes }))}
        />
      </View>
    </SearchContext>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.background },
  search: { flex: 1, marginRight: 8 },
});
