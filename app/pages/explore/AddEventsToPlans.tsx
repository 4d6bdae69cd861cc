/*
 * Wraps the event search in the explore head and holds its filter in local state, starting with
 * this week, nearby and not in order of time. The search reports only the fields that change, and
 * they are merged here.
 */
import { useState } from 'react';

import type { ScreenProps } from '../../navigation/screenProps';
import type { EventsFilter } from './eventsFilter';
import { ExploreEventsInner } from './ExploreEventsInner';
import { ExploreHead } from './ExploreHead';

/**
 * The inner search keeps those of its period chips whose key is in this list. PAST is not, so that
 * chip does not show here.
 */
const PRESETS = ['WEEK_CURRENT', 'TODAY', 'TOMORROW', 'ALL'];

/** The events of this week near the user, for a weekly story. */
export default function AddEventsToPlans({ route }: ScreenProps<'addEventsToPlans'>) {
  const [filter, setFilter] = useState<EventsFilter>({
    datePreset: 'WEEK_CURRENT',
    orderedChrono: false,
    nearbySelected: true,
  });
  // The updater form merges the changes into the latest filter, so that two changes in quick
  // succession both last.
  return (
    <ExploreHead asked={route.params} placeholder="Local Events">
      <ExploreEventsInner
        datePresets={PRESETS}
        eventsFilter={filter}
        setEventsFilter={changes => setFilter(last => ({ ...last, ...changes }))}
      />
    </ExploreHead>
  );
}
