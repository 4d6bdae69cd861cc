import type { ShareService } from './types';

export * from './types';

let sheet: ShareService['open'] = async () => false;

export const shareService: ShareService = {
  lendSheet(lent) {
    sheet = lent;
  },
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
  canShareTo: async () => true,
  async shareSingle({ title, message, url }) {
    await sheet({ title, message, url });
  },
};
