import type { HasListener, Speak } from './types';

const BEGINS_MS = 100;
const ENDS_MS = 1500;

export const speak: Speak = text => {
  const region = document.createElement('div');
  region.setAttribute('aria-live', 'polite');
  region.style.cssText = 'position: fixed; width: 1px; height: 1px; overflow: hidden; opacity: 0';
  // A dialog silences all around it.
  (document.querySelector('[aria-modal=true]:not([inert] *)') ?? document.body).append(region);
  // What it begins with would not be read, only what changes.
  setTimeout(() => region.append(text), BEGINS_MS);
  setTimeout(() => region.remove(), ENDS_MS);
};

export const hasListener: HasListener = async () => false;
