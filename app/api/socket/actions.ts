import { now } from '../../foundation/clock';

export const DEFAULT_PREFIX = 'WEBSOCKET';

// What callers ask for
export const WEBSOCKET_CONNECT = 'CONNECT';
export const WEBSOCKET_DISCONNECT = 'DISCONNECT';
export const WEBSOCKET_SEND = 'SEND';

// What the layer reports
export const WEBSOCKET_OPEN = 'OPEN';
export const WEBSOCKET_MESSAGE = 'MESSAGE';
export const WEBSOCKET_CLOSED = 'CLOSED';
export const WEBSOCKET_ERROR = 'ERROR';
export const WEBSOCKET_BROKEN = 'BROKEN';
export const WEBSOCKET_BEGIN_RECONNECT = 'BEGIN_RECONNECT';
export const WEBSOCKET_RECONNECT_ATTEMPT = 'RECONNECT_ATTEMPT';
export const WEBSOCKET_RECONNECTED = 'RECONNECTED';

/** An action of this layer, as workers and reducers see it. */
export interface SocketAction<P = undefined> {
  type: string;
  meta: { timestamp: Date };
  payload: P;
}

export interface ConnectPayload {
  url: string;
  /** Adds the signed-in user's credential to the address. */
  addAuth: boolean;
}

export interface MessagePayload {
  /** The frame's text, unparsed. */
  message: string;
  origin: string;
}

export interface ClosedPayload {
  code: number;
  reason: string;
  /** Another socket is open in its place. One that is still opening doesn't count: it may take long. */
  wasReplaced: boolean;
  /** The app waits for this socket, which never opened or was refused. */
  hasFailed: boolean;
  /** Another try follows by itself. */
  isRetried: boolean;
}

export const buildAction = (type: string, payload?: unknown, meta?: object) => ({
  type,
  meta: { timestamp: new Date(now()), ...meta },
  ...(payload instanceof Error && { error: true }),
  ...(payload ? { payload } : {}),
});

/** The whole type of an action of this layer. */
export const socketType = (suffix: string, prefix?: string) => `${prefix || DEFAULT_PREFIX}::${suffix}`;

export const connect = (url: string, prefix?: string, addAuth = false) =>
  buildAction(socketType(WEBSOCKET_CONNECT, prefix), { url, addAuth });

export const disconnect = (prefix?: string) => buildAction(socketType(WEBSOCKET_DISCONNECT, prefix));

/** Sends a record as one JSON frame. */
export const send = (message: object, prefix?: string) =>
  buildAction(socketType(WEBSOCKET_SEND, prefix), message);
