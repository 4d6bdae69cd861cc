// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';

import { push } from '.';

vi.mock('../config', () => ({ config: { ZEPHORA_API_URL: 'http://zephora.test' } }));
vi.mock('../identity', () => ({ identity: { getIdToken: async () => 'token' } }));

/**
 * The sockets that were opened, in order, so that the test can play the server by calling their
 * handlers.
 */
const lines: Line[] = [];
class Line {
  onopen?: () => void;
  onclose?: () => void;
  constructor() {
    lines.push(this);
  }
  send() {}
  /**
   * Closing calls no `onclose`, so the reconnect after a sleep has to come about without it.
   */
  close() {}
}

test('whoever listens hears that a line is back, and whether others may have been lost in a sleep', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', Line);
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  const turn = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  const returned = vi.fn();
  push.onReturn(returned);
  // `onReturn` alone opens no line; this listener does.
  const stopListening = push.onForegroundMessage(() => {});
  const open = async () => {
    // Four seconds let a waiting reconnect fire. The newest line then opens, and an empty list
    // means that nobody was told of a return.
    await vi.advanceTimersByTimeAsync(4000);
    lines.at(-1)?.onopen?.();
    return returned.mock.calls.splice(0).flat();
  };
  expect(await open()).toEqual([]);

  lines.at(-1)?.onclose?.();
  expect(await open()).toEqual([false]);

  turn('hidden');
  // A minute exceeds the ten seconds for which a line is relied on, so the return opens a third
  // one.
  await vi.advanceTimersByTimeAsync(60_000);
  turn('visible');
  expect(await open()).toEqual([true]);
  expect(lines).toHaveLength(3);

  // Whoever signs in next must not get the messages of the one before.
  const close = vi.spyOn(Line.prototype, 'close');
  stopListening();
  expect(close).toHaveBeenCalledOnce();
});
