import branch, { type BranchSubscriptionEvent } from 'react-native-branch';
import { expect, test, vi } from 'vitest';

import { shortLinks } from './index.native';

vi.mock('react-native-branch', () => ({ default: { subscribe: vi.fn() } }));

test('a link that is pressed on Android has not failed while its answer is still to come', () => {
  const listener = vi.fn();
  shortLinks.subscribe(listener);
  const tell = vi.mocked(branch.subscribe).mock.lastCall?.[0] as (event: BranchSubscriptionEvent) => void;
  const nothing = { params: undefined, uri: undefined } as unknown as BranchSubscriptionEvent;
  tell({ ...nothing, error: 'Warning. Session initialization already happened.' });
  expect(listener).not.toHaveBeenCalled();
  tell({ ...nothing, error: 'No network' });
  expect(listener).toHaveBeenCalledWith(expect.objectContaining({ error: 'No network' }));
});
