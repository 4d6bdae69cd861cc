/*
 * Puts the middleware into a store with the app's own reducer and lets a fake server hold messages
 * 1 to 90, of which the store knows 1 to 40. Two updates arrive while the reader has read back,
 * and the list must end up whole and in order.
 */
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { stateWith } from '../../test/state';
import { syncEntities } from '../state/entities';
import type { Convo } from '../state/records';
import rootReducer from '../state/rootReducer';
import { fetchMissedMessages, readers } from './missedMessages';

vi.mock('../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

const pksFrom = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

test('whoever reads back misses nothing, also when an event has told before how many messages its chat has', async () => {
  const server = fakeServer();
  server.answerBy(line => {
    const [limit, offset] = ['limit', 'offset'].map(name => Number(new URLSearchParams(line).get(name)));
    // Newest first, as offsets count back from the latest message: offset 20 with limit 50 gives
    // 70 down to 21.
    const results = pksFrom(1, 90)
      .toReversed()
      .slice(offset, offset + limit);
    return { results: results.map(pk => ({ pk, _model_type: 'PrivateMessage' })) };
  });
  const chat = { pk: 7, _model_type: 'Huddle', num_privatemessages: 40, messages: pksFrom(1, 40) } as const;
  const store = createStore(rootReducer, stateWith({ convos: [chat] }), applyMiddleware(fetchMissedMessages));
  const tell = (told: Partial<Convo>) =>
    store.dispatch(syncEntities({ response: { entities: { convos: { 7: { ...chat, ...told } } } } }));
  // A reader who stays read back keeps the newest page waiting until the messages between have
  // come.
  readers.add({ convoPk: 7, isReadBack: () => true });

  // Brings the count without messages, so nothing is held back. The next update then finds 90 - 90
  // = 0 new ones by count, and the limit falls back to the page size.
  tell({ num_privatemessages: 90, messages: undefined });
  tell({ num_privatemessages: 90, messages: pksFrom(71, 90) });
  await vi.waitFor(() => expect(store.getState().entities.convos.get(7)?.messages).toContain(90));
  expect(store.getState().entities.convos.get(7)?.messages).toEqual(pksFrom(1, 90));
});
