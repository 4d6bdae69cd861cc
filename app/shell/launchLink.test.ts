// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { Linking, Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';

import { BRANCH_HOSTNAME } from '../foundation/addresses';
import { restart } from '../platform/restart';
import { openUrl } from '../state/navigationActions';
import { forgetLaunchLinks, openLaunchLink, useTakenLinks } from './launchLink';

vi.mock('../navigation/helpers', () => ({
  navigationRef: {
    isReady: () => true,
    addListener(_: string, onState: () => void) {
      onState();
      return () => {};
    },
  },
}));

afterEach(() => void (Platform.OS = 'web'));

test('a phone opens the link that launched the app, once in each window, and leaves short links to their service', async () => {
  Platform.OS = 'ios';
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const getInitialURL = vi.spyOn(Linking, 'getInitialURL');
  const dispatch = vi.fn();

  getInitialURL.mockResolvedValue(`https://${BRANCH_HOSTNAME}/x7Fq`);
  await openLaunchLink(dispatch, 1);
  expect(dispatch).not.toHaveBeenCalled();

  getInitialURL.mockResolvedValue('zephora://peeps/12');
  await openLaunchLink(dispatch, 1);
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(openUrl({ url: 'zephora://peeps/12' }));

  forgetLaunchLinks();
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledTimes(2);

  const listen = vi.spyOn(Linking, 'addEventListener');
  renderHook(useTakenLinks);
  listen.mock.calls[0][1]({ url: 'zephora://plans/3' });
  getInitialURL.mockResolvedValue('zephora://plans/3');
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledTimes(2);
});

test('a browser that refuses to keep anything follows its link', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(restart, 'takeNote').mockRejectedValueOnce(new Error('Access is denied'));
  window.history.replaceState(null, '', '/plans/5');
  const dispatch = vi.fn();
  await openLaunchLink(dispatch, 1);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(openUrl({ url: 'zephora://plans/5' }));
});

test('a phone that starts anew on its first page stays there, whatever link it was launched by', async () => {
  Platform.OS = 'android';
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue('zephora://plans/8');
  vi.spyOn(restart, 'takeNote').mockResolvedValueOnce('[]');
  const dispatch = vi.fn();
  await openLaunchLink(dispatch, 1);
  expect(dispatch).not.toHaveBeenCalled();
});
