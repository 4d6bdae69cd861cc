import type { Splash } from './types';

export * from './types';

const FADE_MS = 220;

// The page itself carries the logo, so that something shows before any script has run.
const find = () => globalThis.document?.getElementById('splash');

export const splash: Splash = {
  hide() {
    const logo = find();
    if (!logo) return;
    logo.style.opacity = '0';
    logo.style.pointerEvents = 'none';
    setTimeout(() => logo.remove(), FADE_MS);
  },
  isShown: () => !!find(),
};
