// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test } from 'vitest';

import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { useIsEmpty } from './FeedOkoList';

test('a list whose only member has left is empty; one who was removed can be taken back', () => {
  const store = createStore(rootReducer);
  const peepConvos = {
    1: { pk: 1, peep: 7, convo: 3, access_level: 'UNJOINED' as const },
    2: { pk: 2, peep: 8, convo: 3, access_level: 'REMOVED' as const },
  };
  store.dispatch(syncEntities({ response: { entities: { peepConvos } } }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const isEmpty = (id: number) =>
    renderHook(() => useIsEmpty([{ schema: 'peepConvos', id }]), { wrapper }).result.current;
  expect([isEmpty(1), isEmpty(2)]).toEqual([true, false]);
});
