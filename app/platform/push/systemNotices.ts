import type { PushMessage } from './types';

/** An iPhone's browser has none, Android's refuses them to an open page, and all do to one without https. */
export function hasSystemNotices(): boolean {
  if (!('Notification' in globalThis) || globalThis.isSecureContext === false) return false;
  // It would show.
  if (Notification.permission === 'granted') return true;
  try {
    return !!new Notification('');
  } catch {
    return false;
  }
}

const IN_FRONT = 'zephora-in-front';
const isInFront = () => document.visibilityState === 'visible';

/** A page holds a lock for as long as somebody sees it. The browser takes it back from one that ends. */
function holdInFront() {
  const untilNextTurn = () =>
    isInFront() &&
    new Promise(resolve => void document.addEventListener('visibilitychange', resolve, { once: true }));
  if (isInFront()) navigator.locks?.request(IN_FRONT, { mode: 'shared' }, untilNextTurn).catch(() => {});
}
if (globalThis.document) {
  document.addEventListener('visibilitychange', holdInFront);
  holdInFront();
}

async function isAnyPageInFront(): Promise<boolean> {
  // Some browsers refuse them where they may keep nothing.
  const locks = await navigator.locks?.query().catch(() => undefined);
  return !!locks?.held?.some(({ name }) => name === IN_FRONT);
}

/** Tells whoever looks at something else than the app, if they allow that. */
export async function showNotice({ notification, data }: PushMessage, onPress: () => void) {
  if (!notification?.body || isInFront() || (await isAnyPageInFront())) return;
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
