import type { OtherPages } from './types';

export const otherPages: OtherPages = {
  peek: key => globalThis.localStorage?.getItem(key),
  listen(key, onChange) {
    if (typeof window === 'undefined') return;
    window.addEventListener('storage', event => event.key === key && onChange());
    // A page that the back button brings back has heard nothing meanwhile.
    window.addEventListener('pageshow', event => event.persisted && onChange());
  },
  openAhead() {
    const page = globalThis.window?.open();
    if (!page) return undefined;
    // Another site has no business with this one.
    page.opener = null;
    return page;
  },
  startOver: () => window.location.reload(),
  startOverOnline: () =>
    void fetch(window.location.href, { cache: 'no-store' }).then(
      ({ ok }) => ok && otherPages.startOver(),
      () => {},
    ),
};
