import type { ShareRequest, ShareService } from './types';

export * from './types';

type Sheet = (request: ShareRequest) => Promise<boolean>;

let sheet: Sheet = async () => false;

/** Desktop browsers have no share sheet, so the app lends this service one of its own. */
export function provideShareSheet(open: Sheet) {
  sheet = open;
}

export const shareService: ShareService = {
  async open(request) {
    if (!navigator.canShare?.(request)) return sheet(request);
    try {
      await navigator.share(request);
      return true;
    } catch (error) {
      if (error instanceof DOMException && error.name === 'AbortError') return false;
      return sheet(request);
    }
  },
  async sms(phoneNumbers, message) {
    window.open(`sms:${phoneNumbers.join(',')}?&body=${encodeURIComponent(message)}`, '_self');
  },
  async shareImage(uri) {
    await sheet({ url: uri });
  },
  async shareSingle({ title, message, url }) {
    await sheet({ title, message, url });
  },
};
