/*
 * Delivers pushes to a browser page over one socket that all listeners share. Adding a listener
 * connects if there is no socket yet; the page then sends its token, and messages go to the
 * foreground or the opened listeners by their kind. A lost line is tried again while somebody
 * listens, and those in `returned` hear when it is back.
 */
import { config } from '../config';
import { identity } from '../identity';
import { showNotice } from './systemNotices';
import type { Push, PushMessage } from './types';

export * from './types';

type Delivery = { kind: 'message' | 'opened'; message: PushMessage };

const RECONNECT_MS = 4000;
/** While the page is away for as long as this, a phone may lose its line and never say so. */
const KEEPS_LINE_MS = 10_000;
const foreground = new Set<(message: PushMessage) => void>();
const opened = new Set<(message: PushMessage) => void>();
const returned = new Set<(hasSlept: boolean) => void>();
let socket: WebSocket | null = null;
let retry: ReturnType<typeof setTimeout> | undefined;
let hasSlept = false;

const isHeard = () => foreground.size + opened.size > 0;

function retryLater(waitMs = RECONNECT_MS) {
  clearTimeout(retry);
  retry = setTimeout(() => void connect(), waitMs);
}

// The local server delivers pushes over a socket for as long as somebody listens.
async function connect() {
  if (socket || !config.ZEPHORA_API_URL) return;
  const token = await identity.getIdToken().catch(() => null);
  // Waiting for the token takes time: another call may have opened a socket meanwhile, or the last
  // listener may have left.
  if (socket || !isHeard()) return;
  if (!token) {
    retryLater();
    return;
  }
  const current = new WebSocket(`${config.ZEPHORA_API_URL.replace(/^http/, 'ws')}/push`);
  socket = current;
  current.onopen = () => {
    current.send(JSON.stringify({ token }));
    // A timer that has fired leaves its handle in `retry`, so this tells a line that came through
    // `retryLater` from one opened directly.
    if (retry) for (const listener of returned) listener(hasSlept);
    retry = undefined;
    hasSlept = false;
  };
  current.onmessage = event => {
    const { kind, message } = JSON.parse(event.data) as Delivery;
    for (const listener of kind === 'opened' ? opened : foreground) listener(message);
    if (kind === 'message') void showNotice(message, () => opened.forEach(listener => listener(message)));
  };
  current.onclose = () => {
    // A socket given up after a sleep may close late, and must not clear its successor.
    if (socket !== current) return;
    socket = null;
    if (isHeard()) retryLater();
  };
}

/**
 * Until the page has been hidden once, the time away comes out as minus infinity, and nothing
 * reconnects.
 */
let leftMs = Infinity;
globalThis.document?.addEventListener('visibilitychange', () => {
  if (document.visibilityState === 'hidden') leftMs = Date.now();
  else if (isHeard() && Date.now() - leftMs > KEEPS_LINE_MS) {
    hasSlept = true;
    // A lost line takes long to close.
    socket?.close();
    socket = null;
    retryLater(0);
  }
});

function listen(listeners: Set<(message: PushMessage) => void>, listener: (message: PushMessage) => void) {
  listeners.add(listener);
  void connect();
  return () => {
    listeners.delete(listener);
    // If somebody listens again before the socket has closed, `connect` still finds it and
    // returns; `onclose` then sees the new listener and retries.
    if (!isHeard()) socket?.close();
  };
}

export const push: Push = {
  getToken: async () => 'browser',
  deleteToken: async () => {},
  requestPermission: async () => ('Notification' in globalThis ? Notification.requestPermission() : 'denied'),
  isRegistered: () => true,
  register: async () => {},
  onTokenRefresh: () => () => {},
  onForegroundMessage: listener => listen(foreground, listener),
  onOpened: listener => listen(opened, listener),
  onReturn(listener) {
    returned.add(listener);
    return () => void returned.delete(listener);
  },
  getInitialMessage: async () => null,
  setBackgroundHandler() {},
};
