import { call, delay, put, race, select, take } from 'typed-redux-saga';

import type { PayloadAction, RequestConf } from '../foundation/requestConf';
import type { RootState } from '../state/rootReducer';

function* waitForRecord<Found>(
  successActionType: string,
  selectRecord: (state: RootState) => Found | undefined,
) {
  // A screen may have asked for another record of the same kind, whose answer comes first.
  for (;;) {
    yield* take(successActionType);
    const record = yield* select(selectRecord);
    if (record) return record;
  }
}

const PARTS = 10;

/** Time in which an answer can be heard. A phone that is busy for seconds, as at the app's start, hears none. */
function* listen(limitMs: number) {
  for (let part = 0; part < PARTS; part++) yield* delay(limitMs / PARTS);
}

/** Asks the server for a record and gives it when it has reached the store within the time, or else what went wrong. */
export function* fetchAndWait<Request, Success, Failure, Found>(
  conf: RequestConf<Request, Success, Failure>,
  request: Request,
  selectRecord: (state: RootState) => Found | undefined,
  limitMs: number,
) {
  yield* put(conf.requestAction(request));
  const { record, failure } = yield* race({
    record: call(waitForRecord<Found>, conf.successActionType, selectRecord),
    failure: take(conf.failureActionType),
    timeout: call(listen, limitMs),
  });
  return { record, error: (failure as Partial<PayloadAction<unknown>> | undefined)?.payload };
}
