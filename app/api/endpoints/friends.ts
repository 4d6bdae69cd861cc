/*
 * Carries what passes between two people: friend requests, blocks, reports, crushes and matches,
 * along with the list of potentials. The helpers pass the signed-in user's key to path as its
 * second argument, which is why several paths ignore the parameters. Blocking, changing a block
 * and crushing also write to the other person's record, so the stored person follows the action
 * without another read.
 */
import { KM_TO_MILES_FACTOR } from '../../foundation/distances';
import type { NormalizedResponse, Pk } from '../../state/records';
import type { ContentReport, PotentialsQuery } from '../../state/requestConfs';
import { Schemas } from '../../state/schemas';
import {
  asking,
  get,
  listOf,
  mixed,
  one,
  partial,
  patch,
  post,
  raw,
  toggle,
  withFields,
  zeroOrOne,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';

type ByPeep = { peepId: Pk };

const toFriendRequest = one(Schemas.FRIEND_REQUEST);

/** They may have accepted before the answer is here, which still calls them asked. */
export const requestFriend: EndpointOf<'requestFriendConf'> = asking(
  post({
    path: () => '/friend_requests',
    body: ({ peepId }) => ({ peep_to: peepId }),
    answer: toFriendRequest,
  }),
  () => true,
);

export const respondToFriendRequest: Endpoint<
  { friendRequestPk: Pk; status: 'ACCEPTED' | 'IGNORED' },
  NormalizedResponse<Pk>
> = patch({
  // The counter is asked for in the path, since the body carries the new status.
  path: ({ friendRequestPk }) => `/friend_requests/${friendRequestPk}?__peep_meta=num_friend_request_pending`,
  body: ({ status }) => ({ status }),
  answer: toFriendRequest,
});

export const unfriend: Endpoint<{ peepId: Pk }, NormalizedResponse> = toggle({
  path: ({ peepId }) => `/peeps/${peepId}/unfriend`,
  answer: mixed(Schemas.FEED_ITEMS),
});

export const fetchMutualFriends: Endpoint<ByPeep, { response: NormalizedResponse; nextPage: unknown }> = get({
  path: ({ peepId }, me) => `/peeps/${me}/mutual_friends/${peepId}`,
  query: () => ({ limit: 20 }),
  // The address of the next page stands outside the entities, so it is taken from the body and
  // handed on beside the normalized answer.
  answer: body => ({ response: mixed(Schemas.MUTUAL_FRIENDS)(body), nextPage: body.next }),
});

/** Somebody blocked is gone, and so is the chat with them, until the block is lifted. */
export const blockPeep: EndpointOf<'blockPeepConf'> = toggle({
  path: ({ peepId }) => `/peeps/${peepId}/block`,
  // Built from the parameters, without the server's answer. Blocking person 7 with match 12 marks
  // person 7 inactive and conversation 12 not active; without a matchId the spread adds nothing
  // and no conversation is touched.
  answer: (_, { peepId, matchId }) => ({
    entities: {
      ...partial('peeps', peepId, { _inactive: true }),
      ...(matchId && partial('convos', matchId, { active: false })),
    },
    result: peepId,
  }),
});

export const updatePeepBlock: Endpoint<{ peepBlockId: Pk; active: boolean }, NormalizedResponse<Pk>> = patch({
  path: ({ peepBlockId }) => `/peep_blocks/${peepBlockId}`,
  body: ({ active }) => ({ active: zeroOrOne(active) }),
  // The request names the block, not the person, so the person is found through peep_to of the
  // returned block. Lifting it sends active false, which sets _inactive to false and brings the
  // person back. Without a peep_to the answer is returned as it came.
  answer(body, { active }) {
    const response = one(Schemas.PEEP_BLOCK)(body);
    const peep = response.entities.peepBlocks?.[response.result].peep_to;
    return peep ? withFields(response, 'peeps', peep, { _inactive: active }) : response;
  },
});

export const limboPeep: EndpointOf<'limboPeepConf'> = post({
  path: ({ peepId }) => `/peeps/${peepId}/limbo`,
  answer: raw,
});

export const flagContent: Endpoint<ContentReport, unknown> = post({
  path: (_, me) => `/peeps/${me}/flag`,
  // entityIdType is itself the name of the field that carries the pk, so one request can report
  // different kinds of things.
  body: ({ flagType, reasonText, entityIdType, entityId }) => ({
    flag_type: flagType,
    reason_text: reasonText,
    [entityIdType]: entityId,
  }),
  answer: raw,
});

export const fetchPotentials: Endpoint<
  Omit<PotentialsQuery, 'initialPeepId'>,
  NormalizedResponse<Pk[]>
> = get({
  path: (_, me) => `/peeps/${me}/potentials`,
  // A filter that is not set becomes undefined: null bubbles and huddles, local when false, and a
  // distance of 0. An age range of [25, 35] becomes age_min 25 and age_max 35. The distance is
  // turned from miles into whole kilometres, cut and not rounded, so 16.9 is sent as 16.
  query: ({ gender, bubbleId, huddleId, local, ageRange, milesAway }) => ({
    gender,
    __peep_meta: 'num_supercrushes_left',
    bubble_id: bubbleId ?? undefined,
    huddle_id: huddleId ?? undefined,
    local: local ? 1 : undefined,
    age_min: ageRange?.[0],
    age_max: ageRange?.[1],
    km_away: milesAway ? Math.trunc(milesAway / KM_TO_MILES_FACTOR) : undefined,
  }),
  answer: listOf(Schemas.PEEP),
});

/** The conversations of new matches, or only the counters when the Hey was not returned. */
export const crushPeep: EndpointOf<'crushPeepConf'> = post({
  path: (_, me) => `/peeps/${me}/crush/?__peep_meta=num_supercrushes_left`,
  body: crush => ({
    bubble_id: crush.bubbleId ?? undefined,
    huddle_id: crush.huddleId ?? undefined,
    referrer: crush.referrer,
    peep_to_id: crush.peepId,
    is_positive: crush.isPositive,
    is_super: crush.isSuper,
    super_text: crush.superText,
  }),
  // With results, the body is a list of conversations. Without them the counters in __peep_meta
  // take their place, or an empty object if those are missing too. Either way the person who was
  // crushed gets the two fields below.
  answer(body, { peepId, isSuper }) {
    const counters = (body.__peep_meta ?? {}) as Partial<NormalizedResponse<Pk[]>>;
    const response = body.results ? listOf(Schemas.CONVO)(body) : counters;
    return withFields(response, 'peeps', peepId, {
      // A Super Hey of theirs waits no longer.
      pending_supercrush: null,
      // Another one would be refused, once it is written.
      is_supercrushable: isSuper ? false : undefined,
    });
  },
});

export const fetchPcrushes: Endpoint<
  { limit: number; offset: number; bubbleId?: Pk },
  NormalizedResponse<Pk[]> & { count: number }
> = get({
  path: (_, me) => `/peeps/${me}/pcrushes_received`,
  query: ({ limit, offset, bubbleId }) => ({ limit, offset, bubble_id: bubbleId }),
  // The count stands outside the list in the body, so it is added to the normalized page.
  answer: body => ({ ...listOf(Schemas.PEEP)(body), count: Number(body.count) }),
});

export const unmatch: Endpoint<{ matchPk: Pk }, NormalizedResponse<Pk>> = toggle({
  path: (_, me) => `/peeps/${me}/unmatch`,
  // The path is the same for every match of this user, so the match has to be named separately to
  // tell two requests apart.
  per: ({ matchPk }) => matchPk,
  body: ({ matchPk }) => ({ match_id: matchPk }),
  answer: one(Schemas.CONVO),
});

export const fetchOkoMatch: EndpointOf<'fetchOkoMatchConf'> = get({
  path: (_, me) => `/peeps/${me}/oko_match`,
  answer: one(Schemas.CONVO),
});
