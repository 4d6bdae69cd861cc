import { useEffect } from 'react';

import { useMaybeRequestAndSavePermissions } from '../../hooks/prompts';
import type { ScreenProps } from '../../navigation/screenProps';
import { ExploreEventsInner } from './ExploreEventsInner';

/** The events' tab. Its filter stands in the route, so that a link can set it. */
export function ExploreEvents({ route, navigation }: ScreenProps<'exploreEvents'>) {
  const { datePreset = 'ALL', orderedChrono = false, nearbySelected = true, ...rest } = route.params ?? {};
  const requestPermissions = useMaybeRequestAndSavePermissions();
  useEffect(() => void requestPermissions(), [requestPermissions]);
  return (
    <ExploreEventsInner
      eventsFilter={{ ...rest, datePreset, orderedChrono, nearbySelected }}
      setEventsFilter={changes => navigation.setParams(changes)}
    />
  );
}
