import type { Restart } from './types';

export const restart: Restart = {
  prepare({ key, getNote }) {
    const keep = () => window.sessionStorage.setItem(key, getNote());
    window.addEventListener('pagehide', keep);
    return () => window.removeEventListener('pagehide', keep);
  },
  async takeNote(key) {
    const note = window.sessionStorage.getItem(key);
    window.sessionStorage.removeItem(key);
    const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return load?.type === 'reload' ? note : null;
  },
};
