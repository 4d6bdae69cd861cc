import { Linking } from 'react-native';

import { config } from '../platform/config';
import type { PageAhead } from '../platform/otherPages/types';
import { log, toError } from './log';
import { maskUrl } from './redact';

const OWN_SCHEMES = ['zephora', config.VX_GOOGLE_URL_SCHEME].flatMap(scheme =>
  scheme ? `${scheme.toLowerCase()}:` : [],
);
const OUTSIDE_SCHEMES = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];

const schemeOf = (url: string) =>
  url
    .trim()
    .match(/^[a-z][a-z0-9+.-]*:/i)?.[0]
    .toLowerCase() ?? '';

/** The host of an address; empty when the text is none. */
export function hostOf(url: string): string {
  try {
    return new URL(url).hostname;
  } catch {
    return '';
  }
}

export const isOwnLink = (url: string) => OWN_SCHEMES.includes(schemeOf(url));

/** Links in records are typed by other users, so only these kinds may leave the app. */
export const mayOpen = (url: string) => isOwnLink(url) || OUTSIDE_SCHEMES.includes(schemeOf(url));

/** The address of a web page as people type it, often without its beginning. */
export const toWebAddress = (text: string) => (schemeOf(text) ? text : `https://${text.trim()}`);

/** Hands a link to the system, or to a page that waits for it; false when it may not or can't be opened. */
export async function openOutside(url: string, page?: PageAhead): Promise<boolean> {
  if (!mayOpen(url)) {
    log(`Not opening link of unknown kind: ${maskUrl(url)}`, true);
    return false;
  }
  try {
    if (page) page.location.replace(url.trim());
    else await Linking.openURL(url.trim());
    return true;
  } catch (error) {
    log(`Error opening url: ${maskUrl(url)} ${toError(error).message}`, true);
    return false;
  }
}
