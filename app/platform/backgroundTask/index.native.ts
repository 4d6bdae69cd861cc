import BackgroundService from 'react-native-background-actions';

import type { RunInBackground } from './types';

export * from './types';

const OPTIONS = {
  taskName: 'Zephora',
  taskTitle: 'Zephora Spaces',
  taskDesc: 'Zephora Spaces',
  taskIcon: { name: 'ic_launcher', type: 'mipmap' },
  foregroundServiceType: ['microphone' as const],
};

export const runInBackground: RunInBackground = (ms, then) => {
  let isOver = false;
  const wait = () =>
    new Promise<void>(resolve =>
      setTimeout(() => {
        if (!isOver) then();
        resolve();
      }, ms),
    );
  // Android may refuse a service to an app that has left the screen. What then still runs waits all the same.
  const started = BackgroundService.start(wait, OPTIONS).catch(wait);
  return () => {
    isOver = true;
    void started.then(() => BackgroundService.stop());
  };
};
