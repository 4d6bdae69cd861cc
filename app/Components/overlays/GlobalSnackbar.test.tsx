// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { syncEntities } from '../../state/entities';
import rootReducer, { type RootState } from '../../state/rootReducer';
import type { AnyAction } from '../../state/slice';
import { showChat } from '../../state/slices/convos';
import { dequeueGlobalSnack, enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { resetNotifBadgeCount } from '../../state/slices/notifications';
import { GlobalSnackbar } from './GlobalSnackbar';

/**
 * Nothing is measured in jsdom. Without initial metrics the provider would wait for a measurement
 * and draw no children.
 */
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
let opened: unknown[];
let store: ReturnType<typeof makeStore>;
const makeStore = () =>
  createStore((state: RootState | undefined, action: AnyAction) => {
    // Notes which links the app asks to open, on the way to the real reducer. It reads `opened` at
    // each dispatch, so the fresh array of every test is the one that fills.
    if (action.type === 'OPEN_URL') opened.push(action.payload);
    return rootReducer(state, action);
  });

beforeEach(() => {
  // Animations read the clock and ask for frames, so both have to move along with the timers. What
  // isn't listed stays real.
  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'requestAnimationFrame', 'performance', 'Date'],
  });
  opened = [];
  store = makeStore();
  // Every test starts with these three in the queue, put there before the first render.
  for (const text of ['first', 'second', 'third'])
    store.dispatch(enqueueGlobalSnack({ text, linkUrl: `zephora://${text}`, dismissText: 'Open' }));
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Provider store={store}>
        <GlobalSnackbar />
      </Provider>
    </SafeAreaProvider>,
  );
});
afterEach(() => void vi.useRealTimers());

/** In small steps, between which React draws. */
async function wait(ms: number) {
  // Snacks start their timers and animations after a render, so one big step would pass before the
  // next of them had begun. Times are rounded up to 50 ms: 120 would wait 150.
  for (let passed = 0; passed < ms; passed += 50) await act(() => vi.advanceTimersByTimeAsync(50));
}
/**
 * The whole queue in the store, with those that still wait, not just the one that is drawn.
 */
const shown = () => store.getState().globalSnacks.snacks.map(({ text }) => text);

test('of what comes often only the latest waits, and other news stays', () => {
  // Messages of one chat share a link, and this is how a later one finds the one it replaces.
  const announce = (messagePk: number, convoPk: number) =>
    enqueueGlobalSnack({ text: `message ${messagePk}`, messagePk, linkUrl: `zephora://convos/${convoPk}` });
  store.dispatch(enqueueGlobalSnack({ text: 'Theo said Hey, too!', linkUrl: 'zephora://convos/7' }));
  // Message 3 drives out message 1 of the same chat and queues up behind message 2. Theo's Hey has
  // the same link but no `messagePk`, and stays.
  for (const action of [announce(1, 7), announce(2, 8), announce(3, 7)]) store.dispatch(action);
  for (const text of ['Theo joined your crew', 'Vera joined your crew'])
    store.dispatch(enqueueGlobalSnack({ text, linkUrl: 'zephora://notifications' }));
  // Here the shared `kind` is enough for the later one to replace the earlier, although they are
  // about different people.
  for (const text of ['You just Heyed Ines', 'You just Heyed Kofi'])
    store.dispatch(enqueueGlobalSnack({ text, kind: 'hey', about: text }));
  // The second "Copied" adds nothing to the first. "Not sent" stands twice, as each is about
  // somebody else.
  for (const about of [undefined, undefined, 'Ines', 'Kofi'])
    store.dispatch(enqueueGlobalSnack({ text: about ? 'Not sent' : 'Copied', about }));
  // Leaves out the three snacks that each test starts with.
  expect(shown().slice(3)).toEqual([
    'Theo said Hey, too!',
    'message 2',
    'message 3',
    'Vera joined your crew',
    'You just Heyed Kofi',
    'Copied',
    'Not sent',
    'Not sent',
  ]);
});

test('snacks leave one after the other, each after its own time', async () => {
  // A snack takes between 5300 and 5500 ms until it is out of the queue, its way out included. The
  // next one's time starts after that, not when it was queued.
  await wait(5300);
  expect(shown()).toEqual(['first', 'second', 'third']);
  await wait(200);
  expect(shown()).toEqual(['second', 'third']);
  await wait(5500);
  expect(shown()).toEqual(['third']);
  // Running out of time must not count as a tap.
  expect(opened).toEqual([]);
});

test('after news the page below is free for a while, unless there is an answer to what the user did', async () => {
  const announce = (messagePk: number) =>
    act(() => {
      const linkUrl = 'zephora://convos/7';
      store.dispatch(enqueueGlobalSnack({ text: `message ${messagePk}`, messagePk, convoPk: 7, linkUrl }));
    });
  // `shown()` is read once, before the loop, so the number of rounds stays right while the queue
  // shrinks.
  act(() => {
    for (const _ of shown()) store.dispatch(dequeueGlobalSnack());
  });
  announce(1);
  announce(2);
  await wait(6000);
  expect(screen.queryByRole('status')).toBeNull();
  // 4500 ms later this one shows, so the pause is over by then.
  announce(3);
  await wait(4500);
  screen.getByText('message 3');
  announce(4);
  await wait(6000);
  expect(screen.queryByRole('status')).toBeNull();
  // Message 4 still waits out the pause. "Copied" is no news but an answer, and ends the pause:
  // the queue keeps its order, so message 4 shows within 100 ms and "Copied" after it has left.
  act(() => void store.dispatch(enqueueGlobalSnack({ text: 'Copied' })));
  await wait(100);
  screen.getByText('message 4');
  await wait(5500);
  screen.getByText('Copied');
});

test('a snack waits for whoever has left the app', async () => {
  // A jsdom page can't be hidden, so the getter is replaced and the event sent by hand.
  const isHidden = vi.spyOn(document, 'visibilityState', 'get');
  const turn = (state: DocumentVisibilityState) => {
    isHidden.mockReturnValue(state);
    act(() => void document.dispatchEvent(new Event('visibilitychange')));
  };
  await wait(1000);
  turn('hidden');
  await wait(10_000);
  turn('visible');
  // Visible for 1000 + 5000 ms by now, longer than a snack takes, and yet the first is still
  // there: its time starts anew on return instead of going on. The 500 ms below complete it.
  await wait(5000);
  expect(shown()).toEqual(['first', 'second', 'third']);
  await wait(500);
  expect(shown()).toEqual(['second', 'third']);
});

test('a tap removes only the one on screen, and opens its link', async () => {
  await wait(500);
  fireEvent.click(screen.getByText('first'));
  await wait(500);
  expect(shown()).toEqual(['second', 'third']);
  expect(opened).toEqual([{ url: 'zephora://first' }]);
});

test('a touch holds a snack that is on its way out', async () => {
  // Already leaving, but still in the queue: untouched, it would be gone by 5500.
  await wait(5300);
  fireEvent.mouseDown(screen.getByText('first'));
  await wait(1000);
  expect(shown()).toEqual(['first', 'second', 'third']);
  fireEvent.mouseUp(screen.getByText('first'));
  // `fireEvent` sends single events, so the click that a browser adds after a release has to be
  // sent as well.
  fireEvent.click(screen.getByText('first'));
  await wait(500);
  expect(opened).toEqual([{ url: 'zephora://first' }]);
});

test('a snack whose time is over lies under the finger that was on its way for a moment longer', async () => {
  // Reads the height from the inline style; upwards is negative. Without a transform the result is
  // `NaN`, which fails both checks instead of passing for 0.
  const riseOf = () => Number(/translateY\((.*)px\)/.exec(screen.getByRole('status').style.transform)?.[1]);
  await wait(4950);
  expect(riseOf()).toBe(0);
  await wait(250);
  expect(riseOf()).toBeGreaterThan(-30);
});

test('the action of a snack that is leaving already takes no other snack with it', async () => {
  // The tap falls into the way out, when the snack is about to be removed anyway. Were it removed
  // twice, "second" would go with it.
  await wait(5100);
  fireEvent.click(screen.getByText('Open'));
  await wait(1000);
  expect(shown()).toEqual(['second', 'third']);
});

test('the snacks of messages go when these are removed or their chat opens', async () => {
  const know = (message: object) =>
    store.dispatch(
      syncEntities({
        response: {
          entities: { privateMessages: { 7: { pk: 7, peep: 1, convo: 1, created_on: '', ...message } } },
        },
      }),
    );
  // Two ends for the same snacks: the message is removed, or its chat is opened.
  for (const end of [() => know({ active: false }), () => store.dispatch(showChat({ convoPk: 1 }))]) {
    act(() => {
      for (const _ of shown()) store.dispatch(dequeueGlobalSnack());
      // The first round leaves the message inactive, so the second has to bring it back before it
      // queues snacks for it.
      know({ active: true });
      // Two different texts for one message both stay in the queue, and both have to go with it.
      // "No line" belongs to no message and must survive.
      for (const text of ['Wrong', 'window'])
        store.dispatch(enqueueGlobalSnack({ text, messagePk: 7, convoPk: 1 }));
      store.dispatch(enqueueGlobalSnack({ text: 'No line' }));
    });
    await wait(500);
    expect(shown()).toEqual(['Wrong', 'window', 'No line']);
    act(() => void end());
    expect(shown()).toEqual(['No line']);
  }
});

test('news that waits goes when the list of notifications or its chat opens', () => {
  store.dispatch(enqueueGlobalSnack({ text: 'Theo joined your crew', linkUrl: 'zephora://notifications' }));
  store.dispatch(enqueueGlobalSnack({ text: 'Bring a towel', convoPk: 7 }));
  // Checked right after the dispatches, without any time passing. The badge reset takes the snack
  // that links to the notifications, `showChat` the one with its `convoPk`; the first three have
  // neither.
  store.dispatch(resetNotifBadgeCount());
  store.dispatch(showChat({ convoPk: 7 }));
  expect(shown()).toEqual(['first', 'second', 'third']);
});
