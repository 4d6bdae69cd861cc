import { StyleSheet, View } from 'react-native';

import { fetchPeep } from '../../api/endpoints/people';
import { Navbar } from '../../Components/frame/Navbar';
import { PeepFriendsListContent } from '../../Components/peeps/PeepFriendsListContent';
import { palette } from '../../foundation/theme';
import { useSelectPeep } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';

/** The friends of one person. */
export default function PeepFriendsList({ route }: ScreenProps<'peepFriendsList'>) {
  const { peepId } = route.params;
  const peep = useSelectPeep(peepId);
  useRecordFetch(fetchPeep, { peepId });
  return (
    <View style={styles.page}>
      <Navbar
        title={peep?.first_name ? `${peep.first_name}'s Friends (${peep.num_friends ?? 0})` : 'Friends'}
      />
      <PeepFriendsListContent peepId={peepId} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.background } });
