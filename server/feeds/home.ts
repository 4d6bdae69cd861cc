/*
 * Puts together the home feed, the friends' feed and the lists of what one person has posted and
 * joined. Posts are gathered from the world, passed through listed or timelineOf and sorted by
 * created_on; the two feeds then use interleave to place something else after every third post.
 * threadsFor and ownBubbles need only a view, not a full call, which lets testFeed run them for
 * another person.
 */
import type { Pk } from '../../app/state/records';
import { bubblesOf } from '../bubbles/members';
import { openHuddles } from '../chats/huddles';
import { placeIn } from '../chats/members';
import { listed, timelineOf } from '../forum/timeline';
import { list, get, need, page, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { isNearby } from '../people/heys';
import { isStaff } from '../people/person';
import { areFriends, contactsOf, friendsOf } from '../people/relations';
import { events } from '../plans/calendar';
import { canSee } from '../plans/rules';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { doorsOfTown } from './doors';
import { interleave, section } from './section';

const IN_SECTION = 10;
/**
 * Below this number of friends the friends' feed shows its contacts section even when it is empty.
 */
const CONTACTS_WANTED = 5;
const byNewest = newestBy('created_on');

/**
 * A membership whose bubble is not found is skipped.
 */
const ownBubbles = ({ world, me }: View) =>
  bubblesOf(world, me).flatMap(({ bubble }) => world.get('bubbles', bubble) ?? []);

/** Posts from one's communities and from around, newest first. */
function threadsFor(view: View): Row<'forumThreads'>[] {
  const { world } = view;
  const own = new Set(ownBubbles(view).map(({ pk }) => pk));
  // Posts that belong to a plan stay out. A post in a bubble counts only if the viewer is a
  // member, however near its author is; a post without a bubble counts if its author is nearby.
  const interesting = world
    .where('forumThreads')
    .filter(thread => !thread.plan && (thread.bubble ? own.has(thread.bubble) : isNearby(view, thread.peep)));
  return listed(view, interesting).toSorted(byNewest);
}

function homeFeed(call: Call) {
  const soon = events(call);
  // Only chats in which the viewer has no place yet are worth offering.
  const chats = openHuddles(call).filter(({ pk }) => !placeIn(call.world, pk, call.me));
  // Also those that hold nothing: an open page hears that its section is empty now, or no longer.
  const sections = [
    section(call, ownBubbles(call), {
      key: 'homeBubbles',
      title: 'Your Communities',
      more_text: 'More',
      more_url: 'zephora://own_content',
      widget: { type: 'MINI_CELL' },
    }),
    section(call, soon.slice(0, IN_SECTION), {
      key: 'homeEvents',
      title: 'Happening soon',
      more_text: 'More',
      more_url: 'zephora://explore/events',
      widget: { type: 'STANDARD' },
    }),
  ];
  // The doors come before the chats. With 7 posts and 4 others, one follows post 3, one follows
  // post 6, and the last two come after post 7. Without posts the others simply stand in a row.
  return page(call, [
    ...sections,
    ...interleave<Row, object>(threadsFor(call), [...doorsOfTown(call), ...chats.slice(0, IN_SECTION)], 3),
  ]);
}

/** The events that somebody goes to, also their own. */
const eventsOf = (view: View, peep: Pk) =>
  view.world.where('peepPlans', { peep }).filter(({ plan: pk }) => {
    // The viewer's rights decide here, not those of the person whose events these are, so two
    // viewers can get different lists for the same person. Plans that are inactive or have no
    // primary huddle are left out.
    const plan = view.world.get('plans', pk);
    return plan?.active && plan.huddle_primary && canSee(view, plan);
  });

/** The events of others that somebody goes to. */
const joinedEvents = (view: View, peep: Pk) =>
  eventsOf(view, peep).filter(({ plan }) => view.world.get('plans', plan)?.creator !== peep);

function friendsFeed(call: Call) {
  const { world, me } = call;
  const friends = friendsOf(world, me);
  const threads = world.where('forumThreads').filter(({ peep }) => friends.has(peep));
  // These are the rows of friends who go, not the plans themselves, so an event that two friends
  // joined appears once for each of them.
  const joined = [...friends].flatMap(friend => joinedEvents(call, friend)).toSorted(byNewest);
  const strangers = contactsOf(call).filter(
    ({ linked_peep }) => linked_peep && !areFriends(world, me, linked_peep),
  );
  const prompt = section(call, strangers.slice(0, IN_SECTION), {
    key: 'friendContacts',
    title: 'People you may know',
    more_text: 'More',
    more_url: 'zephora://friend_inviter',
    widget: { type: 'STANDARD' },
  });
  // With 3 friends the prompt is there even if it holds nobody; with 5 or more it needs at least
  // one linked contact who is not a friend yet.
  return page(call, [
    ...(friends.size < CONTACTS_WANTED || strangers.length > 0 ? [prompt] : []),
    ...interleave(listed(call, threads).toSorted(byNewest), joined, 3),
  ]);
}

/** What a person did lately: what they posted, and what they joined. */
function recentContent(call: Call): Row[] {
  // Communities and events enter as rows of membership, so they are sorted by when the person
  // joined and not by when the community or event was made.
  const { pk } = need(call, 'peeps', 'peep');
  return [...timelineOf(call, pk), ...bubblesOf(call.world, pk), ...joinedEvents(call, pk)].toSorted(
    byNewest,
  );
}

function ownContent(call: Call) {
  const { world, me } = call;
  const threads = world.where('forumThreads', { peep: me });
  const commented = world
    .where('forumComments', { peep: me })
    .flatMap(({ forum_thread }) => world.get('forumThreads', forum_thread) ?? []);
  // A post that somebody both wrote and commented on should appear once. The Set compares objects
  // by identity, so this relies on where and get handing out the same row object. Posts reached
  // through a comment may be inactive by now, hence the filter.
  const posts = [...new Set([...threads, ...commented])].filter(({ active }) => active);
  // The communities stand in front as a block, in reversed order; only the events and posts behind
  // them are sorted by date.
  return [...bubblesOf(world, me).toReversed(), ...[...eventsOf(call, me), ...posts].toSorted(byNewest)];
}

/** Anybody's feed, for the people who work on it. */
function testFeed(call: Call) {
  if (!isStaff(call)) refuse(403, 'Only staff can do this.');
  // The copy swaps only me, so memberships, nearness and the listing of posts are worked out for
  // that person. The staff check has to come before, while me is still the one who asks.
  const viewer = { ...call, me: need(call, 'peeps', 'peep').pk };
  // "bubble" gives communities only and "forumthread" posts only, in upper or lower case; any
  // other value, or none, gives both, posts first.
  const kind = call.query.text('model_type')?.toLowerCase();
  const [threads, bubbles] = [threadsFor(viewer), ownBubbles(viewer)];
  return [...(kind === 'bubble' ? [] : threads), ...(kind === 'forumthread' ? [] : bubbles)];
}

export const homeEndpoints = [
  get('/peeps/:me/home_feed', homeFeed),
  get('/peeps/friends_feed', friendsFeed),
  list('/peeps/:peep/feed_tst', testFeed),
  list('/peeps/:peep/timeline', call => timelineOf(call, need(call, 'peeps', 'peep').pk).toSorted(byNewest)),
  list('/peeps/:peep/recent_content', recentContent),
  list('/peeps/:me/own_content', ownContent),
];
