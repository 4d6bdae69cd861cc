import { useCallback } from 'react';
import { useDispatch } from 'react-redux';

import { INTERCEPTED_DOMAINS } from '../foundation/addresses';
import { now } from '../foundation/clock';
import { log } from '../foundation/log';
import { hostOf } from '../foundation/outsideLinks';
import { maskUrl } from '../foundation/redact';
import { shortLinks } from '../platform/shortLinks';
import { openUrl } from '../state/navigationActions';
import { rememberScreen } from '../state/sequels';
import { forgetLastLink, sayOfLink } from '../state/slices/globalSnacks';

export const isShortLink = (url: string) =>
  INTERCEPTED_DOMAINS.includes(hostOf(url)) || shortLinks.isOwn(url);

const SLOW_MS = 700;
const LONGEST_WAIT_MS = 30_000;

interface Press {
  atMs: number;
  isInFront: () => boolean;
  endHint: () => void;
}
let press: Press | undefined;

/** Who waits for what the link service tells next. It answers them like those who come from outside the app. */
export function takePress(): Press | undefined {
  const last = press;
  press = undefined;
  last?.endHint();
  return last && now() - last.atMs < LONGEST_WAIT_MS ? last : undefined;
}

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
      takePress();
      const isInFront = rememberScreen();
      const hint = setTimeout(() => {
        if (isInFront()) dispatch(sayOfLink('Opening…'));
      }, SLOW_MS);
      const endHint = () => {
        clearTimeout(hint);
        dispatch(forgetLastLink);
      };
      press = { atMs: now(), isInFront, endHint };
      // The answer arrives through the subscription of `useHandleUrls`.
      void shortLinks.open(url);
    },
    [dispatch],
  );
}
