import type { Middleware } from 'redux';

import { logError } from '../foundation/log';
import { PRIVATE_MESSAGE_PAGE_SIZE } from '../foundation/messages';
import { sleep } from '../foundation/timing';
import { extractResponse, numNewer, syncEntities } from '../state/entities';
import type { Convo, Pk } from '../state/records';
import type { RootState } from '../state/rootReducer';
import { selectRequester } from '../state/selectors/core';
import type { AnyAction } from '../state/slice';
import { postPrivateMessageSuccess } from '../state/slices/privateMessages';
import { fetchPrivateMessages } from './endpoints/chat';

interface Reader {
  convoPk: Pk;
  isReadBack: () => boolean;
}

type Show = (action: AnyAction) => unknown;

/** The open chats. */
export const readers = new Set<Reader>();

const isReadBackIn = (convoPk: Pk) =>
  [...readers].some(reader => reader.convoPk === convoPk && reader.isReadBack());

/** An answer brings a chat's newest page. Where all of it is new, others may be missing before it. */
const hasGap = (known?: Convo, told?: Convo) =>
  !!known?.messages?.length && numNewer(known.messages, told?.messages ?? []) >= PRIVATE_MESSAGE_PAGE_SIZE;

/**
 * Whoever has read back in an open chat and returns to many new messages stays where they were: what the server tells of
 * the chat waits until the messages between are there, too.
 */
export const fetchMissedMessages: Middleware<object, RootState> = ({ getState }) => {
  const waiting = new Map<Pk, { told: Convo; askedAt?: number }>();

  /** Whoever goes to the newest message meanwhile gets those that are here. */
  async function untilNobodyReadsBack(convoPk: Pk) {
    while (waiting.has(convoPk) && isReadBackIn(convoPk)) await sleep(500);
  }

  /** The messages between, if they lead to the known ones. A server hands out only so many at once. */
  async function fetchBetween({ pk: convoPk, messages = [] }: Convo, limit: number, show: Show) {
    const requester = selectRequester(getState());
    const between: Pk[] = [];
    while (requester && isReadBackIn(convoPk)) {
      const offset = PRIVATE_MESSAGE_PAGE_SIZE + between.length;
      const { entities, result } = await fetchPrivateMessages(requester, { convoPk, offset, limit });
      if (selectRequester(getState()) !== requester || !result.length) return undefined;
      show(syncEntities({ response: { entities: { ...entities, convos: {} } } }));
      between.push(...result);
      if (result.some(pk => messages.includes(pk))) return between;
    }
    return undefined;
  }

  async function join(known: Convo, show: Show) {
    const { pk: convoPk, messages = [], num_privatemessages: numKnown = 0 } = known;
    const requester = selectRequester(getState());
    // As many more as there are new ones: the last of them are known. An event tells the number of its chat's, and may
    // have done so before.
    const numNew = (waiting.get(convoPk)?.told.num_privatemessages ?? 0) - numKnown;
    const limit = Math.max(numNew, PRIVATE_MESSAGE_PAGE_SIZE);
    const asking = fetchBetween(known, limit, show).catch(logError);
    const between = await Promise.race([asking, untilNobodyReadsBack(convoPk)]);
    const answer = waiting.get(convoPk);
    waiting.delete(convoPk);
    if (!answer || selectRequester(getState()) !== requester) return;
    const { told, askedAt } = answer;
    const all = new Set([...messages, ...(between ?? []), ...(told.messages ?? [])]);
    const convo = between ? { ...told, messages: [...all].toSorted((a, b) => a - b) } : told;
    show(syncEntities({ response: { entities: { convos: { [convoPk]: convo } }, askedAt } }));
  }

  return next => action => {
    const { type, payload } = action as AnyAction;
    const response = extractResponse(action as AnyAction);
    const told = response?.entities?.convos;
    // Whoever writes goes to the newest message.
    if (!told || type === postPrivateMessageSuccess.type) return next(action);
    const { entities } = getState();
    const held = [...readers]
      .map(({ convoPk }) => convoPk)
      .filter(pk => hasGap(entities.convos.get(pk), told[pk]) && isReadBackIn(pk));
    if (held.length === 0) return next(action);

    const convos = { ...told };
    for (const pk of held) {
      delete convos[pk];
      const known = entities.convos.get(pk);
      const isAsking = waiting.has(pk);
      waiting.set(pk, { told: told[pk], askedAt: response.askedAt });
      if (known && !isAsking) void join(known, next);
    }
    const rest = { response: { ...response, entities: { ...response.entities, convos } } };
    return next(payload ? { type, payload: { ...payload, ...rest } } : { ...(action as AnyAction), ...rest });
  };
};
