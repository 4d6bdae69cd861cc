import { expect, test } from 'vitest';

import { createAction, RequestConf } from '../foundation/requestConf';
import { slice } from './slice';

const pick = createAction<{ index: number }>('PICK');
const fetchConf = new RequestConf<{ pk: number }, { count: number }>('FETCH');

test('rows about one action add up; an incomplete action changes nothing', () => {
  const counter = slice({ isFetching: false, count: 0 }, (on, during) => [
    during(fetchConf, 'isFetching', ['pk']),
    on(fetchConf.successAction, (state, { count }) => ({ ...state, count })),
    on(pick, ['index'], (state, { index }) => ({ ...state, count: index })),
  ]);
  const busy = counter(undefined, fetchConf.requestAction({ pk: 1 }));
  expect(busy).toEqual({ isFetching: true, count: 0 });
  expect(counter(busy, fetchConf.successAction({ count: 4 }))).toEqual({ isFetching: false, count: 4 });
  expect(() => counter(busy, { type: pick.type, payload: {} })).toThrow('Action requires props: index');
});

test('nonsense does not compile', () => {
  slice({ isFetching: false, count: 0 }, (on, during) => [
    // @ts-expect-error The payload has no such field.
    on(pick, (state, { position }) => ({ ...state, count: position })),
    // @ts-expect-error A count is a number.
    on(pick, (state, { index }) => ({ ...state, count: `${index}` })),
    // @ts-expect-error The slice has no such field.
    on(pick, { total: 1 }),
    // @ts-expect-error Only a flag tells that something runs.
    during(fetchConf, 'count'),
  ]);
});
