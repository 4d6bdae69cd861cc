import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { AppState, Platform } from 'react-native';

import type { Finish, FollowAbsence, RunInBackground, StayAwake } from './types';

export * from './types';

const OPTIONS = {
  taskName: 'Zephora',
  taskTitle: 'Zephora Spaces',
  taskDesc: 'Zephora Spaces',
  // Android shows an icon's outline alone: of the app's own, a blank disc.
  taskIcon: { name: 'notification_icon', type: 'drawable' },
  // Else Android lets nobody hear who has just left the app.
  foregroundServiceType: ['mediaPlayback' as const, 'microphone' as const],
};

export const runInBackground: RunInBackground = (ms, then) => {
  let letSleep = () => {};
  const isOver = new Promise<void>(resolve => (letSleep = resolve));
  const timer = setTimeout(() => {
    then();
    letSleep();
  }, ms);
  // Only keeps the app awake. Android may refuse it to an app that has left the screen.
  import('react-native-background-actions')
    .then(library => library.default.start(() => isOver, OPTIONS))
    .catch(() => {});
  return () => {
    clearTimeout(timer);
    letSleep();
  };
};

/** An iPhone allows no more. */
const LONGEST_MS = 30_000;
/** One thing may lead to the next, as a photo to its words. */
const NEXT_MS = 1000;

let underWay = 0;
let letSleep = () => {};

let numAbsences = 0;
let back = Promise.resolve();
let comeBack = () => {};

AppState.addEventListener('change', state => {
  if (state === 'active') comeBack();
  if (state !== 'background') return;
  numAbsences++;
  comeBack();
  back = new Promise(resolve => (comeBack = resolve));
  if (Platform.OS === 'ios' && underWay > 0) letSleep = runInBackground(LONGEST_MS, () => {});
});

export const followAbsence: FollowAbsence = () => {
  const before = numAbsences;
  return async () => {
    if (numAbsences === before) return false;
    await back;
    return true;
  };
};

export const finish: Finish = async work => {
  underWay++;
  try {
    return await work;
  } finally {
    underWay--;
    setTimeout(() => void (underWay === 0 && letSleep()), NEXT_MS);
  }
};

/** Some work never ends, such as a choice of photos that another page has put away. */
const LONGEST_AWAKE_MS = 10 * 60_000;

let numAwake = 0;

export const stayAwake: StayAwake = async work => {
  if (Platform.OS !== 'ios') return work;
  const tag = `work ${++numAwake}`;
  const letScreenSleep = () => void deactivateKeepAwake(tag).catch(() => {});
  activateKeepAwakeAsync(tag).catch(() => {});
  const timer = setTimeout(letScreenSleep, LONGEST_AWAKE_MS);
  try {
    return await work;
  } finally {
    clearTimeout(timer);
    letScreenSleep();
  }
};
