import { cleanup } from '@testing-library/react';
import { afterAll, afterEach, vi } from 'vitest';

afterEach(cleanup);

const TURNS = 10;

if (typeof window !== 'undefined') {
  // A closed dialog hands back the focus and the "back" button a little later, and the page goes with the file.
  afterAll(async () => {
    vi.useRealTimers();
    for (let turn = 0; turn < TURNS; turn++) await new Promise(done => setTimeout(done));
  });
  window.matchMedia ??= query =>
    ({
      matches: false,
      media: query,
      addEventListener() {},
      removeEventListener() {},
    }) as unknown as MediaQueryList;
  window.ResizeObserver ??= class {
    observe() {}
    unobserve() {}
    disconnect() {}
  };
}
