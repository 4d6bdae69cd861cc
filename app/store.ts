/*
 * Creates the store from root and a websocket middleware set to reconnect after a close, every
 * 4000 ms.
 */
import { websocketMiddleware } from './api/socket/middleware';
import { root } from './rootWorker';
import { createStore } from './state/createStore';

const RECONNECT_MS = 4000;

export const store = createStore(
  root,
  websocketMiddleware({ reconnectInterval: RECONNECT_MS, reconnectOnClose: true }),
);

export default store;
