/*
 * Handles what people do with forum threads: posting, changing, deleting, upvoting, following and
 * listing them. Handlers first resolve the thread or its place together with the right that the
 * deed needs, and then write to the world, so a refusal there leaves nothing half done. Event
 * suggestions are stored as threads too, but have their own way in through suggestEvent and out
 * through suggestions. The lists pick rows, filter them by segment and search, and order them by
 * time with one wanted thread in front.
 */
import { withoutFullStop } from '../../app/foundation/handles';
import { LIKE_STATUS } from '../../app/foundation/likes';
import { BUBBLE_SUGGESTION_CHAR_LIMIT, FORUMTHREAD_CHAR_LIMIT } from '../../app/foundation/limits';
import { DAY_MS, ONE_HOUR_MS } from '../../app/foundation/timing';
import { isMod } from '../../app/state/accessLevels';
import type { Pk } from '../../app/state/records';
import { bubbleMembers, membershipIn } from '../bubbles/members';
import { doorsOf } from '../feeds/doors';
import { interleave } from '../feeds/section';
import { get, list, named, need, page, patch, post, remove, type Call } from '../http/endpoint';
import { found, refuse } from '../http/refusal';
import { matches, newestBy } from '../http/search';
import { slowDown } from '../http/slowDown';
import { md, notify } from '../notices/notify';
import { isNearby } from '../people/heys';
import { byHandle, nameOf } from '../people/person';
import { areFriends } from '../people/relations';
import { allow, maySee, seen, type Deed } from '../rights';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { albumSection, fileInAlbum } from './albums';
import { listed } from './timeline';

/**
 * Handed to slowDown for accounts younger than NEW_ACCOUNT_MS: ten posts within an hour.
 */
const FLOOD = { most: 10, spanMs: ONE_HOUR_MS };
const POSTS_BETWEEN = 3;
const NEW_ACCOUNT_MS = 30 * DAY_MS;

export const needThread = (call: Call, deed?: Deed<'forumThreads'>) =>
  need(call, 'forumThreads', 'thread', deed);

/** People whose handles a text names, as far as its author may see them. */
export function mentioned(view: View, text: string | null | undefined): Pk[] {
  const handles = [...(text?.matchAll(/@([\w.]{2,30})/g) ?? [])].map(([, handle]) => handle);
  // The handle is tried as it was captured and then without its full stop. The other way round,
  // somebody called `theo.` could not be named as long as there is a `theo`.
  const bearers = handles.map(
    handle => byHandle(view.world, handle) ?? byHandle(view.world, withoutFullStop(handle)),
  );
  // Handles that nobody bears are undefined here and drop out, as does whoever the author may not
  // see.
  return [...new Set(bearers)].flatMap(peep => (peep && maySee(view, peep) ? [peep.pk] : []));
}

function suggestEvent({ world, me, body }: Call) {
  // The name is required and must fit the limit. The thread gets an empty message, which is why
  // postThread branches off to here before it demands a text or a photo.
  const name = found(body.record('bubble_suggestion')).needLine('name', BUBBLE_SUGGESTION_CHAR_LIMIT);
  return world.insert('forumThreads', { peep: me, message: '', bubble_suggestion: { name } });
}

function postThread(call: Call) {
  const { world, me, body } = call;
  if (body.has('bubble_suggestion')) return suggestEvent(call);
  const message = body.text('message', FORUMTHREAD_CHAR_LIMIT) ?? '';
  const [image, movie] = [body.file('image'), body.file('movie')];
  if (!message && !image) refuse(400, 'A post needs a text or a photo.');

  const bubble = named(call, 'bubbles', 'bubble_id', 'contribute');
  const plan = named(call, 'plans', 'plan_id', 'post');
  const joinedMs = Date.parse(world.get('peeps', me)?.created_on ?? '');
  // Runs ahead of the insert, so the post at hand isn't among the earlier ones that are handed
  // over.
  if (world.now() - joinedMs < NEW_ACCOUNT_MS)
    slowDown(world, world.where('forumThreads', { peep: me }), FLOOD);

  const thread = world.insert('forumThreads', {
    peep: me,
    bubble: bubble?.pk ?? null,
    plan: plan?.pk ?? null,
    message,
    is_marketplace: body.flag('is_marketplace'),
    movie_url: movie?.url ?? null,
    image_url: image?.url ?? null,
    image_full_url: image?.url ?? null,
    image_thumb_url: image?.url ?? null,
    aspect_ratio: image?.aspectRatio ?? null,
    show_on_timeline: body.flag('show_on_timeline'),
    album_only: body.flag('album_only'),
    peep_tags: mentioned(call, message),
  });
  // Three things must hold: the post is in a community, its author moderates there, and the author
  // asked for it. The flag from somebody else is passed over without an error.
  const toAll =
    bubble && isMod(membershipIn(world, bubble.pk, me)?.access_level) && body.flag('notify_on_create');
  const members = toAll ? bubbleMembers(world, bubble.pk).filter(one => one.notifications_enabled) : [];
  const tags = thread.peep_tags ?? [];
  // An empty plan name falls through to the default as well, hence `||` inside the `??`.
  const place = bubble?.display_name ?? (plan?.name || 'Zephora Local');
  // The set gives one notice to somebody who is both a member and named. With members 1 and 2 and
  // tags 2 and 3, person 1 reads "posted" while 2 and 3 read "mentioned you". Tags aren't filtered
  // by the members' mute setting.
  for (const peep of new Set([...members.map(one => one.peep), ...tags]))
    notify(world, peep, {
      text: md`**${nameOf(world, me)}** ${tags.includes(peep) ? 'mentioned you' : 'posted'} in **${place}**`,
      from: me,
      about: { schema: 'forumThreads', id: thread.pk },
    });
  return body.flag('in_album') ? fileInAlbum(world, thread) : thread;
}

function changeThread(call: Call) {
  const { world, body } = call;
  // The presence of a field decides, not its value: taking a picture out of an album asks for
  // 'arrange' just as putting it in does. Other changes ask for 'remove', the right that deletion
  // needs.
  const isOwnMatter = body.has('in_album') || body.has('show_on_timeline');
  const thread = needThread(call, isOwnMatter ? 'arrange' : 'remove');
  if (body.flag('is_marketplace') || body.flag('in_album')) allow(call, 'forumThreads', thread, 'answer');
  // Upvotes say something else than vouches, so they don't move along.
  if (body.flag('is_marketplace') && !thread.is_marketplace)
    for (const { pk } of world.where('threadLikes', { forum_thread: thread.pk }))
      world.update('threadLikes', pk, { active: false });
  // Fields that weren't sent spread as false, which adds nothing, so they keep their value. A body
  // with `show_on_timeline: false` alone writes that false and leaves is_marketplace as it was.
  const changed = world.update('forumThreads', thread.pk, {
    ...(body.has('show_on_timeline') && { show_on_timeline: body.flag('show_on_timeline') }),
    ...(body.has('is_marketplace') && { is_marketplace: body.flag('is_marketplace') }),
  });
  if (!body.has('in_album')) return changed;
  return body.flag('in_album')
    ? fileInAlbum(world, changed)
    : world.update('forumThreads', thread.pk, { album: null });
}

function deleteThread(call: Call) {
  const thread = needThread(call, 'remove');
  // The row stays in the world and is only marked as inactive, so whatever refers to its key still
  // finds a row.
  call.world.update('forumThreads', thread.pk, { active: false });
}

/**
 * Safe to repeat: UP with a like in place and a withdrawal without one change nothing. The thread
 * comes back in both cases, so the caller sees the present totals.
 */
function likeThread(call: Call) {
  const { world, me } = call;
  const thread = needThread(call, 'answer');
  const known = world.find('threadLikes', { forum_thread: thread.pk, peep: me });
  const likes = call.body.oneOf('status', Object.keys(LIKE_STATUS)) === LIKE_STATUS.UP;
  // The rules for vouching apply to giving, not to taking back, so a like can be withdrawn even
  // when the friendship has ended.
  if (likes && thread.is_marketplace) {
    if (thread.peep === me) refuse(403, 'You can’t vouch for yourself.');
    if (!areFriends(world, me, thread.peep)) refuse(403, 'You can only vouch for your friends.');
  }
  if (known && !likes) world.update('threadLikes', known.pk, { active: false });
  if (!known && likes) {
    world.insert('threadLikes', { forum_thread: thread.pk, peep: me });
    // This is the author's row, not the voter's. Without a row the author is told, since only an
    // explicit false mutes.
    const following = world.find('followings', { forum_thread: thread.pk, peep: thread.peep });
    if (following?.notifications_enabled === false) return thread;
    // The text is also the key by which an earlier notice is found below. A vouch after an upvote
    // reads differently and is told anew, and so would be a repeated upvote if the wording or the
    // voter's name changed.
    const text = md`**${nameOf(world, me)}** ${thread.is_marketplace ? 'vouched for' : 'upvoted'} your post`;
    // Whoever takes it back may give it again.
    const isTold = world
      .where('notifications', { peep: thread.peep, from: me, text_md: text })
      .some(({ content_link_object: about }) => about?.id === thread.pk);
    if (isTold) return thread;
    notify(world, thread.peep, {
      text,
      from: me,
      about: { schema: 'forumThreads', id: thread.pk } as const,
      unless: 'notifications_for_likes',
    });
  }
  return thread;
}

function follow(call: Call) {
  const { world, me } = call;
  const thread = needThread(call);
  const notifications_enabled = call.body.flag('notifications_enabled');
  // Updating the known row keeps one per person and thread, which the lookups with `find` rely on.
  const known = world.find('followings', { forum_thread: thread.pk, peep: me });
  if (known) world.update('followings', known.pk, { notifications_enabled });
  else world.insert('followings', { forum_thread: thread.pk, peep: me, notifications_enabled });
  return thread;
}

type Order = 'last_comment_on' | 'created_on';

function ordered(threads: readonly Row<'forumThreads'>[], field: Order, firstPk?: Pk) {
  // A thread without comments counts by its creation, so that a new post isn't sorted behind old
  // ones that were answered.
  const timeOf = (thread: Row<'forumThreads'>) => ({
    time: (field === 'last_comment_on' && thread.last_comment_on) || thread.created_on,
  });
  return threads.toSorted(
    (a, b) => Number(b.pk === firstPk) - Number(a.pk === firstPk) || newestBy('time')(timeOf(a), timeOf(b)),
  );
}

/**
 * A missing is_marketplace counts as false, so a thread is in exactly one of the two segments, and
 * a request without the flag gets the ordinary posts.
 */
const inSegment = ({ query }: Call, thread: Row<'forumThreads'>) =>
  !!thread.is_marketplace === query.flag('is_marketplace') && matches(query.text('q'), thread.message);

function localThreads(call: Call) {
  const { world, me, query } = call;
  // Local posts have neither a community nor a plan. One's own are kept whether or not isNearby
  // holds for oneself.
  const near = world
    .where('forumThreads', { bubble: null })
    .filter(thread => !thread.plan && (thread.peep === me || isNearby(call, thread.peep)));
  return ordered(
    listed(call, near).filter(thread => inSegment(call, thread)),
    query.text('ordering') === 'new' ? 'created_on' : 'last_comment_on',
    query.pk('initial_forum_thread_id')?.toCompare,
  );
}

function suggestions({ world, query }: Call) {
  const search = query.text('bubble_suggestion__name__icontains');
  return world
    .where('forumThreads')
    .filter(thread => thread.bubble_suggestion && matches(search, thread.bubble_suggestion.name))
    .toSorted(
      (a, b) =>
        world.where('threadLikes', { forum_thread: b.pk }).length -
        world.where('threadLikes', { forum_thread: a.pk }).length,
    );
}

function forum(call: Call) {
  const { world, query } = call;
  if (query.flag('only_bubble_suggestions')) return page(call, suggestions(call));
  const [bubble, plan] = [query.pk('bubble_id')?.toCompare, query.pk('plan_id')?.toCompare];
  // A plan takes precedence over a community when both are sent. With neither, the posts without a
  // community are listed.
  const threads = listed(call, world.where('forumThreads', plan ? { plan } : { bubble: bubble ?? null }));
  const rows = ordered(
    threads.filter(thread => inSegment(call, thread)),
    query.text('ordering')?.includes('created_on') ? 'created_on' : 'last_comment_on',
    query.pk('initial_forumthread_id')?.toCompare,
  );
  const place = seen(call, 'bubbles', bubble);
  // A search, the marketplace and a request without a community that can be seen get the bare
  // posts. Albums and doors are added just to the plain view of a community.
  if (!place || query.text('q') || query.flag('is_marketplace')) return page(call, rows);
  return page(call, [...albumSection(call, place), ...interleave(rows, doorsOf(call, place), POSTS_BETWEEN)]);
}

export const threadEndpoints = [
  get('/forum_threads', forum),
  list('/peeps/:me/local_forum_threads', localThreads),
  post('/forum_threads', postThread),
  get('/forum_threads/:thread', needThread),
  patch('/forum_threads/:thread', changeThread),
  remove('/forum_threads/:thread', deleteThread),
  list('/forum_threads/:thread/likes', call =>
    call.world.where('threadLikes', { forum_thread: needThread(call).pk }).toReversed(),
  ),
  post('/forum_threads/:thread/likes', likeThread),
  post('/forum_threads/:thread/peep_forum_threads', follow),
];
