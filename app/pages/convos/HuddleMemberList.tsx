import { memo, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FeedCell } from '../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { Navbar, PlaceholderNavbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { ZADAV_SHEET_SNAP } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { nounString } from '../../foundation/wording';
import { useSelectFeedItem, useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Convo, FeedItemKey, PeepConvo } from '../../state/records';
import { HuddleMemberCellSmall } from './HuddleMemberCellSmall';

const Member = memo(function Member({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
  if (!record) return null;
  return feedItemKey.schema === 'peepConvos' ? (
    <HuddleMemberCellSmall peepConvo={record as PeepConvo} />
  ) : (
    <FeedCell feedItemKey={feedItemKey} />
  );
});

/** How many come to the event. */
function Attendance({ huddle }: { huddle: Convo }) {
  const { num_peeps: joined = 0, num_friends: friends, num_pcrushes_received: heys } = huddle;
  return (
    <View style={styles.attendance}>
      <View style={styles.counts}>
        <Text style={styles.text}>
          <Text style={styles.number}>{joined}</Text> Joined
        </Text>
        {!!friends && (
          <Text style={styles.text}>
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
  const huddle = useSelectHuddleOrGathering(huddleId);
  const [searchText, setSearchText] = useState('');
  const query = useMemo(() => ({ limit: 15, q: searchText || undefined }), [searchText]);
  const feed = useFeedFetch(`/convos/${huddleId}/peep_convos`, query);
  useSheetSnapOnFocus(ZADAV_SHEET_SNAP.full);
  if (!huddle) return <PlaceholderNavbar />;
  const { name, plan_primary: planId } = huddle;
  return (
    <View style={styles.screen}>
      <Navbar title={`Members of ${name ?? ''}`}>
        {!!planId && (
          <OkoIconButton
            icon="account-plus-outline"
            label="Invite people"
            onPress={() => navigate('planInviter', { planId })}
          />
        )}
      </Navbar>
      {!!planId && <Attendance huddle={huddle} />}
      <FeedOkoList
        {...feedListProps(feed)}
        CellComponent={Member}
        ListHeaderComponent={
          <VXSearchBar
            searchText={searchText}
            setSearchText={setSearchText}
            placeholderText="Search Members"
            style={styles.search}
          />
        }
        EmptyComponent={
          <EmptyFeed text={searchText ? `Nobody here is called “${searchText}”` : 'Nobody here yet'} />
        }
        ListFooterComponent={<FirstPageState feed={feed} of="rows" />}
        estimatedItemSize={62}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: palette.background },
  attendance: { alignItems: 'center', gap: 8, padding: 12 },
  counts: { flexDirection: 'row', gap: 16 },
  text: { color: palette.text, fontSize: 16 },
  number: { fontSize: 18, fontWeight: '700' },
  friends: { color: palette.friend },
  search: { margin: 8 },
});
