import type { Restart } from './types';

/** A browser short of memory ends a page that lies behind others without a word, and loads it again as if by "Back". */
const AGAIN: NavigationTimingType[] = ['reload', 'back_forward'];

export const restart: Restart = {
  prepare({ key, getNote }) {
    const keep = () => window.sessionStorage.setItem(key, getNote());
    const keepWhenHidden = () => document.visibilityState === 'hidden' && keep();
    window.addEventListener('pagehide', keep);
    document.addEventListener('visibilitychange', keepWhenHidden);
    return () => {
      window.removeEventListener('pagehide', keep);
      document.removeEventListener('visibilitychange', keepWhenHidden);
    };
  },
  async takeNote(key) {
    const note = window.sessionStorage.getItem(key);
    window.sessionStorage.removeItem(key);
    const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return AGAIN.includes(load?.type) ? note : null;
  },
};
