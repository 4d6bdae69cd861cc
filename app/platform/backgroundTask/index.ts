import type { RunInBackground } from './types';

export * from './types';

export const runInBackground: RunInBackground = (ms, then) => {
  const timer = setTimeout(then, ms);
  return () => clearTimeout(timer);
};
