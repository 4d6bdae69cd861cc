import { useCallback } from 'react';
import { useDispatch } from 'react-redux';

import { INTERCEPTED_DOMAINS } from '../foundation/addresses';
import { log } from '../foundation/log';
import { hostOf } from '../foundation/outsideLinks';
import { maskUrl } from '../foundation/redact';
import { shortLinks } from '../platform/shortLinks';
import { openUrl } from '../state/navigationActions';

export const isShortLink = (url: string) =>
  INTERCEPTED_DOMAINS.includes(hostOf(url)) || shortLinks.isOwn(url);

/** Gives a call that opens a link which was tapped in a text. */
export function useGoToUrl() {
  const dispatch = useDispatch();
  return useCallback(
    (url: string, params?: Record<string, string>) => {
      log(`Opening url from text: ${maskUrl(url)}`);
      if (!isShortLink(url)) {
        dispatch(openUrl({ url, params }));
        return;
      }
      log(`Intercepted domain: ${hostOf(url)}`);
      // The answer arrives through the subscription of `useHandleUrls`.
      void shortLinks.open(url);
    },
    [dispatch],
  );
}
