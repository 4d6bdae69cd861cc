import { syncEntities } from '../app/state/entities';
import type { Entities } from '../app/state/records';
import rootReducer, { type RootState } from '../app/state/rootReducer';
import { loginSuccess } from '../app/state/slices/user';
import { OWN_PK } from './workers';

type Records = { [K in keyof Entities]?: object[] };

/** The state of a signed-in person who has these records; one without a `pk` goes by its place in the list. */
export function stateWith(records: Records, ...actions: { type: string }[]): RootState {
  const entities = Object.fromEntries(
    Object.entries(records).map(([kind, list]) => [
      kind,
      Object.fromEntries(list.map((record, index) => ['pk' in record ? record.pk : index + 1, record])),
    ]),
  ) as Partial<Entities>;
  return [
    loginSuccess(undefined, OWN_PK),
    syncEntities({ response: { entities } }),
    ...actions,
  ].reduce<RootState>(rootReducer, rootReducer(undefined, { type: '' }));
}
