/*
 * Keeps nothing awake: `runInBackground` is a plain timer that its returned function cancels,
 * `finish` and `stayAwake` hand back the very promise they were given, and `followAbsence` answers
 * that nobody was away.
 */
import type { Finish, FollowAbsence, RunInBackground, StayAwake } from './types';

export * from './types';

export const runInBackground: RunInBackground = (ms, then) => {
  const timer = setTimeout(then, ms);
  return () => clearTimeout(timer);
};

export const finish: Finish = work => work;

export const followAbsence: FollowAbsence = () => async () => false;

export const stayAwake: StayAwake = work => work;
