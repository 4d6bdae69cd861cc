import branch from 'react-native-branch';

import { config } from '../config';
import type { ShortLinks } from './types';

export * from './types';

const hosts = [config.VXBranchAppDomain, config.VXBranchAppDomain?.replace('.', '.test-')];

export const shortLinks: ShortLinks = {
  isOwn: url => hosts.some(host => host && url.startsWith(`https://${host}/`)),
  subscribe: listener =>
    branch.subscribe(({ error, params, uri }) => listener({ error, params: params ?? undefined, uri })),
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
