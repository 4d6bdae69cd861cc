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

/** The open chats. */
export const readers = new Set<Reader>();

/** After that the newest ones show by themselves. */
const LONGEST_WAIT_MS = 3000;

/** An answer brings a chat's newest page. Where all of it is new, others may be missing before it. */
const hasGap = (known?: Convo, told?: Convo) =>
  !!known?.messages?.length && numNewer(known.messages, told?.messages ?? []) >= PRIVATE_MESSAGE_PAGE_SIZE;

/**
 * Whoever has read back in an open chat and returns to many new messages stays where they were: what the server tells of
 * the chat waits until the messages between are there, too.
 */
export const fetchMissedMessages: Middleware<object, RootState> = ({ getState }) => {
  const waiting = new Map<Pk, { told: Convo; askedAt?: number }>();

  async function join(known: Convo, show: (action: AnyAction) => unknown) {
    const { pk: convoPk, messages = [], num_privatemessages: numKnown = 0 } = known;
    const requester = selectRequester(getState());
    const numNew = (waiting.get(convoPk)?.told.num_privatemessages ?? 0) - numKnown;
    // As many more as there are new ones: the last of them are known.
    const request = { convoPk, offset: PRIVATE_MESSAGE_PAGE_SIZE, limit: numNew };
    const asking = requester && numNew > 0 && fetchPrivateMessages(requester, request).catch(logError);
    const page = (await Promise.race([asking, sleep(LONGEST_WAIT_MS)])) || undefined;
    const answer = waiting.get(convoPk);
    waiting.delete(convoPk);
    if (!answer || selectRequester(getState()) !== requester) return;
    const { told, askedAt } = answer;
    const isJoined = page?.result.some(pk => messages.includes(pk));
    const all = new Set([...messages, ...(page?.result ?? []), ...(told.messages ?? [])]);
    const convo = isJoined ? { ...told, messages: [...all].toSorted((a, b) => a - b) } : told;
    show(
      syncEntities({ response: { entities: { ...page?.entities, convos: { [convoPk]: convo } }, askedAt } }),
    );
  }

  return next => action => {
    const { type, payload } = action as AnyAction;
    const response = extractResponse(action as AnyAction);
    const told = response?.entities?.convos;
    // Whoever writes goes to the newest message.
    if (!told || type === postPrivateMessageSuccess.type) return next(action);
    const { entities } = getState();
    const held = [...readers]
      .filter(
        ({ convoPk, isReadBack }) => hasGap(entities.convos.get(convoPk), told[convoPk]) && isReadBack(),
      )
      .map(({ convoPk }) => convoPk);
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
