/*
 * Shows the threads of one bubble as a list whose orderings can be switched. The route params name
 * the bubble, the store supplies its record, and that record decides which views useForum is
 * given. The resulting forum object then feeds the list, the hint and the thread tracker, and the
 * context hands trackThread to whatever is rendered inside the list.
 */
import { ForumList } from '../../Components/threads/ForumList';
import { ThreadTrackerContext } from '../../foundation/contexts';
import { useSelectBubble } from '../../hooks/lookups';
import { useTutorial } from '../../hooks/tutorials';
import { useForum, type ForumView } from '../../hooks/useForum';
import { useThreadTracker } from '../../hooks/useThreadTracker';
import type { ScreenProps } from '../../navigation/screenProps';

const COMMUNITY: ForumView[] = [
  { title: 'Active', ordering: '-last_comment_on', is_marketplace: 0 },
  { title: 'New', ordering: '-created_on', is_marketplace: 0 },
];
/**
 * Starts with the entries of COMMUNITY, so Active and New keep their positions when the bubble's
 * record arrives and this longer list takes the place of the shorter one.
 */
const FESTIVAL: ForumView[] = [
  ...COMMUNITY,
  { title: 'Marketplace', ordering: '-last_comment_on', is_marketplace: 1 },
];

const FORUM_TEXT = 'Use it to talk about cool stuff, get advice, find a ride, or just meet people!';
const MARKETPLACE_TEXT = `You can list what you have for sale, or anything you want to buy or trade for!

 Just remember to follow the rules:

 🙅 No buying or selling of illegal goods

 🙅 No explicit content

 🙅 No spamming`;

/** Explains the forum, and a festival's marketplace, to those who see one for the first time. */
function useForumHint(name: string | undefined, isMarketplace: boolean) {
  const place = isMarketplace ? 'marketplace' : 'forum';
  // Without a name the key is null, so the hint waits for the bubble's record instead of greeting
  // people with "the undefined forum". The two places have separate keys, so each has its own
  // first time.
  useTutorial(name ? (isMarketplace ? 'BubbleMarketplace' : 'ForumListView') : null, {
    title: `This is the ${name} ${place}`,
    text: isMarketplace ? MARKETPLACE_TEXT : FORUM_TEXT,
    delay: isMarketplace ? 0 : 200,
  });
}

/** What is said in a community. */
export function BubbleForum({ route, navigation }: ScreenProps<'bubbleForum'>) {
  const { bubbleId, initialForumthreadId } = route.params;
  const bubble = useSelectBubble(bubbleId);
  const forum = useForum({
    path: '/forum_threads/',
    views: bubble?.date_start ? FESTIVAL : COMMUNITY,
    query: { bubble_id: bubbleId, initial_forumthread_id: initialForumthreadId },
    asked: route.params,
    setAsked: navigation.setParams,
  });
  // What is posted from within the list may change more of it than one post.
  const { trackThread } = useThreadTracker(() => forum.feed.fetchFeedInitial());
  useForumHint(bubble?.display_name, forum.isMarketplace);
  return (
    <ThreadTrackerContext value={trackThread}>
      <ForumList
        forum={forum}
        placeName={bubble?.display_name ?? 'the community'}
        destination={`bubbleId=${bubbleId}&`}
      />
    </ThreadTrackerContext>
  );
}
