// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { Linking, Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';

import { BRANCH_HOSTNAME } from '../foundation/addresses';
import { restart } from '../platform/restart';
import { openUrl } from '../state/navigationActions';
import { useKeepPage } from './keptPage';
import { forgetLaunchLinks, openLaunchLink, useTakenLinks } from './launchLink';

// The same person as the 1 that the tests pass to openLaunchLink, so useKeepPage and takeWaysBack
// name the same note.
vi.mock('../hooks/lookups', () => ({ useCurrentPeepPk: () => 1 }));
// No store is needed here: getNote asks for it only where justSpaces is set.
vi.mock('react-redux', () => ({ useStore: () => undefined }));
vi.mock('../navigation/helpers', () => ({
  navigationRef: {
    isReady: () => true,
    getRootState: () => ({ routes: [{ name: 'profile' }] }),
    addListener(_: string, onState: () => void) {
      // Answers at once, so that open does not wait out its two seconds for every action.
      onState();
      return () => {};
    },
  },
}));

// Tests that set no platform of their own go through the browser's branch of takeLink.
afterEach(() => void (Platform.OS = 'web'));

test('a phone opens the link that launched the app, once in each window, and leaves short links to their service', async () => {
  Platform.OS = 'ios';
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const getInitialURL = vi.spyOn(Linking, 'getInitialURL');
  const dispatch = vi.fn();

  // isShortLink turns this one away before it is added to the taken links.
  getInitialURL.mockResolvedValue(`https://${BRANCH_HOSTNAME}/x7Fq`);
  await openLaunchLink(dispatch, 1);
  expect(dispatch).not.toHaveBeenCalled();

  getInitialURL.mockResolvedValue('zephora://peeps/12');
  await openLaunchLink(dispatch, 1);
  // The second call finds the link among the taken ones.
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(openUrl({ url: 'zephora://peeps/12' }));

  forgetLaunchLinks();
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledTimes(2);

  const listen = vi.spyOn(Linking, 'addEventListener');
  renderHook(useTakenLinks);
  // Plays the system's part: the link reaches a running app, and the handler only marks it as
  // taken. The call below then gets no link from takeLink, and the count stays at two.
  listen.mock.calls[0][1]({ url: 'zephora://plans/3' });
  getInitialURL.mockResolvedValue('zephora://plans/3');
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledTimes(2);
});

test('a browser that refuses to keep anything follows its link', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // takeWaysBack turns the refusal into "no note"; thrown further, it would cost the link as well.
  vi.spyOn(restart, 'takeNote').mockRejectedValueOnce(new Error('Access is denied'));
  window.history.replaceState(null, '', '/plans/5');
  const dispatch = vi.fn();
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(openUrl({ url: 'zephora://plans/5' }));
});

test('a phone that starts anew on its first page stays there, whatever link it was launched by', async () => {
  Platform.OS = 'android';
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue('zephora://plans/8');
  // An empty list is still a note. It parses to [] and not to undefined, so on a phone the link is
  // dropped and nothing is dispatched.
  vi.spyOn(restart, 'takeNote').mockResolvedValueOnce('[]');
  const dispatch = vi.fn();
  await openLaunchLink(dispatch, 1);
  expect(dispatch).not.toHaveBeenCalled();
});

test('a page that the browser loads a second time while it opens still leads to where one was', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const note = JSON.stringify([openUrl({ url: 'zephora://convos/7' })]);
  vi.spyOn(restart, 'takeNote').mockResolvedValueOnce(note);
  const prepare = vi.spyOn(restart, 'prepare');
  renderHook(useKeepPage);
  const { getNote } = prepare.mock.calls[0][0];
  const notes: string[] = [];
  const dispatch = vi.fn();
  // Asks for the note in the middle of opening, when the one just taken must come back unchanged.
  dispatch.mockImplementation(() => void notes.push(getNote()));
  await openLaunchLink(dispatch, 1);
  expect(notes).toEqual([note]);
  // endWaysBack has run by now, so the note is made from the navigation state again.
  expect(getNote()).toContain('profile');
});
