/*
 * Serves communities, cities and dated events, which are all rows of one table told apart by
 * date_start and is_city. Requests come in through the endpoints at the end, where needBubble
 * fetches the row and checks the deed. Memberships are written through enrol, so somebody who
 * leaves or is removed keeps a row with another access level. Lists start from browse, which
 * leaves out what is still in review.
 */
import { JOINED_STATUS, type AccessLevel, type JoinedStatus } from '../../app/foundation/access';
import {
  allowedAccessLevelChanges,
  canAccessWithAccessLevel,
  GIVEN_LEVELS,
  isMod,
  toTier,
} from '../../app/state/accessLevels';
import { get, list, need, needNamed, patch, post, type Call } from '../http/endpoint';
import { photoChange } from '../http/photos';
import { found, refuse } from '../http/refusal';
import { matches, newestBy } from '../http/search';
import { md, notify, raisedIn, removedFrom } from '../notices/notify';
import { isCalled } from '../people/person';
import { friendsOf } from '../people/relations';
import { allow, type Deed } from '../rights';
import type { Row } from '../world/rows';
import { bubbleMembers, bubblesOf, enrol, isOpen, membershipIn } from './members';

const ANSWERS = Object.keys(JOINED_STATUS) as JoinedStatus[];

/**
 * Without a deed no particular right is asked for here; handlers that change or moderate name one.
 */
const needBubble = (call: Call, deed?: Deed<'bubbles'>) => need(call, 'bubbles', 'bubble', deed);

/** What somebody changes about their own membership: an answer to an event, joining, leaving, switches. */
function changeOwnStatus(call: Call) {
  const { world, me, body } = call;
  const bubble = needNamed(call, 'bubbles', 'bubble_id');
  const known = membershipIn(world, bubble.pk, me);
  // Events send joined_status, communities access_level; if both come, the answer wins. NO becomes
  // UNJOINED and the other answers become STANDARD.
  const answer = body.oneOf('joined_status', ANSWERS);
  const asked = body.oneOf('access_level', ['STANDARD', 'UNJOINED']);
  const wants: AccessLevel | undefined = answer ? (answer === 'NO' ? 'UNJOINED' : 'STANDARD') : asked;
  // Leaving needs no right, so people can get out of places where they could no longer contribute.
  if (wants === 'STANDARD') allow(call, 'bubbles', bubble, 'contribute');

  // Joining again must not cost a moderator their rank, nor leaving make up for a removal.
  const keepsRank =
    known?.access_level === 'REMOVED' ||
    (wants !== 'UNJOINED' && canAccessWithAccessLevel(known?.access_level));
  // Whoever made it runs it again when they come back.
  const wanted = wants === 'STANDARD' && bubble.creator === me ? 'OWNER' : wants;
  // A moderator who answers YES wants STANDARD but stays moderator. A creator who had left wants
  // STANDARD and gets OWNER. Somebody removed stays REMOVED whatever they ask for. If just a
  // switch comes, the known level stays.
  const level = keepsRank ? known?.access_level : (wanted ?? known?.access_level);
  const guidelines = body.time('accepted_guidelines_on');
  // Fields that did not come are left out of the object rather than set to undefined, so enrol
  // leaves them alone. Somebody without a membership who just flips a switch gets an UNJOINED row
  // to hold it.
  enrol(world, bubble.pk, me, level ?? 'UNJOINED', {
    ...(bubble.date_start && wants && { joined_status: answer ?? (wants === 'UNJOINED' ? 'NO' : 'YES') }),
    ...(body.has('notifications_enabled') && { notifications_enabled: body.flag('notifications_enabled') }),
    ...(guidelines && { accepted_guidelines_on: guidelines }),
  });
  return bubble;
}

/** Of a community that exists already, what does not come stays as it is. */
function readSettings(call: Call, known?: Row<'bubbles'>) {
  const { body } = call;
  // The known name stands in only if none was sent; one that was sent goes through needLine even
  // when a known one exists. A new community has nothing to fall back on, so its name is required.
  return {
    display_name: (!body.has('display_name') && known?.display_name) || body.needLine('display_name', 40),
    info: body.text('info', 2000) ?? known?.info ?? '',
    community_guidelines: body.text('community_guidelines', 2000) ?? known?.community_guidelines ?? '',
    tags_text: body.text('tags_text', 100) ?? known?.tags_text ?? '',
    ...photoChange(call, 'photo', 'photo_url'),
    ...photoChange(call, 'icon', 'icon_url'),
  };
}

/** Nobody reviews communities here, so that takes no longer than a look at the next screen. */
const REVIEW_TAKES_MS = 20_000;

/**
 * The row is stored at once with a review end 20 seconds ahead, and isOpen compares that time on
 * every look. So the community opens by the clock, and the timer below does no more than send the
 * notice.
 */
function createBubble(call: Call) {
  const { world, me } = call;
  const bubble = world.insert('bubbles', {
    creator: me,
    review_ends_on: new Date(world.now() + REVIEW_TAKES_MS).toISOString(),
    ...readSettings(call),
  });
  // The maker wrote the guidelines, so they count as accepted from the start.
  enrol(world, bubble.pk, me, 'OWNER', { accepted_guidelines_on: world.nowIso() });
  const tellMaker = () =>
    notify(world, me, {
      text: md`**${bubble.display_name}** was reviewed and is live now. Invite somebody!`,
      url: `zephora://bubbles/${bubble.pk}`,
    });
  // With unref the pending timer doesn't keep the process alive. If the server stops within the 20
  // seconds, the notice is not sent, but the community still opens.
  setTimeout(tellMaker, REVIEW_TAKES_MS).unref();
  return bubble;
}

function changeBubble(call: Call) {
  const bubble = needBubble(call, 'change');
  return call.world.update('bubbles', bubble.pk, readSettings(call, bubble));
}

/**
 * Sets somebody else's level in a fixed order: find both people, answer a repeated request, check
 * the ranks, tell of a removal, write the level, tell of a rise.
 */
function changeLevel(call: Call) {
  const { world, me, body } = call;
  const bubble = needBubble(call);
  const level = body.oneOf('access_level', GIVEN_LEVELS) ?? refuse(400, 'Please choose a role.');
  // Also somebody who keeps apart from the moderator.
  const peep = found(world.get('peeps', body.needPk('peep_id').toCompare)).pk;
  // Somebody without a membership first gets an UNJOINED row, so that the rank check below has a
  // level to compare and the removal a row to stand in. For other levels a stranger is refused.
  const theirs =
    membershipIn(world, bubble.pk, peep) ??
    // Also somebody who only posts here can be sent away.
    (level === 'REMOVED'
      ? enrol(world, bubble.pk, peep, 'UNJOINED')
      : refuse(400, 'This person is no member.'));
  // The answer that told so got lost.
  if (theirs.access_level === level) return theirs;
  const own = membershipIn(world, bubble.pk, me)?.access_level;
  // The choice depends on both levels, the moderator's own and the other person's present one, so
  // holding a rank is not enough to change an equal or higher one unless that table allows it.
  if (!allowedAccessLevelChanges(own, theirs.access_level).includes(level))
    refuse(403, 'You can’t change this person’s role.');
  if (level === 'REMOVED')
    notify(world, theirs.peep, {
      text: removedFrom(bubble.display_name, body.text('reason_text', 100)),
      // With it the app hears that they are no member any more.
      about: { schema: 'peepBubbles', id: theirs.pk },
    });
  // Who was removed is no longer going.
  const changed = enrol(
    world,
    bubble.pk,
    theirs.peep,
    level,
    level === 'REMOVED' ? { joined_status: null } : {},
  );
  // Only a step up is told here. A lower rank that is no removal passes without a notice.
  if (toTier(level) > toTier(theirs.access_level))
    notify(world, theirs.peep, {
      text: raisedIn(bubble.display_name, level),
      about: { schema: 'peepBubbles', id: theirs.pk },
      url: `zephora://bubbles/${bubble.pk}`,
    });
  return changed;
}

/** Communities, or cities, or dated events: whatever the query's field tests ask for. */
function browse(call: Call): Row<'bubbles'>[] {
  const { world, query } = call;
  // Three cases: undefined leaves dates out of the test, true keeps rows without a start, false
  // keeps rows with one.
  const undated = query.optionalFlag('date_start__isnull');
  // Not a mirror of the flag above: if it doesn't come, cities are left out, so they show up only
  // when asked for with true.
  const cities = query.optionalFlag('is_zadav');
  return world
    .where('bubbles')
    .filter(
      bubble =>
        isOpen(call, bubble) &&
        (undated === undefined || !bubble.date_start === undated) &&
        (cities === undefined ? !bubble.is_city : !!bubble.is_city === cities) &&
        matches(
          query.text('q') ?? query.text('display_name__contains'),
          bubble.display_name,
          bubble.tags_text,
        ),
    );
}

/**
 * Turns newest first around, so the event that starts soonest leads.
 */
const byStart = (a: Row<'bubbles'>, b: Row<'bubbles'>) => -newestBy('date_start')(a, b);
/**
 * ISO times in UTC sort as text in the order of time. Without an end the empty string is compared,
 * which comes before any time, so such an event counts as over.
 */
const isOver = (call: Call, bubble: Row<'bubbles'>) => (bubble.date_end ?? '') < call.world.nowIso();

/**
 * Splits the dated events in two by their end, so one that is under way still belongs to the
 * future list. Past ones begin with the latest start, future ones with the nearest.
 */
export const festivals = (call: Call, tense: 'future' | 'past'): Row<'bubbles'>[] => {
  const dated = browse(call).filter(
    bubble => bubble.date_start && isOver(call, bubble) === (tense === 'past'),
  );
  return tense === 'past' ? dated.toSorted(newestBy('date_start')) : dated.toSorted(byStart);
};

/**
 * Largest first, by members who still have access. Dated events are in here too unless the query
 * asks for rows without a start.
 */
export const communities = (call: Call) =>
  browse(call).toSorted(
    (a, b) => bubbleMembers(call.world, b.pk).length - bubbleMembers(call.world, a.pk).length,
  );

export const bubbleEndpoints = [
  list('/bubbles', communities),
  list('/bubbles/future', call => festivals(call, 'future')),
  list('/bubbles/past', call => festivals(call, 'past')),
  get('/bubbles/:bubble', needBubble),
  post('/bubbles', createBubble),
  patch('/bubbles/:bubble', changeBubble),
  post('/peeps/:me/bubbles', changeOwnStatus),
  list('/bubbles/:bubble/mods', call =>
    bubbleMembers(call.world, needBubble(call).pk).filter(({ access_level }) => isMod(access_level)),
  ),
  list('/bubbles/:bubble/peep_bubbles', call => {
    // This list also shows who was removed, so it asks for the right to moderate, unlike the lists
    // of moderators and friends.
    const bubble = needBubble(call, 'moderate');
    // Those who were removed stand last, and can be taken back.
    const removed = call.world.where('peepBubbles', { bubble: bubble.pk, access_level: 'REMOVED' });
    // The search runs after joining both lists, so removed people are found by name too and still
    // stand last.
    const all = [...bubbleMembers(call.world, bubble.pk), ...removed];
    return all.filter(({ peep }) => isCalled(call.world.get('peeps', peep), call.query.text('search')));
  }),
  list('/bubbles/:bubble/friends', call => {
    // Fetched once before the filter, which then needs just a lookup per member.
    const friends = friendsOf(call.world, call.me);
    return bubbleMembers(call.world, needBubble(call).pk)
      .filter(({ peep }) => friends.has(peep))
      .flatMap(({ peep }) => call.world.get('peeps', peep) ?? [])
      .filter(friend => isCalled(friend, call.query.text('q')));
  }),
  post('/bubbles/:bubble/update_peep_access_level', changeLevel),
  get('/peep_bubbles/:membership', call => need(call, 'peepBubbles', 'membership')),
  list('/peeps/:peep/peep_bubbles', call =>
    bubblesOf(call.world, need(call, 'peeps', 'peep').pk).toReversed(),
  ),
];
