import BackgroundService from 'react-native-background-actions';

import type { RunInBackground } from './types';

export * from './types';

const OPTIONS = {
  taskName: 'Zephora',
  taskTitle: 'Zephora Spaces',
  taskDesc: 'Zephora Spaces',
  taskIcon: { name: 'ic_launcher', type: 'mipmap' },
  // Android closes an app whose service names the microphone before somebody has allowed it, as while it is asked.
  foregroundServiceType: ['mediaPlayback' as const],
};

export const runInBackground: RunInBackground = (ms, then) => {
  let letSleep = () => {};
  const isOver = new Promise<void>(resolve => (letSleep = resolve));
  const timer = setTimeout(() => {
    then();
    letSleep();
  }, ms);
  // Only keeps the app awake. Android may refuse it to an app that has left the screen.
  BackgroundService.start(() => isOver, OPTIONS).catch(() => {});
  return () => {
    clearTimeout(timer);
    letSleep();
  };
};
