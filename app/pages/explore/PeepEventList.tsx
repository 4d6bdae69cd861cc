/*
 * Lists the events of the peep in the route, narrowed by datePreset, under a title made from the
 * same two values. The title needs the peep's record and is plainly "Events" until there is one;
 * the request needs only the id and does not wait for it.
 */
import { useMemo } from 'react';
import { View } from 'react-native';

import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { commonStyles } from '../../foundation/styles';
import { useSelectPeep } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';

/**
 * 'PAST' becomes 'Past'; a missing preset becomes an empty text, which the title's filter drops so
 * that no double space is left.
 */
const nameOf = (preset = '') =>
  preset === 'FUTURE' ? 'Upcoming' : preset.charAt(0).toUpperCase() + preset.slice(1).toLowerCase();

/** One person's events. */
export default function PeepEventList({ route }: ScreenProps<'peepEventList'>) {
  const { peepId, datePreset } = route.params;
  const peep = useSelectPeep(peepId);
  const query = useMemo(() => ({ limit: 10, date_preset: datePreset }), [datePreset]);
  const feed = useFeedFetch(`/peeps/${peepId}/events`, query);
  const title = peep
    ? [`${peep.first_name}'s`, nameOf(datePreset), 'Events'].filter(Boolean).join(' ')
    : 'Events';
  return (
    <View style={commonStyles.page}>
      <Navbar title={title} />
      <SearchList feed={feed} outlines="cards" emptyText="No events found" />
    </View>
  );
}
