import { now } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { MESSAGE_STATUS, type MessageStatus } from '../../foundation/messages';
import { compareTexts } from '../../foundation/wording';
import { isShallowEqual } from '../equality';
import type {
  Convo,
  ConvoModelType,
  FeedItemKey,
  GatheringRequest,
  IsoTime,
  LinkPreview,
  Pk,
  PrivateMessage,
  ReactionCount,
} from '../records';
import type { RootState } from '../rootReducer';
import { PRIVATE_MESSAGE_PAGE_SIZE, type PendingMessage } from '../slices/privateMessages';
import { selectCurrentPeepPk } from './core';
import {
  createDeepEqualSelector,
  createListSelector,
  createMultiCacheSelector,
  createShallowEqualSelector,
  orEmpty,
} from './creators';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

export interface MessageRow {
  active: true;
  pk?: Pk;
  text?: string | null;
  /** True for other people's messages, which stand on the leading side. */
  isOwn: boolean;
  peepId?: Pk;
  peepNameVisible: boolean;
  imageAspect?: number | null;
  imageUri?: string | null;
  movieUri?: string | null;
  createdOn: IsoTime;
  showTime: boolean;
  status: MessageStatus;
  annoType?: string | null;
  annoPlan?: Pk | null;
  numReactions?: number;
  reactionSummary?: ReactionCount[];
  link?: LinkPreview | null;
  seenOn?: IsoTime;
  /** The part as it was sent, for a retry. */
  pending?: PendingMessage;
}

type ByConvo = { convoPk?: Pk | null };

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

const newestFirst = <T extends { updated_on?: string }>(records: readonly T[]) =>
  records.toSorted((a, b) => compareTexts(b.updated_on ?? '', a.updated_on ?? ''));

const toConvoKey = ({ pk }: { pk: Pk }): FeedItemKey => ({ id: pk, schema: 'convos' });

/** Makes the rows of one chat's messages. What looks the same keeps its row, so that a new message redraws one row. */
function rowMaker(isMatch: boolean, vxPk: Pk | null) {
  const rows = new WeakMap<PrivateMessage, MessageRow>();
  const latest = new Map<Pk, MessageRow>();
  return (message: PrivateMessage, showTime: boolean, seenOn?: IsoTime): MessageRow => {
    const known = rows.get(message);
    if (known && known.showTime === showTime && known.seenOn === seenOn) return known;
    const isOthers = message.peep !== vxPk;
    const made: MessageRow = {
      active: true,
      pk: message.pk,
      text: message.message,
      isOwn: isOthers,
      peepId: message.peep,
      peepNameVisible: isOthers && !isMatch,
      imageAspect: message.aspect_ratio,
      imageUri: message.image_full_url || message.image_url,
      movieUri: message.movie_url,
      createdOn: message.created_on,
      showTime,
      status: MESSAGE_STATUS.SUCCESS,
      annoType: message.anno_type,
      annoPlan: message.anno_plan,
      numReactions: message.num_reactions,
      reactionSummary: message.reaction_summary,
      link: message.link,
      seenOn,
    };
    // A message also changes by what its row doesn't show, such as when its reader was last there.
    const before = latest.get(message.pk);
    const row = before && isShallowEqual(before, made) ? before : made;
    latest.set(message.pk, row);
    rows.set(message, row);
    return row;
  };
}

/** Whether so much time has passed since the message before that its own stands above it. */
function isAfterBreak(createdMs: number, previousMs: number | null, nowMs: number) {
  // Old talks are read as whole days.
  const thresholdMs = Math.floor((nowMs - createdMs) / DAY_MS) > 7 ? DAY_MS : 3 * HOUR_MS;
  return previousMs === null || createdMs - previousMs > thresholdMs;
}

/** The server's rows, oldest first, with their time headings and the read receipt. */
function toServerRows(
  messages: readonly PrivateMessage[],
  toRow: ReturnType<typeof rowMaker>,
  receipt: PrivateMessage | undefined,
): MessageRow[] {
  const nowMs = now();
  let previousMs: number | null = null;
  return messages.map(message => {
    const createdMs = Date.parse(message.created_on);
    const showTime = isAfterBreak(createdMs, previousMs, nowMs);
    previousMs = createdMs;
    return toRow(message, showTime, (message === receipt && message.seen_on) || undefined);
  });
}

const toPendingRow = (part: PendingMessage, showTime: boolean): MessageRow => ({
  active: true,
  text: part.text,
  isOwn: false,
  peepNameVisible: false,
  imageAspect: part.imageDims && part.imageDims.width / part.imageDims.height,
  imageUri: part.imageUri,
  movieUri: part.movieUri,
  createdOn: part.createdOn,
  showTime,
  status: part.status,
  annoType: '',
  pending: part,
});

/** What is on its way, oldest first. A heading that came only with the server's answer would push up all messages. */
function toPendingRows(parts: readonly PendingMessage[], newestFromServer?: MessageRow): MessageRow[] {
  const nowMs = now();
  let latestMs = newestFromServer ? Date.parse(newestFromServer.createdOn) : null;
  return parts.map(part => {
    const createdMs = Date.parse(part.createdOn);
    const showTime = isAfterBreak(createdMs, latestMs, nowMs);
    latestMs = Math.max(latestMs ?? 0, createdMs);
    return toPendingRow(part, showTime);
  });
}

/** A photo and its words have one time; the words come after it. */
const isNewer = (part: MessageRow, sent: MessageRow) =>
  part.createdOn > sent.createdOn || (part.createdOn === sent.createdOn && !part.imageUri && !!sent.imageUri);

/** Merges two lists that both start with their newest row. */
function mergeNewestFirst(pending: MessageRow[], server: readonly MessageRow[]): MessageRow[] {
  const merged: MessageRow[] = [];
  let position = 0;
  for (const row of server) {
    while (position < pending.length && isNewer(pending[position], row)) merged.push(pending[position++]);
    merged.push(row);
  }
  return merged.concat(pending.slice(position));
}

/** The newest active messages of a conversation, oldest first. */
const makeSelectWindow = () =>
  createShallowEqualSelector(
    [
      (state: RootState, { convoPk }: ByConvo) => selectConvo(state, { convoPk })?.messages,
      (state: RootState) => state.entities.privateMessages,
      (state: RootState, { convoPk }: ByConvo) =>
        (convoPk && state.privateMessages.numMessagesShowingByConvo[convoPk]) || PRIVATE_MESSAGE_PAGE_SIZE,
    ],
    (pks, table, count) => {
      const messages: PrivateMessage[] = [];
      // A chat's first page is stored as it came, newest first.
      for (const pk of pks?.toSorted((a, b) => b - a) ?? []) {
        const message = table.get(pk);
        if (message?.active) messages.push(message);
        if (messages.length === count) break;
      }
      return messages.reverse();
    },
  );

/** The rows of a conversation's message list, newest first. */
export const makeSelectMessages = () => {
  const selectIsMatch = (state: RootState, { convoPk }: ByConvo) =>
    selectConvo(state, { convoPk })?._model_type === 'Match';
  const selectServerRows = createMultiCacheSelector(
    [
      makeSelectWindow(),
      selectIsMatch,
      selectCurrentPeepPk,
      createMultiCacheSelector([selectIsMatch, selectCurrentPeepPk], rowMaker),
    ],
    (messages, isMatch, vxPk, toRow) => {
      const receipt = isMatch
        ? messages.findLast(({ peep, seen_on: seenOn }) => peep === vxPk && seenOn)
        : undefined;
      return orEmpty(toServerRows(messages, toRow, receipt).reverse());
    },
  );
  return createMultiCacheSelector(
    [
      selectServerRows,
      (state: RootState, { convoPk }: ByConvo) =>
        convoPk ? state.privateMessages.pendingMessagesByConvo[convoPk] : undefined,
    ],
    (server, pending): readonly MessageRow[] =>
      pending?.length ? mergeNewestFirst(toPendingRows(pending, server[0]).reverse(), server) : server,
  );
};

export function selectLastActiveMessage(state: RootState, { convoPk }: ByConvo): PrivateMessage | null {
  const table = state.entities.privateMessages;
  const pks = selectConvo(state, { convoPk })?.messages ?? EMPTY_ARRAY;
  const isActive = (pk: Pk) => !!table.get(pk)?.active;
  const isNewestFirst = pks[0] > pks[pks.length - 1];
  return table.get(isNewestFirst ? pks.find(isActive) : pks.findLast(isActive)) ?? null;
}

export const selectNumMessagesShowingForConvo = (state: RootState, { convoPk }: ByConvo) =>
  convoPk ? state.privateMessages.numMessagesShowingByConvo[convoPk] : undefined;

interface ConvoFilter {
  /** Comma-separated, such as "Huddle,Gathering". */
  modelTypeStr?: string;
  isFriend?: boolean;
  hasPlanPrimary?: boolean;
}

/** Whether the user is in it, and it goes on. */
export const isCurrent = ({ is_member, active }: Convo) => !!is_member && active !== false;

export const makeSelectConvoList = () =>
  createListSelector(
    [
      (state: RootState) => state.entities.convos,
      (_: RootState, filter: ConvoFilter) => filter.modelTypeStr,
      (_: RootState, filter: ConvoFilter) => filter.isFriend,
      (_: RootState, filter: ConvoFilter) => filter.hasPlanPrimary,
    ],
    (convos, modelTypeStr, isFriend, hasPlanPrimary): FeedItemKey[] => {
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

export const selectActiveMatchPreviewItems = createListSelector(
  [(state: RootState) => state.entities.convos],
  convos =>
    newestFirst(convos.all().filter(convo => isMemberMatch(convo) && (convo.num_privatemessages ?? 0) > 0))
      .slice(0, PREVIEWED_MATCHES)
      .map(toConvoKey),
);

export const selectLatestCreatedMatchId = createMultiCacheSelector(
  [(state: RootState) => state.entities.convos],
  convos => convos.all().findLast(isMemberMatch)?.pk,
);

export function selectConvoIsMember(state: RootState, props: ByConvo) {
  const convo = selectConvo(state, props);
  return convo && isCurrent(convo);
}

export const selectMyPeepConvos = createMultiCacheSelector(
  [(state: RootState) => state.entities.peepConvos, (state: RootState) => state.user.vxPk],
  (peepConvos, vxPk) => (vxPk ? orEmpty(peepConvos.all().filter(({ peep }) => peep === vxPk)) : EMPTY_ARRAY),
);

export const makeSelectMyPeepConvo =
  () =>
  (state: RootState, { convoId }: { convoId?: Pk | null }) =>
    selectMyPeepConvos(state).find(({ convo }) => convo === convoId);

export interface MemberPreview {
  pcId: Pk;
  url: string;
  isFriend: boolean;
}

export const selectHuddlePreviewMembers = createDeepEqualSelector(
  [
    (_: RootState, props: { peepConvoIds?: Pk[]; count?: number }) => props.peepConvoIds,
    (_: RootState, { count = 3 }: { peepConvoIds?: Pk[]; count?: number }) => count,
    (state: RootState, { peepConvoIds }: { peepConvoIds?: Pk[]; count?: number }) =>
      peepConvoIds?.map(pk => {
        const membership = state.entities.peepConvos.get(pk);
        const photo = membership?.active ? state.entities.peeps.get(membership.peep)?.photos?.[0] : undefined;
        return photo?.image_thumb_url || photo?.image_url;
      }),
  ],
  (peepConvoIds, count, urls): readonly MemberPreview[] =>
    orEmpty(
      (peepConvoIds ?? [])
        .flatMap((pcId, index) => {
          const url = urls?.[index];
          return url ? [{ pcId, url, isFriend: false }] : [];
        })
        .slice(0, count),
    ),
);

export interface GatheringAction {
  upperText: string;
  buttonText: string;
  buttonDetailText: string;
  canJoin: boolean;
  buttonDisabled?: boolean;
}

const JOIN: GatheringAction = { upperText: '', buttonText: 'JOIN', buttonDetailText: '', canJoin: true };

function actionForRequest(request: GatheringRequest, vxPk: Pk | null): GatheringAction | undefined {
  const { status, request_type: type, peep_from: from, peep_to: to } = request;
  if (status === 'PENDING' && type === 'INVITATION' && to === vxPk)
    return { ...JOIN, upperText: "You're Invited" };
  if (from !== vxPk || type !== 'APPLICATION') return undefined;
  if (status === 'ACCEPTED') return { ...JOIN, upperText: 'Your request was accepted' };
  if (status !== 'PENDING' && status !== 'IGNORED') return undefined;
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
    if (convo?._model_type !== 'Gathering' || !convo.gathering_requests) return null;
    for (const pk of convo.gathering_requests) {
      const request = requests.get(pk);
      const action = request && actionForRequest(request, vxPk);
      if (action) return action;
    }
    return convo.invite_required && convo.owner !== vxPk
      ? { ...JOIN, buttonText: 'Request to Join', canJoin: false }
      : JOIN;
  },
);
/** @public */
export const makeSelectGatheringModalActionConfig = () => selectGatheringModalActionConfig;

export const selectRecentNotifications = createListSelector(
  [(state: RootState) => state.entities.notifications],
  (notifications): FeedItemKey[] =>
    newestFirst(notifications.all().filter(({ active }) => active)).map(({ pk }) => ({
      schema: 'notifications',
      id: pk,
    })),
);
