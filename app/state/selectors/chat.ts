/*
 * Works out from the record tables which chats, faces and notifications to list and what a
 * gathering's join button offers. Lists come out as keys of kind and id, not as records, so a
 * change inside a chat need not change the list that holds it. The selectors differ in how they
 * cache: by the inputs, by deep equality, or by keeping a list whose content is the same.
 * Membership is judged by `isCurrent` throughout, which the list filters share.
 */
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { compareTexts } from '../../foundation/wording';
import { isShallowEqual } from '../equality';
import type { Convo, ConvoModelType, FeedItemKey, GatheringRequest, Pk } from '../records';
import type { RootState } from '../rootReducer';
import { createDeepEqualSelector, createListSelector, createMultiCacheSelector, orEmpty } from './creators';

export type ByConvo = { convoPk?: Pk | null };

export const selectConvo = (state: RootState, { convoPk }: ByConvo) => state.entities.convos.get(convoPk);

/** A chat without what each of its messages changes. */
const withoutMessages = (convo: Convo) => ({
  ...convo,
  messages: null,
  updated_on: null,
  num_privatemessages: !!convo.num_privatemessages,
});

/** Whether nothing but the messages of a chat has changed, which its bars and headers don't show. */
export const isSameTalk = (a?: Convo | null, b?: Convo | null) =>
  a === b || (!!a && !!b && isShallowEqual(withoutMessages(a), withoutMessages(b)));

/**
 * The arguments are swapped to put the latest first. Times are compared as text, which agrees with
 * their order as long as they share one format and time zone. `toSorted` leaves the given array as
 * it was.
 */
const newestFirst = <T extends { updated_on?: string }>(records: readonly T[]) =>
  records.toSorted((a, b) => compareTexts(b.updated_on ?? '', a.updated_on ?? ''));

const toConvoKey = ({ pk }: { pk: Pk }): FeedItemKey => ({ id: pk, schema: 'convos' });

interface ConvoFilter {
  /** Comma-separated, such as "Huddle,Gathering". */
  modelTypeStr?: string;
  /**
   * Undefined lets all chats through, while false asks for those that aren't with a friend. A chat
   * without `is_friend` counts as false.
   */
  isFriend?: boolean;
  /**
   * Three-way like `isFriend`: true, false, or undefined for no condition.
   */
  hasPlanPrimary?: boolean;
}

/** Whether the user is in it, and it goes on. */
export const isCurrent = ({ is_member, active }: Convo) => !!is_member && active !== false;

/** Whether the user is known to be out of it. */
export const isOver = (convo: Convo | undefined) => convo?.is_member === false || convo?.active === false;

/**
 * Each call makes a selector with a cache of its own, so two lists with different filters don't
 * push out each other's result. The filter's fields are separate inputs, so a new filter object
 * with the same values causes no new computation.
 */
export const makeSelectConvoList = () =>
  createListSelector(
    [
      (state: RootState) => state.entities.convos,
      (_: RootState, filter: ConvoFilter) => filter.modelTypeStr,
      (_: RootState, filter: ConvoFilter) => filter.isFriend,
      (_: RootState, filter: ConvoFilter) => filter.hasPlanPrimary,
    ],
    (convos, modelTypeStr, isFriend, hasPlanPrimary): FeedItemKey[] => {
      // The names are split at commas without trimming, so "Huddle, Gathering" with a space would
      // find no gatherings.
      const modelTypes = modelTypeStr?.split(',') as ConvoModelType[] | undefined;
      return newestFirst(
        convos
          .all()
          .filter(
            convo =>
              isCurrent(convo) &&
              (isFriend === undefined || !!convo.is_friend === isFriend) &&
              (hasPlanPrimary === undefined || !!convo.plan_primary === hasPlanPrimary) &&
              (!modelTypes || (!!convo._model_type && modelTypes.includes(convo._model_type))),
          ),
      ).map(toConvoKey);
    },
  );

const PREVIEWED_MATCHES = 3;

const isMemberMatch = (convo: Convo) => convo._model_type === 'Match' && isCurrent(convo);

/**
 * Cut after sorting: of five matches with messages, the three latest by `updated_on` stay. A match
 * without a count of messages is taken to have none.
 */
export const selectActiveMatchPreviewItems = createListSelector(
  [(state: RootState) => state.entities.convos],
  convos =>
    newestFirst(convos.all().filter(convo => isMemberMatch(convo) && (convo.num_privatemessages ?? 0) > 0))
      .slice(0, PREVIEWED_MATCHES)
      .map(toConvoKey),
);

/**
 * Takes the last match in the table's own order and doesn't look at `updated_on`, so it depends on
 * how `all()` orders the records.
 */
export const selectLatestCreatedMatchId = createMultiCacheSelector(
  [(state: RootState) => state.entities.convos],
  convos => convos.all().findLast(isMemberMatch)?.pk,
);

/**
 * Has three outcomes: undefined while the chat isn't in the store, otherwise true or false.
 * Callers can thus tell "not known yet" from "not a member".
 */
export function selectConvoIsMember(state: RootState, props: ByConvo) {
  const convo = selectConvo(state, props);
  return convo && isCurrent(convo);
}

/**
 * Goes through all memberships, so the result is cached until the table or the signed-in user
 * changes. Inactive memberships are included.
 */
export const selectMyPeepConvos = createMultiCacheSelector(
  [(state: RootState) => state.entities.peepConvos, (state: RootState) => state.user.vxPk],
  (peepConvos, vxPk) => (vxPk ? orEmpty(peepConvos.all().filter(({ peep }) => peep === vxPk)) : EMPTY_ARRAY),
);

/**
 * The function it makes has no cache itself; the shared `selectMyPeepConvos` does the costly part,
 * and only a short search is left.
 */
export const makeSelectMyPeepConvo =
  () =>
  (state: RootState, { convoId }: { convoId?: Pk | null }) =>
    selectMyPeepConvos(state).find(({ convo }) => convo === convoId);

export interface MemberPreview {
  /**
   * The pk of the membership in `peepConvos`, not of the person.
   */
  pcId: Pk;
  url: string;
  isFriend: boolean;
}

/**
 * The last input maps to a new array at each call, so a comparison by reference would compute anew
 * every time. Deep equality compares the addresses themselves, and changes elsewhere in the peeps
 * or memberships leave the result alone.
 */
export const selectHuddlePreviewMembers = createDeepEqualSelector(
  [
    (_: RootState, props: { peepConvoIds?: Pk[]; count?: number }) => props.peepConvoIds,
    (_: RootState, { count = 3 }: { peepConvoIds?: Pk[]; count?: number }) => count,
    (state: RootState, { peepConvoIds }: { peepConvoIds?: Pk[]; count?: number }) =>
      peepConvoIds?.map(pk => {
        const membership = state.entities.peepConvos.get(pk);
        // Somebody inactive or unknown yields undefined here and isn't filtered out, which keeps
        // the addresses in step with the ids.
        const photo = membership?.active ? state.entities.peeps.get(membership.peep)?.photos?.[0] : undefined;
        return photo?.image_thumb_url || photo?.image_url;
      }),
  ],
  (peepConvoIds, count, urls): readonly MemberPreview[] =>
    orEmpty(
      (peepConvoIds ?? [])
        .flatMap((pcId, index) => {
          // Relies on `urls` having one entry per id, in the same order.
          const url = urls?.[index];
          // Members without a picture drop out before the cut to `count`. With faces only for the
          // first and fourth of four ids, a count of 2 still gives two.
          return url ? [{ pcId, url, isFriend: false }] : [];
        })
        .slice(0, count),
    ),
);

export interface GatheringAction {
  upperText: string;
  buttonText: string;
  buttonDetailText: string;
  /**
   * False both when one may ask to join and when one has asked already; `buttonDisabled` tells the
   * two apart.
   */
  canJoin: boolean;
  buttonDisabled?: boolean;
}

/**
 * Shared by the cases below and also returned as it is, so it must not be changed in place;
 * variants spread it into a new object.
 */
const JOIN: GatheringAction = { upperText: '', buttonText: 'JOIN', buttonDetailText: '', canJoin: true };

/**
 * Gives undefined for a request that has no bearing on the button, such as one from somebody else.
 */
function actionForRequest(request: GatheringRequest, vxPk: Pk | null): GatheringAction | undefined {
  const { status, request_type: type, peep_from: from, peep_to: to } = request;
  // Must come before the next check, which turns away everything but the user's own applications.
  if (status === 'PENDING' && type === 'INVITATION' && to === vxPk)
    return { ...JOIN, upperText: "You're Invited" };
  if (from !== vxPk || type !== 'APPLICATION') return undefined;
  if (status === 'ACCEPTED') return { ...JOIN, upperText: 'Your request was accepted' };
  // A declined application has no say, so the gathering's own rule applies again and the user may
  // ask once more.
  if (status !== 'PENDING' && status !== 'IGNORED') return undefined;
  // Reached by PENDING and IGNORED alike, so the applicant sees the same in both cases.
  return {
    upperText: '',
    buttonText: "You've Requested to Join",
    buttonDetailText: "You'll be notified when the host accepts",
    canJoin: false,
    buttonDisabled: true,
  };
}

type ByGathering = { gatheringPk?: Pk | null };

/** What the join button of a gathering says and does. */
export const selectGatheringModalActionConfig = createMultiCacheSelector(
  [
    (state: RootState, { gatheringPk }: ByGathering) => state.entities.convos.get(gatheringPk),
    (state: RootState) => state.entities.gatheringRequests,
    (state: RootState) => state.user.vxPk,
  ],
  (convo, requests, vxPk): GatheringAction | null => {
    // An empty list of requests passes; only a missing one gives null.
    if (convo?._model_type !== 'Gathering' || !convo.gathering_requests) return null;
    // Requests not in the store and those without a say both become an empty array, which
    // `flatMap` drops.
    const actions = convo.gathering_requests.flatMap(pk => {
      const request = requests.get(pk);
      return (request && actionForRequest(request, vxPk)) ?? [];
    });
    // Whoever has asked to join and is invited then need not wait any more.
    const action = actions.find(({ canJoin }) => canJoin) ?? actions[0];
    if (action) return action;
    // With no request to go by, a gathering that needs an invitation and belongs to peep 6 offers
    // "Request to Join", while its owner gets the plain JOIN.
    return convo.invite_required && convo.owner !== vxPk
      ? { ...JOIN, buttonText: 'Request to Join', canJoin: false }
      : JOIN;
  },
);
/** @public */
export const makeSelectGatheringModalActionConfig = () => selectGatheringModalActionConfig;

/**
 * Here `active` must be set, whereas a chat without that field still counts as current.
 */
export const selectRecentNotifications = createListSelector(
  [(state: RootState) => state.entities.notifications],
  (notifications): FeedItemKey[] =>
    newestFirst(notifications.all().filter(({ active }) => active)).map(({ pk }) => ({
      schema: 'notifications',
      id: pk,
    })),
);
