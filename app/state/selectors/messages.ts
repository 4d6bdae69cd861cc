import { now } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { MESSAGE_STATUS, PRIVATE_MESSAGE_PAGE_SIZE, type MessageStatus } from '../../foundation/messages';
import { DAY_MS, ONE_HOUR_MS } from '../../foundation/timing';
import { isShallowEqual } from '../equality';
import type { IsoTime, LinkPreview, Pk, PrivateMessage, ReactionCount } from '../records';
import type { RootState } from '../rootReducer';
import type { PendingMessage } from '../slices/privateMessages';
import { selectConvo, type ByConvo } from './chat';
import { selectCurrentPeepPk } from './core';
import { createMultiCacheSelector, createShallowEqualSelector, orEmpty } from './creators';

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
  /** When it was written, if that was here: what is on its way stays the same row once it has arrived. */
  writtenOn?: IsoTime;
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
      writtenOn: message._written_on,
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
  const thresholdMs = Math.floor((nowMs - createdMs) / DAY_MS) > 7 ? DAY_MS : 3 * ONE_HOUR_MS;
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
  writtenOn: part.createdOn,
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
function isNewer(part: MessageRow, sent: MessageRow) {
  const aheadMs = Date.parse(part.createdOn) - Date.parse(sent.createdOn);
  return aheadMs > 0 || (aheadMs === 0 && !part.imageUri && !!sent.imageUri);
}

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

/** Absent until the user has asked for more than the first page. */
const selectNumMessagesShowingForConvo = (state: RootState, { convoPk }: ByConvo): number | undefined =>
  state.privateMessages.numMessagesShowingByConvo[convoPk ?? 0];

/** The newest active messages of a conversation, oldest first. What showed stays while newer ones arrive. */
const makeSelectWindow = () => {
  let oldest = Infinity;
  return createShallowEqualSelector(
    [
      (state: RootState, { convoPk }: ByConvo) => selectConvo(state, { convoPk })?.messages,
      (state: RootState) => state.entities.privateMessages,
      selectNumMessagesShowingForConvo,
    ],
    (pks, table, count = PRIVATE_MESSAGE_PAGE_SIZE) => {
      const messages: PrivateMessage[] = [];
      // A chat's first page is stored as it came, newest first.
      for (const pk of pks?.toSorted((a, b) => b - a) ?? []) {
        if (messages.length >= count && pk < oldest) break;
        const message = table.get(pk);
        if (!message?.active) continue;
        messages.push(message);
      }
      messages.reverse();
      oldest = messages[0]?.pk ?? Infinity;
      return messages;
    },
  );
};

/** What the server doesn't have yet. A message whose answer got lost has arrived all the same. */
const selectUnsent = createShallowEqualSelector(
  [
    (state: RootState, { convoPk }: ByConvo) => selectConvo(state, { convoPk })?.messages,
    (state: RootState) => state.entities.privateMessages,
    (state: RootState, { convoPk }: ByConvo) =>
      convoPk ? state.privateMessages.pendingMessagesByConvo[convoPk] : undefined,
  ],
  (pks, table, pending = []) => {
    // The server may write the same moment in another way, such as with microseconds.
    const isSent = ({ createdOn, imageUri }: PendingMessage) => {
      const sentMs = Date.parse(createdOn);
      return pks?.some(pk => {
        const message = table.get(pk);
        return !!message && Date.parse(message.created_on) === sentMs && !message.image_url === !imageUri;
      });
    };
    return orEmpty(pending.filter(part => !isSent(part)));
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
    [selectServerRows, selectUnsent],
    (server, pending): readonly MessageRow[] =>
      pending.length > 0 ? mergeNewestFirst(toPendingRows(pending, server[0]).reverse(), server) : server,
  );
};

export function selectLastActiveMessage(state: RootState, { convoPk }: ByConvo): PrivateMessage | null {
  const table = state.entities.privateMessages;
  const pks = selectConvo(state, { convoPk })?.messages ?? EMPTY_ARRAY;
  const isActive = (pk: Pk) => !!table.get(pk)?.active;
  const isNewestFirst = pks[0] > pks[pks.length - 1];
  return table.get(isNewestFirst ? pks.find(isActive) : pks.findLast(isActive)) ?? null;
}

/** Whether the newest of a chat is a message that could not be sent. */
export function selectIsLastUnsent(state: RootState, { convoPk }: ByConvo): boolean {
  if (!convoPk || !state.privateMessages.pendingMessagesByConvo[convoPk]?.length) return false;
  const last = selectUnsent(state, { convoPk }).at(-1);
  const newest = selectLastActiveMessage(state, { convoPk });
  return (
    last?.status === MESSAGE_STATUS.FAILURE &&
    (!newest || Date.parse(last.createdOn) >= Date.parse(newest.created_on))
  );
}

/** The time of what is written now: later than all that is there, though the device's clock may be behind. */
export function selectTimeOfNextMessage({ entities, privateMessages }: RootState, convoPk: Pk): IsoTime {
  const pks = entities.convos.get(convoPk)?.messages ?? EMPTY_ARRAY;
  const sent = pks.flatMap(pk => entities.privateMessages.get(pk)?.created_on ?? []);
  const unsent = privateMessages.pendingMessagesByConvo[convoPk]?.map(({ createdOn }) => createdOn) ?? [];
  const latestMs = Math.max(...[...sent, ...unsent].map(time => Date.parse(time) || 0));
  return new Date(Math.max(now(), latestMs + 1)).toISOString();
}
