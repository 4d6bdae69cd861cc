/*
 * Saves, lists and joins gatherings, invites people to them and creates crews. A gathering is
 * normalized as a conversation, so its pk is also the key under which its conversation is stored.
 * Requests to join are records of their own, linked from that conversation. The two invitation
 * endpoints show the raw answer to the native side before normalizing it.
 */
import { PEEP_META_GATHERING_INVITES_LEFT } from '../../foundation/peepMeta';
import { snakeCasedObj } from '../../foundation/wording';
import { nativeModules } from '../../platform/nativeModules';
import type { RawBody } from '../../state/normalize';
import type { FeedItemKey, NormalizedResponse, Pk } from '../../state/records';
import { Schemas } from '../../state/schemas';
import { zephoraJsonPost } from '../client';
import {
  get,
  listOf,
  one,
  oneOfAnyKind,
  partial,
  post,
  toggle,
  zeroOrOne,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';

const toConvo = one(Schemas.CONVO);
const toConvos = listOf(Schemas.CONVO);
const toRequest = one(Schemas.GATHERING_REQUEST);

/** The app's native side keeps the count of invitations left. */
const keepingInvitesLeft =
  <R>(answer: (body: RawBody) => R) =>
  (body: RawBody): R => {
    // This comes first and gets the raw body, before a schema has reshaped it. If it throws, the
    // caller gets no answer either.
    nativeModules.session.savePeepMetaFromResponseDict(body);
    return answer(body);
  };

/**
 * One form serves both a new gathering and a change: the presence of pk decides which it is.
 */
export interface GatheringForm {
  pk?: Pk;
  formKey?: string;
  name?: string;
  description?: string;
  additionalInfoForMembers?: string;
  locationAddress?: string;
  locationGooglePlaceId?: string;
  locationLatitude?: number;
  locationLongitude?: number;
  locationName?: string;
  locationTimezone?: string;
  inviteRequired?: boolean;
  datetimeStart?: string;
  datetimeEnd?: string;
  bubbleIds?: Pk[];
}

export const saveGathering: Endpoint<GatheringForm, NormalizedResponse<Pk>> = async (
  requester,
  { pk, formKey, locationTimezone, bubbleIds, ...fields },
) => {
  // Most names only change their style, as locationName does to location_name. The time zone is
  // taken out first because the server's name drops the "location" part, and the bubbles because
  // they travel as JSON text: [3, 4] becomes "[3,4]". An empty list is still sent, as "[]", while
  // a missing one stays undefined.
  const body = {
    ...snakeCasedObj(fields),
    timezone: locationTimezone,
    bubble_ids: bubbleIds && JSON.stringify(bubbleIds),
  };
  // With pk 12 this patches /gatherings/12; without a pk it posts to /gatherings.
  return toConvo(
    await zephoraJsonPost(pk ? `/gatherings/${pk}` : '/gatherings', body, requester, {
      patch: !!pk,
      formKey,
    }),
  );
};

export const fetchRecommendedGatherings: EndpointOf<'fetchRecommendedGatheringsConf'> = get({
  path: () => '/gatherings',
  query: ({ limit, offset, excludeUnverified, bubbleId }) => ({
    limit,
    offset,
    exclude_unverified: zeroOrOne(excludeUnverified),
    bubble_id: bubbleId,
  }),
  answer: toConvos,
});

export const applyToGathering: Endpoint<{ gatheringPk: Pk }, NormalizedResponse<Pk>> = toggle({
  path: ({ gatheringPk }) => `/gatherings/${gatheringPk}/apply`,
  // The answer is the request alone, so the link from the gathering's conversation to it is added
  // here. The list holds just the new request.
  answer(body, { gatheringPk }) {
    const { entities, result } = toRequest(body);
    return {
      entities: { ...entities, ...partial('convos', gatheringPk, { gathering_requests: [result] }) },
      result,
    };
  },
});

export const respondToGatheringRequest: Endpoint<
  { gatheringRequestPk: Pk; status: 'ACCEPTED' | 'IGNORED' },
  NormalizedResponse<Pk>
> = toggle({
  path: ({ gatheringRequestPk }) => `/gathering_requests/${gatheringRequestPk}/respond`,
  body: ({ status }) => ({ status }),
  answer: toRequest,
});

/** @public */
export const invitePeepToGathering: EndpointOf<'invitePeepToGatheringConf'> = post({
  // The counter is asked for in the path because the body carries the person; the read below can
  // use its query for the same purpose.
  path: ({ gatheringPk }) =>
    `/gatherings/${gatheringPk}/invite?__peep_meta=${PEEP_META_GATHERING_INVITES_LEFT}`,
  body: ({ peepId }) => ({ peep_to_id: peepId }),
  answer: keepingInvitesLeft(toConvo),
});

export const fetchInvitableGatherings: EndpointOf<'fetchInvitableGatheringsConf'> = get({
  path: ({ peepId }) => `/peeps/${peepId}/invitable_gatherings`,
  query: () => ({ __peep_meta: PEEP_META_GATHERING_INVITES_LEFT }),
  answer: keepingInvitesLeft(toConvos),
});

export const createCrew: Endpoint<
  { bubbleId?: Pk; crewId?: Pk; peepIds?: Pk[] },
  NormalizedResponse<FeedItemKey>
> = post({
  path: () => '/gatherings/create_crew',
  // Null, 0 and an empty string are turned into undefined here, but an empty peepIds list is
  // truthy and is sent. The answer may be of more than one kind, so the result is a FeedItemKey
  // and not a bare pk.
  body: ({ bubbleId, crewId, peepIds }) => ({
    bubble_id: bubbleId || undefined,
    crew_id: crewId || undefined,
    peep_ids: peepIds || undefined,
  }),
  answer: oneOfAnyKind,
});
