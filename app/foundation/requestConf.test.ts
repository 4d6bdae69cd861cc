/*
 * Checks the action types and payloads that a request derives from its name.
 */
import { expect, test } from 'vitest';

import { RequestConf } from './requestConf';

test('a request names its three actions', () => {
  const conf = new RequestConf<{ planId: number }>('FETCH_PLAN');
  expect(conf.requestAction({ planId: 7 })).toEqual({ type: 'FETCH_PLAN_REQUEST', payload: { planId: 7 } });
  expect(conf.successActionType).toBe('FETCH_PLAN_SUCCESS');
  // Looks at the keys, because `toEqual` would overlook a payload that is present but undefined.
  expect(Object.keys(conf.failureAction())).toEqual(['type']);
});
