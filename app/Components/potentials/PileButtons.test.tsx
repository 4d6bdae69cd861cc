// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { makeMutable } from 'react-native-reanimated';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { createPage } from '../../../test/page';
import rootReducer from '../../state/rootReducer';
import { PileButtons } from './PileButtons';

test('a double tap greets one person, while skipping stays as quick as the fingers', () => {
  // Only Date is faked, so real timers go on working while the loop moves the clock.
  vi.useFakeTimers({ toFake: ['Date'] });
  const onDecide = vi.fn<(side: 1 | -1) => void>();
  const { Page } = createPage();
  render(
    <Provider store={createStore(rootReducer)}>
      <Page>
        <PileButtons
          place={{ bubbleId: null, huddleId: null }}
          filter={{}}
          x={makeMutable(0)}
          isEmpty={false}
          onDecide={onDecide}
          onSuperHey={() => {}}
          onFilter={() => {}}
        />
      </Page>
    </Provider>,
  );
  // The Heys come at 0, 300 and 600 ms, and two of them count: if an ignored tap restarted the
  // wait, the third would be lost too. The Skips at 600 and 900 ms both count.
  for (const [name, pauseMs] of [
    ['Hey', 300],
    ['Hey', 300],
    ['Hey', 0],
    ['Skip', 300],
    ['Skip', 300],
  ] as const) {
    fireEvent.click(screen.getByRole('button', { name }));
    vi.advanceTimersByTime(pauseMs);
  }
  // Comes before the assertion, so that a failing one can't leave the clock faked.
  vi.useRealTimers();
  expect(onDecide.mock.calls.flat()).toEqual([1, 1, -1, -1]);
});
