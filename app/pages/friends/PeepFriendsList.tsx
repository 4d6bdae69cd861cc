/*
 * Shows one person's friends under a title taken from that person's record in the store, with a
 * count that falls back to 0.
 */
import { View } from 'react-native';

import { fetchPeep } from '../../api/endpoints/people';
import { Navbar } from '../../Components/frame/Navbar';
import { PeepFriendsListContent } from '../../Components/peeps/PeepFriendsListContent';
import { commonStyles } from '../../foundation/styles';
import { useSelectPeep } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';

/** The friends of one person. */
export default function PeepFriendsList({ route }: ScreenProps<'peepFriendsList'>) {
  const { peepId } = route.params;
  const peep = useSelectPeep(peepId);
  // Asked for even if the record is already in the store. The return value is dropped, as the
  // title reads the record through the selector above.
  useRecordFetch(fetchPeep, { peepId });
  return (
    <View style={commonStyles.page}>
      <Navbar
        title={peep?.first_name ? `${peep.first_name}'s Friends (${peep.num_friends ?? 0})` : 'Friends'}
      />
      <PeepFriendsListContent peepId={peepId} />
    </View>
  );
}
