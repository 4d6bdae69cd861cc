import type { OtherPages } from './types';

export const otherPages: OtherPages = {
  peek: key => globalThis.localStorage?.getItem(key),
  listen(key, onChange) {
    if (typeof window === 'undefined') return;
    window.addEventListener('storage', event => event.key === key && onChange());
    // A page that the back button brings back has heard nothing meanwhile.
    window.addEventListener('pageshow', event => event.persisted && onChange());
  },
  startOver: () => window.location.reload(),
  startOverOnline: () =>
    void fetch(window.location.href, { cache: 'no-store' }).then(
      ({ ok }) => ok && otherPages.startOver(),
      () => {},
    ),
};
