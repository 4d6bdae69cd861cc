/*
 * Lists the people who liked one thread or one comment, under a title that counts them. The
 * route's parameters say which of the two it is, and that choice sets both the record read for the
 * title and the path of the feed. The feed's likes are drawn through Row, which picks a drawing
 * function by the kind of like, and a tap on a person leads to their profile.
 */
import { View } from 'react-native';

import { fetchSingleThread } from '../../api/endpoints/forum';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { PeepCellActionButton } from '../../Components/peeps/PeepCellActionButton';
import { PeepRow } from '../../Components/peeps/PeepRow';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { commonStyles } from '../../foundation/styles';
import { countString } from '../../foundation/wording';
import { useRecord, useSelectPeep } from '../../hooks/lookups';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { CommentLike, Pk, ThreadLike } from '../../state/records';

const FIRST_PAGE = { limit: 15 };

/**
 * Draws nothing for a person whose record isn't known.
 */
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

/**
 * Both kinds of like look the same and differ in the referrer alone: a thread's like with pk 12
 * opens the profile with "threadLikes|12".
 */
const drawLike =
  (schema: string) =>
  ({ pk, peep: peepId }: ThreadLike | CommentLike) => (
    <LikeCell
      peepId={peepId}
      onPress={() => navigate('peepDetailExtended', { peepId, referrer: `${schema}|${pk}` })}
    />
  );
/**
 * Made once, outside the screen: a component type created during render would be new each time,
 * and React would mount the rows afresh.
 */
const Row = feedCellWith({ ThreadLike: drawLike('threadLikes'), CommentLike: drawLike('commentLikes') });

/** Who liked a post or a comment, or vouches for an offer. */
export default function LikesListView({ route }: ScreenProps<'likes'>) {
  const { likableObjType, likableObjPk } = route.params;
  const isOfThread = likableObjType === LIKABLE_OBJ_TYPE.THREAD;
  // Both hooks run on each render, but just one gets a pk and the other gets null. The same number
  // may belong to a thread and to a comment, so looking it up in both could title the page after
  // the wrong one.
  const thread = useRecord('forumThreads', isOfThread ? likableObjPk : null);
  const comment = useRecord('forumComments', isOfThread ? null : likableObjPk);
  // A link may lead here before the post was ever seen; the title tells upvotes from vouches.
  useRecordFetch(fetchSingleThread, isOfThread && !thread ? { forumThreadPk: likableObjPk } : null);
  // Undefined until the record is there.
  const count = (thread ?? comment)?.total_likes;
  // Thread 12 gives the path /forum_threads/12/likes. The feed needs just the pk, so it doesn't
  // wait for the record.
  const table = isOfThread ? 'forum_threads' : 'forum_comments';
  const feed = useFeedFetch(`/${table}/${likableObjPk}/likes`, FIRST_PAGE);
  return (
    <View style={commonStyles.page}>
      <Navbar
        title={thread?.is_marketplace ? countString(count, 'vouch', 'es') : countString(count, 'upvote')}
      />
      <SearchList feed={feed} CellComponent={Row} emptyText="None found" />
    </View>
  );
}
