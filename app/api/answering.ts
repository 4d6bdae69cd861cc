import type { Action } from 'redux';
import { call, put, select } from 'typed-redux-saga';

import { logError, toError } from '../foundation/log';
import type { Creator, PayloadAction } from '../foundation/requestConf';
import * as confs from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { selectUser } from '../state/selectors/core';
import { rememberScreen, toAction, type Sequel } from '../state/sequels';
import { aboutRequest, enqueueGlobalSnack, withdrawGlobalSnacks } from '../state/slices/globalSnacks';
import type { Asked, Endpoint, EndpointOf, RequestName, ResponseOf } from './endpoint';
import { watch, type Policy, type Watcher } from './watchers';

const byName = { ...confs };

type Outcome = Action | Action[] | Sequel | void;

/** No request of these waits for another one. */
type RowPolicy<Name extends RequestName> = Exclude<Policy<Asked<Name>>, { inTurnMs: number }>;

/** The whole round trip: the call, its answer for the store, and what follows. */
interface RoundTrip<Name extends RequestName> {
  endpoint: EndpointOf<Name>;
  /** What a request does while an earlier one runs; without it, it takes the earlier one's place. */
  policy?: RowPolicy<Name>;
  /** Leaves out requests that come while nobody is signed in. */
  onlySignedIn?: boolean;
  /** What follows the answer, once the store has it. */
  onSuccess?: (response: ResponseOf<Name>, payload: Asked<Name>, state: RootState) => Outcome;
  /** What the user reads that didn't work, or what follows a failure; without it only the log knows. */
  onFailure?: (error: Error, payload: Asked<Name>) => string | Outcome;
}

/** A story of its own. */
interface Story<Name extends RequestName> {
  policy?: RowPolicy<Name>;
  worker: (action: PayloadAction<Asked<Name>>) => Generator;
}

type Row<Name extends RequestName> = EndpointOf<Name> | RoundTrip<Name> | Story<Name>;

export function* follow(outcome: Outcome, isInFront: boolean, about?: unknown) {
  const actions = outcome && 'line' in outcome ? toAction(outcome, isInFront, about) : outcome;
  for (const action of [actions ?? []].flat()) yield* put(action);
}

const roundTrip = <Name extends RequestName>(name: Name, row: RoundTrip<Name>) =>
  function* ({ payload }: PayloadAction<Asked<Name>>) {
    const conf = byName[name];
    const endpoint = row.endpoint as Endpoint<Asked<Name>, ResponseOf<Name>>;
    const { onlySignedIn, onSuccess, onFailure = error => logError(error) } = row;
    const user = yield* select(selectUser);
    if (onlySignedIn && !user.vxPk) return;
    const about = aboutRequest(name, payload);
    yield* put(withdrawGlobalSnacks({ about }));
    const isInFront = rememberScreen();
    let response: ResponseOf<Name>;
    try {
      response = yield* call(endpoint, user, payload);
      yield* put({ type: conf.successActionType, payload: { ...(payload as object), response } });
    } catch (error) {
      yield* put({ type: conf.failureActionType, payload: error });
      const told = onFailure(toError(error), payload);
      if (typeof told === 'string') {
        logError(error);
        yield* put(enqueueGlobalSnack({ text: told, about }));
      } else yield* follow(told, isInFront(), about);
      return;
    }
    const state = yield* select((current: RootState) => current);
    yield* follow(onSuccess?.(response, payload, state), isInFront());
  };

function toWatcher<Name extends RequestName>(name: Name, row: Row<Name>): Watcher {
  const full = typeof row === 'function' ? { endpoint: row } : row;
  const { policy = 'latest' } = full;
  const worker = 'worker' in full ? full.worker : roundTrip(name, full);
  const creator = byName[name].requestAction as unknown as Creator<PayloadAction<Asked<Name>>>;
  return watch(
    creator,
    typeof policy === 'object' && 'latestPer' in policy
      ? { ...policy, latestPer: ({ payload }) => policy.latestPer(payload) }
      : policy,
    worker,
  );
}

/** Who answers which request: an endpoint, one with what follows, or a worker. The answer's action repeats what was asked. */
export const answering = <Name extends RequestName>(rows: { [N in Name]: Row<N> }) =>
  Object.fromEntries(
    Object.entries(rows).map(([name, row]) => [name, toWatcher(name as Name, row as Row<Name>)]),
  ) as Record<Name, Watcher>;
