/*
 * Shows the members of one convo as a searchable list, with an invite button and attendance counts
 * when the convo has a primary plan. The convo is read from the store by the `huddleId` of the
 * route, while `fetch` asks for it by the same id, and `RecordPage` gets both. Its children are a
 * function of the loaded record. The members come through a feed of their own, whose search text
 * also decides the wording of the empty list.
 */
import { StyleSheet, Text, View } from 'react-native';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString, sentence } from '../../foundation/wording';
import { useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { opens } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Convo } from '../../state/records';
import { HuddleMemberCellSmall } from './HuddleMemberCellSmall';

/**
 * Made once at module level so that the component type stays the same across renders; a new type
 * on each render would make React unmount and rebuild the cells.
 */
const Member = feedCellWith({ PeepConvo: peepConvo => <HuddleMemberCellSmall peepConvo={peepConvo} /> });

/** How many come to the event. */
function Attendance({ huddle }: { huddle: Convo }) {
  // `joined` falls back to 0 because it is always printed. The other two may stay undefined, and
  // `!!` below turns both undefined and 0 into false, since a bare 0 outside a `Text` breaks React
  // Native.
  const { num_peeps: joined = 0, num_friends: friends, num_pcrushes_received: heys } = huddle;
  return (
    <View style={styles.attendance}>
      <View style={styles.counts}>
        <Text style={type.body}>
          <Text style={styles.number}>{joined}</Text> Joined
        </Text>
        {!!friends && (
          <Text style={type.body}>
            <Text style={[styles.number, styles.friends]}>{friends}</Text> {nounString('Friend', friends)}
          </Text>
        )}
      </View>
      {!!heys && <DiruvaButton huddle={huddle} />}
    </View>
  );
}

/** Everybody who is in a group chat, a gathering or an event. */
export default function HuddleMemberList({ route }: ScreenProps<'huddleMembers'>) {
  const { huddleId } = route.params;
  // Can be undefined before the record is there, hence the `?.` in the title and in `planId`; the
  // title falls back to "Members" when the sentence comes out empty.
  const huddle = useSelectHuddleOrGathering(huddleId);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk: huddleId });
  const members = useSearchFeed(`/convos/${huddleId}/peep_convos`, { limit: 15 });
  // Decides on both the invite button and the attendance block, so a convo without a primary plan
  // shows just its member list.
  const planId = huddle?.plan_primary;
  return (
    <RecordPage
      record={huddle}
      fetch={fetch}
      navbar={
        <Navbar title={sentence`Members of ${huddle?.name}` || 'Members'}>
          {!!planId && (
            <OkoIconButton
              icon="account-plus-outline"
              label="Invite people"
              {...opens('planInviter', { planId })}
            />
          )}
        </Navbar>
      }
    >
      {shown => (
        <>
          {!!planId && <Attendance huddle={shown} />}
          <SearchList
            feed={members}
            news={shown.num_peeps}
            placeholder="Search Members"
            emptyText={
              members.searchText ? `Nobody here is called “${members.searchText}”` : 'Nobody here yet'
            }
            CellComponent={Member}
          />
        </>
      )}
    </RecordPage>
  );
}

const styles = StyleSheet.create({
  attendance: { alignItems: 'center', gap: 8, padding: 12 },
  counts: { flexDirection: 'row', gap: 16 },
  number: { fontSize: 18, fontWeight: '700' },
  friends: { color: palette.friend },
});
