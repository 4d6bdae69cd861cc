import { createSocketMiddleware } from '../api/socket/middleware';
import { root } from './rootWorker';
import { createStore } from '../state/createStore';

const RECONNECT_MS = 4000;

export const store = createStore(
  root,
  createSocketMiddleware({ reconnectInterval: RECONNECT_MS, reconnectOnClose: true }),
);
