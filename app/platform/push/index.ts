import { config } from '../config';
import { identity } from '../identity';
import type { Push, PushMessage } from './types';

export * from './types';

type Delivery = { kind: 'message' | 'opened'; message: PushMessage };

const RECONNECT_MS = 4000;
const foreground = new Set<(message: PushMessage) => void>();
const opened = new Set<(message: PushMessage) => void>();
let socket: WebSocket | null = null;

// The local server delivers pushes over a socket for as long as somebody listens.
async function connect() {
  if (socket || !config.ZEPHORA_API_URL) return;
  const token = await identity.getIdToken().catch(() => null);
  if (socket || !token || foreground.size + opened.size === 0) return;
  const current = new WebSocket(`${config.ZEPHORA_API_URL.replace(/^http/, 'ws')}/push`);
  socket = current;
  current.onopen = () => current.send(JSON.stringify({ token }));
  current.onmessage = event => {
    const { kind, message } = JSON.parse(event.data) as Delivery;
    for (const listener of kind === 'opened' ? opened : foreground) listener(message);
  };
  current.onclose = () => {
    socket = null;
    if (foreground.size + opened.size > 0) setTimeout(() => void connect(), RECONNECT_MS);
  };
}

function listen(listeners: Set<(message: PushMessage) => void>, listener: (message: PushMessage) => void) {
  listeners.add(listener);
  void connect();
  return () => {
    listeners.delete(listener);
    if (foreground.size + opened.size === 0) socket?.close();
  };
}

export const push: Push = {
  getToken: async () => 'browser',
  requestPermission: async () => ('Notification' in globalThis ? Notification.requestPermission() : 'denied'),
  isRegistered: () => true,
  register: async () => {},
  onTokenRefresh: () => () => {},
  onForegroundMessage: listener => listen(foreground, listener),
  onOpened: listener => listen(opened, listener),
  getInitialMessage: async () => null,
  setBackgroundHandler() {},
};
