import { MESSAGE_STATUS, PRIVATE_MESSAGE_PAGE_SIZE, type MessageStatus } from '../../foundation/messages';
import { createAction } from '../../foundation/requestConf';
import type { IsoTime, Pk } from '../records';
import type { Answer } from '../requestConfs';
import { hasLostFile, withoutLostFile, type RichMessage } from '../richMessage';
import { slice } from '../slice';
import { rehydrationComplete } from './statePersistence';

/** A part of an outgoing message that the server has not confirmed: the photo or video, or the text. */
export interface PendingMessage extends RichMessage {
  createdOn: IsoTime;
  status: MessageStatus;
  annoPlan?: Pk;
}

export interface OutgoingMessage extends RichMessage {
  convoPk: Pk;
  createdOn: IsoTime;
  annoPlan?: Pk;
}

export interface PrivateMessagesState {
  isFetching: boolean;
  pendingMessagesByConvo: Record<Pk, PendingMessage[]>;
  unsentRichMessagesByConvo: Record<Pk, RichMessage | undefined>;
  numMessagesShowingByConvo: Record<Pk, number>;
  /** How many the server has, at least, before the last page that has arrived. New messages leave it as it is. */
  numOlderMessagesByConvo: Record<Pk, number>;
}

export const postPrivateMessageRequest = createAction<OutgoingMessage>('POST_PRIVATE_MESSAGE_REQUEST');
export const postPrivateMessageSuccess = createAction<OutgoingMessage & Answer>(
  'POST_PRIVATE_MESSAGE_SUCCESS',
);
export const postPrivateMessageFailure = createAction<OutgoingMessage & { error: unknown }>(
  'POST_PRIVATE_MESSAGE_FAILURE',
);
/** Gives up a part that could not be sent. */
export const discardMessage = createAction<{ convoPk: Pk; part: PendingMessage }>('DISCARD_MESSAGE');
/** Asks for the page before the messages that show; `total` counts all that the chat has. */
export const showMoreMessages = createAction<{ convoPk: Pk; numShown: number; total: number }>(
  'SHOW_MORE_MESSAGES',
);
export const fetchPrivateMessagesSuccess = createAction<Answer & { convoPk: Pk; numOlder: number }>(
  'FETCH_PRIVATE_MESSAGES_SUCCESS',
);
export const fetchPrivateMessagesFailure = createAction<unknown>('FETCH_PRIVATE_MESSAGES_FAILURE');
/** Only the newest page shows, as in a chat that was just opened. */
export const showNewestMessages = createAction<{ convoPk: Pk }>('SHOW_NEWEST_MESSAGES');
/** What stands in the composer. It outlives the app, however that ends. */
export const keepUnsentMessage = createAction<{ convoPk: Pk; richMessage?: RichMessage }>(
  'KEEP_UNSENT_MESSAGE',
);
export const navigateAwayFromMessaging = createAction<{ convoPk: Pk; richMessage?: RichMessage }>(
  'NAVIGATE_AWAY_FROM_MESSAGING',
);

const isSamePart = (a: PendingMessage, b: RichMessage & { createdOn: IsoTime }) =>
  a.createdOn === b.createdOn && a.text === b.text && a.imageUri === b.imageUri;

/** Puts a part in the place of its earlier copy, so that a retry stays where it was. */
function putPart(parts: PendingMessage[], part: PendingMessage): PendingMessage[] {
  const index = parts.findIndex(earlier => isSamePart(earlier, part));
  return index < 0 ? [...parts, part] : parts.with(index, part);
}

/** A photo and its words become two messages, and either may fail without the other. */
export function partsOf(message: OutgoingMessage): Omit<PendingMessage, 'status'>[] {
  const { text, imageUri, movieUri, movieType, imageDims, createdOn, annoPlan } = message;
  const common = { createdOn, annoPlan };
  return [
    ...(imageUri ? [{ imageUri, imageDims, movieUri, movieType, ...common }] : []),
    ...(text ? [{ text, ...common }] : []),
  ];
}

const withPending = (
  state: PrivateMessagesState,
  convoPk: Pk,
  parts: PendingMessage[],
): PrivateMessagesState => ({
  ...state,
  pendingMessagesByConvo: { ...state.pendingMessagesByConvo, [convoPk]: parts },
});

const without = <T>(record: Record<Pk, T>, pk: Pk): Record<Pk, T> => {
  const { [pk]: _, ...rest } = record;
  return rest;
};

const withoutPages = (state: PrivateMessagesState, convoPk: Pk): PrivateMessagesState => ({
  ...state,
  numMessagesShowingByConvo: without(state.numMessagesShowingByConvo, convoPk),
  numOlderMessagesByConvo: without(state.numOlderMessagesByConvo, convoPk),
});

function afterRestart(state: PrivateMessagesState): PrivateMessagesState {
  const pending = Object.entries(state.pendingMessagesByConvo).map(([convoPk, parts]) => [
    convoPk,
    parts.filter(part => !hasLostFile(part)).map(part => ({ ...part, status: MESSAGE_STATUS.FAILURE })),
  ]);
  const unsent = Object.entries(state.unsentRichMessagesByConvo).map(([convoPk, message]) => [
    convoPk,
    message && withoutLostFile(message),
  ]);
  return {
    isFetching: false,
    pendingMessagesByConvo: Object.fromEntries(pending),
    unsentRichMessagesByConvo: Object.fromEntries(unsent),
    numMessagesShowingByConvo: {},
    numOlderMessagesByConvo: {},
  };
}

export const privateMessages = slice<PrivateMessagesState>(
  {
    isFetching: false,
    pendingMessagesByConvo: {},
    unsentRichMessagesByConvo: {},
    numMessagesShowingByConvo: {},
    numOlderMessagesByConvo: {},
  },
  on => [
    on(postPrivateMessageRequest, ['convoPk', 'createdOn'], (state, message) =>
      withPending(
        state,
        message.convoPk,
        partsOf(message)
          .map(part => ({ ...part, status: MESSAGE_STATUS.PENDING }))
          .reduce(putPart, state.pendingMessagesByConvo[message.convoPk] ?? []),
      ),
    ),
    on(postPrivateMessageSuccess, ['response', 'convoPk', 'createdOn'], (state, sent) => {
      const parts = state.pendingMessagesByConvo[sent.convoPk];
      return parts?.some(part => isSamePart(part, sent))
        ? withPending(
            state,
            sent.convoPk,
            parts.filter(part => !isSamePart(part, sent)),
          )
        : state;
    }),
    on(postPrivateMessageFailure, ['convoPk', 'createdOn'], (state, failed) => {
      const parts = state.pendingMessagesByConvo[failed.convoPk] ?? [];
      const index = parts.findIndex(part => isSamePart(part, failed));
      return index < 0
        ? state
        : withPending(
            state,
            failed.convoPk,
            parts.with(index, { ...parts[index], status: MESSAGE_STATUS.FAILURE }),
          );
    }),
    on(discardMessage, (state, { convoPk, part }) =>
      withPending(
        state,
        convoPk,
        (state.pendingMessagesByConvo[convoPk] ?? []).filter(known => known !== part),
      ),
    ),
    on(showMoreMessages, ['convoPk'], (state, { convoPk, numShown }) => ({
      ...state,
      isFetching: true,
      numMessagesShowingByConvo: {
        ...state.numMessagesShowingByConvo,
        [convoPk]: numShown + PRIVATE_MESSAGE_PAGE_SIZE,
      },
    })),
    on(fetchPrivateMessagesSuccess, ['response'], (state, { convoPk, numOlder }) => ({
      ...state,
      isFetching: false,
      // An answer that comes after the user has left counts for nothing: the next visit starts over.
      numOlderMessagesByConvo:
        convoPk in state.numMessagesShowingByConvo
          ? { ...state.numOlderMessagesByConvo, [convoPk]: numOlder }
          : state.numOlderMessagesByConvo,
    })),
    on(fetchPrivateMessagesFailure, { isFetching: false }),
    on(showNewestMessages, (state, { convoPk }) => ({ ...withoutPages(state, convoPk), isFetching: false })),
    on(keepUnsentMessage, (state, { convoPk, richMessage }) => ({
      ...state,
      unsentRichMessagesByConvo: { ...state.unsentRichMessagesByConvo, [convoPk]: richMessage },
    })),
    on(rehydrationComplete, afterRestart),
    on(navigateAwayFromMessaging, (state, { convoPk, richMessage }) => ({
      ...withoutPages(state, convoPk),
      unsentRichMessagesByConvo: { ...state.unsentRichMessagesByConvo, [convoPk]: richMessage },
    })),
  ],
);
