import branch from 'react-native-branch';

import { config } from '../config';
import type { ShortLinkDelivery, ShortLinks } from './types';

export * from './types';

const hosts = [config.VXBranchAppDomain, config.VXBranchAppDomain?.replace('.', '.test-')].flatMap(host => [
  host,
  host?.replace('.', '-alternate.'),
]);

/**
 * Android's part asks its service again whenever the app comes to the front, also when a link was just pressed in it, and
 * tells as a failure that it has asked already. The answer is still to come.
 */
const isStillAsking = (error?: string | null) => /already/i.test(error ?? '');

let listener: ((delivery: ShortLinkDelivery) => void) | undefined;
let kept: ShortLinkDelivery | undefined;

// Whoever was invited signs up before anybody listens. The service itself remembers no more than its last answer, and
// gives another one on each return to the app, as from the photos.
branch.subscribe(({ error, params, uri }) => {
  if (isStillAsking(error)) return;
  const delivery = { error, params: params ?? undefined, uri };
  if (listener) listener(delivery);
  else if (params?.$deeplink_path || !kept?.params?.$deeplink_path) kept = delivery;
});

export const shortLinks: ShortLinks = {
  isOwn: url => hosts.some(host => host && url.startsWith(`https://${host}/`)),
  subscribe(next) {
    listener = next;
    if (kept) next(kept);
    kept = undefined;
    return () => {
      if (listener === next) listener = undefined;
    };
  },
  async create({ id, title, description, imageUrl, feature, params, fallbackUrl }) {
    const link = await branch.createBranchUniversalObject(id, {
      locallyIndex: true,
      title,
      contentDescription: description,
      contentImageUrl: imageUrl,
    });
    const controlParams = { ...params, ...(fallbackUrl && { $fallback_url: fallbackUrl }) };
    const { url } = await link.generateShortUrl({ feature }, controlParams);
    return url;
  },
  open: async url => void branch.openURL(url, { newActivity: false }),
  setIdentity: async id => void branch.setIdentity(id),
  logout: async () => void branch.logout(),
};
