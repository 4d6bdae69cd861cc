/*
 * Sends request actions through a real store with the app's watchers and checks the outcomes
 * against a fake server. outcomesOf starts the watchers, dispatches the actions it is given and
 * returns the successes and failures in the order they reach the store. The last test needs no
 * server: it checks how requests and calls may be paired, mostly by their types.
 */
import { applyMiddleware, legacy_createStore as createStore, type Action } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { passTurns } from '../../test/turns';
import { HttpError } from '../foundation/errors';
import {
  fetchConvosConf,
  fetchPcrushesConf,
  fetchPlanConf,
  reactToPrivateMessageConf,
} from '../state/requestConfs';
import { answering } from './answering';
import { fetchPulse } from './endpoints/plans';
import { requests } from './requests';
import { startWatchers } from './watchers';

vi.mock('../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../platform/location', () => ({ location: {} }));

let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
});

/** Everything that follows an action, once the server has answered. */
async function outcomesOf(...asked: Action[]) {
  const seen: Action[] = [];
  const workers = createSagaMiddleware();
  // The reducer serves as the recorder: it notes outcomes and leaves the state as it is. Request
  // actions and Redux's own first action don't match the pattern.
  const store = createStore((state = { user: { vxPk: 5, fbToken: null } }, action) => {
    if (/_(SUCCESS|FAILURE)$/.test(action.type)) seen.push(action);
    return state;
  }, applyMiddleware(workers));
  // The watchers must run before the first dispatch, since a saga doesn't see actions from before
  // it began to listen.
  workers.run(startWatchers, Object.values(requests));
  for (const action of asked) store.dispatch(action);
  await passTurns();
  return seen;
}

test('an answer brings its records', async () => {
  server.answerWith({ pk: 7, _model_type: 'Plan' });
  expect(await outcomesOf(fetchPlanConf.requestAction({ planId: 7 }))).toMatchObject([
    {
      type: 'FETCH_PLAN_SUCCESS',
      payload: { planId: 7, response: { entities: { plans: { 7: expect.anything() } }, result: 7 } },
    },
  ]);
});

test('a failure brings its error', async () => {
  server.answerWith({}, 404);
  expect(await outcomesOf(fetchPlanConf.requestAction({ planId: 7 }))).toEqual([
    { type: 'FETCH_PLAN_FAILURE', payload: new HttpError('Sorry this content was removed!', 404) },
  ]);
});

test('a list of Heys comes back with what was asked', async () => {
  server.answerWith({ count: 40, results: [{ pk: 8 }] });
  const asked = { limit: 20, offset: 0, bubbleId: 3, reset: true, clearOnRequest: false };
  const [{ payload }] = (await outcomesOf(fetchPcrushesConf.requestAction(asked))) as { payload?: object }[];
  expect(payload).toMatchObject({ ...asked, response: { result: [8], count: 40 } });
});

test('reactions to two messages both arrive, two to one message end in the last', async () => {
  const react = (privateMessagePk: number, active: boolean) =>
    reactToPrivateMessageConf.requestAction({ privateMessagePk, active });
  server.answerWith({ pk: 1, _model_type: 'PrivateMessage' });
  // Three requests give two outcomes: the second one for message 1 takes the place of the first,
  // while message 2 has a key of its own.
  expect(await outcomesOf(react(1, true), react(2, true), react(1, false))).toHaveLength(2);
});

test('when several parts of the app ask for the chats in one moment, the server hears it once', async () => {
  server.answerWith({ results: [] });
  const ask = fetchConvosConf.requestAction();
  // The three arrive in one turn, within the debounce of 0 ms, so one of them goes on to the
  // server.
  expect(await outcomesOf(ask, ask, ask)).toHaveLength(1);
  expect(server.calls).toHaveLength(1);
});

test('a request pairs with its own call only', () => {
  // The type checker judges the second pairing: the expected error is itself reported as an error
  // once that line compiles.
  expect(answering({ fetchPulseConf: fetchPulse }).fetchPulseConf.type).toBe('FETCH_PULSE_REQUEST');
  // @ts-expect-error A plan is asked for by planId, a pulse is read by pk.
  answering({ fetchPlanConf: fetchPulse });
});
