/*
 * Turns three kinds of action, named by the options' prefix, into calls on a WebSocketConnection.
 * Each store gets its own connection, which is handed the store's dispatch. Every action goes on
 * to the next middleware, whether or not it was meant for the socket.
 */
import { isAction, type Middleware } from 'redux';

import { toError } from '../../foundation/log';
import {
  DEFAULT_PREFIX,
  socketType,
  WEBSOCKET_CONNECT,
  WEBSOCKET_DISCONNECT,
  WEBSOCKET_SEND,
  type ConnectPayload,
  type SocketAction,
} from './actions';
import { WebSocketConnection, type SocketOptions } from './WebSocketConnection';

const DEFAULT_OPTIONS: SocketOptions = {
  reconnectInterval: 2000,
  reconnectOnClose: false,
  prefix: DEFAULT_PREFIX,
};

/** Carries out what the app asks of its socket; everything that happens on the socket comes back as an action. */
export function createSocketMiddleware(given: Partial<SocketOptions> = {}): Middleware {
  // Later keys win: what the caller leaves out keeps its default.
  const options = { ...DEFAULT_OPTIONS, ...given };

  return ({ dispatch }) => {
    const connection = new WebSocketConnection(options, dispatch);
    const operations: Record<string, (payload: unknown) => Promise<void> | void> = {
      [socketType(WEBSOCKET_CONNECT, options.prefix)]: payload =>
        connection.connect(payload as ConnectPayload),
      [socketType(WEBSOCKET_DISCONNECT, options.prefix)]: () => connection.disconnect(),
      [socketType(WEBSOCKET_SEND, options.prefix)]: payload => connection.send(payload),
    };

    async function execute(action: SocketAction<unknown>) {
      try {
        await operations[action.type](action.payload);
      } catch (error) {
        // The await above brings a rejected promise here as well as a synchronous throw, together
        // with the action that caused it.
        connection.reportError(toError(error), action);
      }
    }

    return next => action => {
      // The operation starts before the reducers see the action, but nobody waits for its end, so
      // a slow connect holds up no dispatch.
      if (isAction(action) && action.type in operations) void execute(action as SocketAction<unknown>);
      return next(action);
    };
  };
}
