/*
 * Tests when the sound goes back to other apps, with the app's state and the volume library
 * replaced. Calls to the library are noted as words in `asked`; a test acts, lets the timers run
 * and looks at the last note.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { sound } from './sound';

const asked = vi.hoisted(() => [] as string[]);
const app = vi.hoisted(() => ({ state: 'active', change: (_state: string) => {} }));
vi.mock('react-native', () => ({
  AppState: {
    get currentState() {
      return app.state;
    },
    addEventListener: (_: string, listener: typeof app.change) => (app.change = listener),
  },
}));
vi.mock('react-native-volume-manager', () => {
  const note = async (...words: unknown[]) => void asked.push(words.join(' '));
  const setActive = (isActive: boolean) => note(isActive ? 'take' : 'give back');
  return { VolumeManager: { setMode: note, setCategory: note, setActive } };
});

vi.useFakeTimers();
/**
 * Two seconds outlast the delay of one before the sound is given back. The notes are emptied, so
 * undefined means that nothing was asked since the last look.
 */
const whatFollows = async () => {
  await vi.advanceTimersByTimeAsync(2000);
  return asked.splice(0).at(-1);
};
afterEach(whatFollows);

test('other apps go on with their music after the last video that was heard', async () => {
  const endSilent = sound.playVideo(false);
  endSilent();
  expect(await whatFollows()).toBeUndefined();
  const endFirst = sound.playVideo(true);
  const endSecond = sound.playVideo(false);
  endFirst();
  // The silent video still counts as playing, so nothing is given back yet.
  expect(await whatFollows()).toBeUndefined();
  endSecond();
  expect(await whatFollows()).toBe('give back');
});

test('a video that is watched over a talk leaves it its microphone, and other apps wait for the end of the room', async () => {
  await sound.setMingleMode();
  sound.playVideo(true)();
  expect(await whatFollows()).toBe('VideoChat');
  sound.endRoom();
  expect(await whatFollows()).toBe('give back');
});

test('other apps also go on while the viewer of a video is away, and once more when it has ended', async () => {
  const end = sound.playVideo(true);
  app.change((app.state = 'background'));
  // One video is still counted, so the sound stays marked as taken, and its end gives it back
  // again.
  expect(await whatFollows()).toBe('give back');
  app.change((app.state = 'active'));
  expect(await whatFollows()).toBeUndefined();
  end();
  expect(await whatFollows()).toBe('give back');
});
