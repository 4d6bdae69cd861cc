import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { fetchSingleThread } from '../../api/endpoints/forum';
import { FeedCell } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { PeepCellActionButton } from '../../Components/peeps/PeepCellActionButton';
import { PeepRow } from '../../Components/peeps/PeepRow';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { palette } from '../../foundation/theme';
import { countString } from '../../foundation/wording';
import { useRecord, useSelectFeedItem, useSelectPeep } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { FeedItemKey, Pk } from '../../state/records';

const FIRST_PAGE = { limit: 15 };

function LikeCell({ peepId, onPress }: { peepId: Pk; onPress: () => void }) {
  const peep = useSelectPeep(peepId);
  if (!peep) return null;
  return (
    <PeepRow
      peep={peep}
      onPress={onPress}
      end={<PeepCellActionButton peep={peep} referrer="Like" showHeySnack />}
    />
  );
}

const Row = memo(function Row({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
  const { schema, id } = feedItemKey;
  if (!record || (schema !== 'threadLikes' && schema !== 'commentLikes'))
    return <FeedCell feedItemKey={feedItemKey} />;
  const { peep: peepId } = record as { peep: Pk };
  return (
    <LikeCell
      peepId={peepId}
      onPress={() => navigate('peepDetailExtended', { peepId, referrer: `${schema}|${id}` })}
    />
  );
});

/** Who liked a post or a comment, or vouches for an offer. */
export default function LikesListView({ route }: ScreenProps<'likes'>) {
  const { likableObjType, likableObjPk } = route.params;
  const isOfThread = likableObjType === LIKABLE_OBJ_TYPE.THREAD;
  const thread = useRecord('forumThreads', isOfThread ? likableObjPk : null);
  const comment = useRecord('forumComments', isOfThread ? null : likableObjPk);
  // A link may lead here before the post was ever seen; the title tells upvotes from vouches.
  useRecordFetch(fetchSingleThread, isOfThread && !thread ? { forumThreadPk: likableObjPk } : null);
  const count = (thread ?? comment)?.total_likes;
  const table = isOfThread ? 'forum_threads' : 'forum_comments';
  const feed = useFeedFetch(`/${table}/${likableObjPk}/likes`, FIRST_PAGE);
  return (
    <View style={styles.page}>
      <Navbar
        title={thread?.is_marketplace ? countString(count, 'vouch', 'es') : countString(count, 'upvote')}
      />
      <SearchList feed={feed} CellComponent={Row} emptyText="None found" />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.background },
});
