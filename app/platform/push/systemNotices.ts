import type { PushMessage } from './types';

/** An iPhone's browser has none, and Android's refuses them to an open page. */
export function hasSystemNotices(): boolean {
  if (!('Notification' in globalThis)) return false;
  // It would show.
  if (Notification.permission === 'granted') return true;
  try {
    return !!new Notification('');
  } catch {
    return false;
  }
}

/** Tells whoever looks at something else than the page, if they allow that. */
export function showNotice({ notification, data }: PushMessage, onPress: () => void) {
  if (!notification?.body || document.visibilityState === 'visible') return;
  const { title, body } = notification;
  // Two open pages show it once.
  const tag = `${data?.custom} ${body}`;
  try {
    const notice = new Notification(title || 'Zephora', { body, tag, icon: '/homeScreen.png' });
    notice.onclick = () => {
      window.focus();
      notice.close();
      onPress();
    };
  } catch {
    // This browser has none.
  }
}
