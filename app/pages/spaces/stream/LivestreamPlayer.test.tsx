// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import type { VideoProps } from '../../../platform/video';
import rootReducer from '../../../state/rootReducer';
import { LivestreamPlayer } from './LivestreamPlayer';

/**
 * Must be hoisted: vi.mock is moved above the imports, and its factory could not reach an ordinary
 * constant declared here.
 */
const players = vi.hoisted(() => [] as VideoProps[]);
vi.mock('../../../platform/video', () => ({
  Video(props: VideoProps) {
    // The initializer runs once per mount, so a redraw adds nothing and the length of the list
    // counts the players mounted so far.
    useState(() => players.push(props));
    return null;
  },
}));

const STREAM = { livestream_url: 'https://files.test/stream.m3u8' };

test('a stream begins anew when its player has given it up, and when its viewer wants it after a call', async () => {
  vi.useFakeTimers();
  render(
    <Provider store={createStore(rootReducer)}>
      <LivestreamPlayer livestreamData={STREAM} />
    </Provider>,
  );
  // Lets the promise of the stream's address settle; until then no player is drawn.
  await act(() => vi.advanceTimersByTimeAsync(0));
  // Reports to the newest player, then waits 5000 ms, well past the 2000 ms after which a failed
  // one is replaced.
  const tell = async (report: (player: VideoProps) => void) => {
    act(() => report(players[players.length - 1]));
    await act(() => vi.advanceTimersByTimeAsync(5000));
    return players.length;
  };
  const fail = (player: VideoProps) => player.onError?.('Gone');
  // Nothing has played yet, so the failure brings no second player.
  expect(await tell(fail)).toBe(1);
  fireEvent.click(screen.getByRole('button', { name: 'Restart', hidden: true }));
  expect(await tell(player => player.onReady?.())).toBe(2);
  expect(await tell(fail)).toBe(3);
  // The third player was never ready, but the second was, and that still counts.
  expect(await tell(fail)).toBe(4);

  await tell(player => player.onStop?.());
  await tell(player => player.onPlayingChange?.(true));
  expect(screen.queryByRole('button', { name: 'Play' })).toBeNull();
  await tell(player => player.onStop?.());
  fireEvent.click(screen.getByRole('button', { name: 'Play' }));
  expect(players).toHaveLength(5);
  expect(screen.queryByRole('button', { name: 'Play' })).toBeNull();
});
