import { config } from '../config';
import type { ShortLinkDelivery, ShortLinks } from './types';

export * from './types';

const listeners = new Set<(delivery: ShortLinkDelivery) => void>();

const deliver = (delivery: ShortLinkDelivery) => listeners.forEach(listener => listener(delivery));

/** A line can die without a word, and whoever waits for a link would never read so. */
const LONGEST_WAIT_MS = 30_000;

async function call<T>(path: string, init?: RequestInit): Promise<T> {
  const response = await fetch(`${config.ZEPHORA_API_URL}${path}`, {
    credentials: 'include',
    signal: AbortSignal.timeout(LONGEST_WAIT_MS),
    ...init,
  });
  if (!response.ok) throw new Error(`The link service answered with status ${response.status}.`);
  return (await response.json()) as T;
}

export const shortLinks: ShortLinks = {
  isOwn: url => url.startsWith(`${config.ZEPHORA_API_URL}/links/`),
  subscribe(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  async create(request) {
    const { url } = await call<{ url: string }>('/links', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(request),
    });
    return url;
  },
  async open(url) {
    try {
      const { params } = await call<{ params: Record<string, string> }>(
        `/links/${new URL(url).pathname.split('/').findLast(Boolean)}`,
      );
      deliver({ params, uri: url });
    } catch (error) {
      deliver({ error: error instanceof Error ? error.message : String(error), uri: url });
    }
  },
  setIdentity: async () => {},
  logout: async () => {},
};
