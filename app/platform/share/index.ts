import type { ShareService } from './types';

export * from './types';

let sheet: ShareService['open'] = async () => false;

export const shareService: ShareService = {
  lendSheet(lent) {
    sheet = lent;
  },
  async open(request) {
    const { title, message: text, url } = request;
    const content: ShareData = { title, text, url };
    if (!navigator.canShare?.(content)) return sheet(request);
    try {
      await navigator.share(content);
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
