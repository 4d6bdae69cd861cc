// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, expect, test, vi } from 'vitest';

import { getAndUploadSystemContactsConf } from '../../state/requestConfs';
import rootReducer from '../../state/rootReducer';
import { systemContactsRetrieved } from '../../state/slices/contacts';
import { setIsContactsAuthorized } from '../../state/slices/user';
import { useArrivingContacts } from './useArrivingContacts';

// Runs after a failed test as well, so fake timers don't leak into the next one.
afterEach(() => void vi.useRealTimers());

test('contacts are awaited for 15 s, and once more when they reach the server late', () => {
  // Must come before the hook is rendered, or its timeout and interval would run on the real
  // clock.
  vi.useFakeTimers();
  const store = createStore(rootReducer);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const fetchFeedInitial = vi.fn();
  const takeInNews = vi.fn();
  // Nothing is refreshing and nobody has read on, so only the hook's own wait decides whether it
  // asks. The total is the prop that changes.
  const { result, rerender } = renderHook(
    (totalCount: number) =>
      useArrivingContacts({ totalCount, refreshing: false, hasReadOn: false, fetchFeedInitial, takeInNews }),
    { wrapper, initialProps: 0 },
  );
  // Counts the fetches within a span. Each second gets its own `act`, so that state changes and
  // effects settle before the next tick.
  const asksIn = (seconds: number) => {
    fetchFeedInitial.mockClear();
    for (let second = 0; second < seconds; second++) act(() => vi.advanceTimersByTime(1000));
    return fetchFeedInitial.mock.calls.length;
  };
  const phoneNumbers = [{ label: 'home', number: '5550101' }];
  const contacts = [{ recordID: 'a', givenName: 'Ada', familyName: '', phoneNumbers }];
  act(() => {
    store.dispatch(setIsContactsAuthorized({ isContactsAuthorized: true }));
    store.dispatch(systemContactsRetrieved({ contacts, nowDateISO: new Date().toISOString() }));
  });
  // One fetch a second while the 15 s last. In the following span the wait ends, and whether the
  // tick at that very moment still fires is left open, hence fewer than 2.
  expect(asksIn(14)).toBe(14);
  expect(asksIn(10)).toBeLessThan(2);
  expect(result.current).toBe(false);

  // The upload changes the key of the wait, so it begins anew. One of one contact is then 100
  // percent, above the limit of 90, which stops the asking before the time is up.
  act(() => void store.dispatch(getAndUploadSystemContactsConf.successAction({ response: null })));
  expect(asksIn(2)).toBe(2);
  rerender(1);
  expect(asksIn(5)).toBe(0);
});
