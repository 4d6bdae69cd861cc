// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Linking, Platform } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { INTERCEPTED_DOMAINS } from '../foundation/addresses';
import { push, type PushMessage } from '../platform/push';
import { shortLinks, type ShortLinkDelivery } from '../platform/shortLinks';
import { followRoutes } from '../state/sequels';
import type { AnyAction } from '../state/slice';
import { useEventEmitterListener, useHandleNotifications, useHandleUrls } from './arrivals';
import { useGoToUrl } from './useGoToUrl';

/**
 * Collects what the hooks dispatch. The stores made by `wrapper` all write here, so a test can
 * render two hooks and check them together.
 */
let actions: AnyAction[];
const lines: string[] = [];

const wrapper = ({ children }: { children: ReactNode }) => {
  const store = createStore((_: object = {}, action: AnyAction) => {
    // Redux sends actions of its own, whose types begin with `@@`, when a store is created; they
    // would spoil the exact comparisons below. The state itself stays empty.
    if (!action.type.startsWith('@@')) actions.push(action);
    return {};
  });
  return <Provider store={store}>{children}</Provider>;
};

beforeEach(() => {
  actions = [];
  // The console mocks keep writing to this one array, so it is emptied rather than replaced.
  lines.length = 0;
  for (const level of ['info', 'warn'] as const)
    vi.spyOn(console, level).mockImplementation((line: string) => void lines.push(line));
});

// The second case shows that just the first `://` of a path becomes a slash. The last two open
// nothing: one has no path, the other is an error about an address that is no short link.
test.each<[ShortLinkDelivery, string | undefined]>([
  [{ params: { $deeplink_path: 'plans/7' } }, 'zephora://plans/7'],
  [{ params: { $deeplink_path: 'a://b://c' } }, 'zephora://a/b://c'],
  [{ params: { '~channel': 'x' } }, undefined],
  [{ error: 'no network', uri: 'https://x.test/?code=1' }, undefined],
])('the short link %j opens %s', (delivery, url) => {
  let deliver: (delivery: ShortLinkDelivery) => void = () => {};
  // Catches the listener that the hook registers, so that the test decides when a delivery comes.
  vi.spyOn(shortLinks, 'subscribe').mockImplementation(listener => {
    deliver = listener;
    return () => {};
  });
  renderHook(() => useHandleUrls(), { wrapper });
  deliver(delivery);
  expect(actions).toEqual(url ? [{ type: 'OPEN_URL', payload: { url } }] : []);
  // Matters for the error case, whose address has a `code` in its query: the log line may name the
  // address only in its masked form.
  expect(lines.join()).not.toContain('code=1');
});

// No press in a text precedes these errors, so the address alone decides: a short link is worth a
// message, an address of the app's own scheme or none at all is not.
test.each([
  [`https://${INTERCEPTED_DOMAINS[0]}/abc`, 1],
  ['zephora://plans/7', 0],
  [undefined, 0],
])('the user hears of a failure with %s: %d', (uri, count) => {
  const subscribe = vi.spyOn(shortLinks, 'subscribe');
  renderHook(() => useHandleUrls(), { wrapper });
  subscribe.mock.lastCall?.[0]({ error: 'no network', uri });
  expect(actions.filter(({ type }) => type === 'ENQUEUE_GLOBAL_SNACK')).toHaveLength(count);
});

test('the system and the link service hand over a short link only once', () => {
  const listen = vi.spyOn(Linking, 'addEventListener');
  renderHook(() => useHandleUrls(), { wrapper });
  // The second argument of `addEventListener` is the hook's handler for links that the system
  // hands over.
  const [, openSystemLink] = listen.mock.calls[0];
  openSystemLink({ url: `https://${INTERCEPTED_DOMAINS[0]}/abc` });
  // Nothing is dispatched yet, since the same link is expected from the link service; opening it
  // here too would open it twice.
  expect(actions).toEqual([]);
  openSystemLink({ url: 'zephora://plans/7?referrer=x' });
  expect(actions).toEqual([{ type: 'OPEN_URL', payload: { url: 'zephora://plans/7?referrer=x' } }]);
});

test('a short link in a text is resolved first', () => {
  // The mock resolves without delivering anything, so no action can follow the press within this
  // test.
  const open = vi.spyOn(shortLinks, 'open').mockResolvedValue();
  const { result } = renderHook(() => useGoToUrl(), { wrapper });
  result.current(`https://${INTERCEPTED_DOMAINS[1]}/abc`);
  expect(open).toHaveBeenCalledOnce();
  expect(actions).toEqual([]);
  // Only the host decides, whatever else the address says.
  result.current(`https://${INTERCEPTED_DOMAINS[1]}@evil.test/`, { a: 'b' });
  // What stands before the `@` is user information, so the host is `evil.test`. The address is not
  // resolved, and goes on as an ordinary one with a single action.
  expect(open).toHaveBeenCalledOnce();
  expect(actions).toHaveLength(1);
});

test('a short link that was pressed in a text leads nobody away from where they have gone meanwhile', () => {
  let key = 'chat';
  // Stands in for the navigation: changing `key` between a press and its delivery means that the
  // user has gone to another screen.
  followRoutes(() => ({ routes: [{ name: 'any', key }] }));
  vi.spyOn(shortLinks, 'open').mockResolvedValue();
  const subscribe = vi.spyOn(shortLinks, 'subscribe');
  renderHook(() => useHandleUrls(), { wrapper });
  // Empties `actions` first, so that the type returned belongs to this delivery and not to an
  // earlier one.
  const deliver = () => {
    actions = [];
    subscribe.mock.lastCall?.[0]({ params: { $deeplink_path: 'plans/7' } });
    return actions.at(-1)?.type;
  };
  const { result } = renderHook(() => useGoToUrl(), { wrapper });
  const press = () => result.current(`https://${INTERCEPTED_DOMAINS[0]}/abc`);
  press();
  // The route is still `chat`, as at the press, so the link opens directly.
  expect(deliver()).toBe('OPEN_URL');
  press();
  key = 'home';
  // The press was made in `chat` and the delivery finds `home`, so the link is merely offered in a
  // snack. The delivery also uses up the press, and so the next one opens although the route is
  // still `home`.
  expect(deliver()).toBe('ENQUEUE_GLOBAL_SNACK');
  // This one comes from outside.
  expect(deliver()).toBe('OPEN_URL');
});

test('push messages say whether the app was open, and tokens stay out of the log', async () => {
  const message: PushMessage = { data: { custom: '{}' } };
  const listeners: Record<string, (value: never) => void> = {};
  vi.spyOn(push, 'getInitialMessage').mockResolvedValue(message);
  for (const name of ['onOpened', 'onForegroundMessage', 'onTokenRefresh'] as const)
    vi.spyOn(push, name).mockImplementation((listener: (value: never) => void) => {
      // Keeps each listener under its name until its unsubscribe function deletes it, which lets
      // the end of the test see whether any is left.
      listeners[name] = listener;
      return () => void delete listeners[name];
    });

  const { unmount } = renderHook(() => useHandleNotifications(), { wrapper });
  // Gives the promise of the initial message time to resolve, so its action comes before those of
  // the listeners called next.
  await act(async () => {});
  listeners.onForegroundMessage(message as never);
  listeners.onTokenRefresh('secret-token' as never);
  listeners.onTokenRefresh('' as never);
  expect(actions).toEqual([
    { type: 'RECEIVE_NOTIFICATION', payload: { message, isForeground: false } },
    { type: 'RECEIVE_NOTIFICATION', payload: { message, isForeground: true } },
    { type: 'UPDATE_REMOTE_NOTIFICATION_STATUS', payload: { fcmToken: 'secret-token' } },
  ]);
  expect(lines.join()).not.toContain('secret-token');
  unmount();
  // Empty only if unmounting has ended all three subscriptions.
  expect(listeners).toEqual({});
});

test('the native side speaks on iOS only', () => {
  // States the premise of the test: without an override the platform is not iOS.
  expect(Platform.OS).toBe('web');
  // The hook throws while rendering, which React also reports on the console; the mock keeps that
  // out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(() => useEventEmitterListener('okoGameFinished', () => {}))).toThrow(
    'can only use useEventEmitterListener on ios',
  );
});
