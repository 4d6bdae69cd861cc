// @vitest-environment jsdom
import { act, render, renderHook } from '@testing-library/react';
import { useImperativeHandle, type ReactNode, type Ref } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { FeedOkoList, useIsEmpty } from './FeedOkoList';

/**
 * `vi.mock` is lifted above the imports, so what its factory uses has to be hoisted too, or it
 * would not be initialised yet.
 */
const scrollToTop = vi.hoisted(() => vi.fn());
const scrolled = vi.hoisted(() => ({ by: 0 }));
// This list draws nothing and offers just the two parts of the handle that an absence makes use
// of: the jump to the top and the scroll position, which each case sets through `scrolled.by`.
vi.mock('../lists/OkoList', () => ({
  OkoList: ({ ref }: { ref: Ref<object> }) => {
    useImperativeHandle(ref, () => ({ scrollToTop, scrollAnim: { get: () => scrolled.by } }));
    return null;
  },
}));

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

// Either sign is enough to count as reading on: loaded pages at position 0, or the first page
// alone at 3000, which has to be more than `WINDOW_HEIGHT`.
test.each([
  ['several pages', true, 0],
  ['the first page', false, 3000],
])(
  'whoever has read %s keeps their place for an hour, and finds the news on top the next day',
  (_, hasReadOn, by) => {
    // The hoisted mock is shared by both cases, so calls from the first would be counted in the
    // second.
    scrollToTop.mockClear();
    scrolled.by = by;
    vi.useFakeTimers();
    const state = vi.spyOn(document, 'visibilityState', 'get');
    const [onRefresh, onComeBack] = [vi.fn(), vi.fn()];
    render(
      <Provider store={createStore(rootReducer)}>
        <FeedOkoList data={[]} hasReadOn={hasReadOn} onRefresh={onRefresh} onComeBack={onComeBack} />
      </Provider>,
    );
    // One absence: the page is hidden, the faked clock moves on, then the page is visible again.
    // The counts add up over all absences so far, in the order come back, refresh, scroll to top.
    const beAwayFor = (hours: number) => {
      for (const now of ['hidden', 'visible'] as const) {
        state.mockReturnValue(now);
        act(() => void document.dispatchEvent(new Event('visibilitychange')));
        if (now === 'hidden') vi.advanceTimersByTime(hours * 3_600_000);
      }
      return [onComeBack, onRefresh, scrollToTop].map(({ mock }) => mock.calls.length);
    };
    // One hour gives the first count only. Twelve more leave it at 1 and add one refresh and one
    // jump to the top.
    expect(beAwayFor(1)).toEqual([1, 0, 0]);
    expect(beAwayFor(12)).toEqual([1, 1, 1]);
    vi.useRealTimers();
  },
);
