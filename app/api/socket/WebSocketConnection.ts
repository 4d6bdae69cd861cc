import type { Dispatch } from 'redux';

import { toError } from '../../foundation/log';
import { maskUrl } from '../../foundation/redact';
import { getFirebaseAuthHeader } from '../client';
import {
  buildAction,
  socketType,
  WEBSOCKET_BEGIN_RECONNECT,
  WEBSOCKET_BROKEN,
  WEBSOCKET_CLOSED,
  WEBSOCKET_ERROR,
  WEBSOCKET_MESSAGE,
  WEBSOCKET_OPEN,
  WEBSOCKET_RECONNECT_ATTEMPT,
  WEBSOCKET_RECONNECTED,
  type ClosedPayload,
  type ConnectPayload,
  type MessagePayload,
} from './actions';

export interface SocketOptions {
  /** Milliseconds between two attempts to reconnect. */
  reconnectInterval: number;
  /** Whether a socket that closes without an error is reconnected too. */
  reconnectOnClose: boolean;
  prefix: string;
  onOpen?: (socket: WebSocket) => void;
}

/** A goodbye: the server takes the user for gone. */
const CLOSE_NORMAL = 1000;
/** The line is given up, and its user comes back on another. A dead one may still deliver this, once it revives. */
const CLOSE_LOST = 3001;

/** The server meant it: to ask again at once would only bring the same answer, again and again. */
const isRefusal = (code: number) => code === 1008 || code >= 4000;

function createSocket(address: string): WebSocket {
  try {
    return new WebSocket(address);
  } catch (caught) {
    // Browsers quote the refused address, credential included.
    const { name, message } = toError(caught);
    throw Object.assign(new Error(maskUrl(message)), { name });
  }
}

/**
 * One socket at a time, and the cycle that brings a lost one back.
 * Reports carry what an event says and never the event itself: it leads to the socket, whose address holds
 * the credential.
 */
export class WebSocketConnection {
  private websocket: WebSocket | null = null;
  private hasOpened = false;
  private waitingConnect: object | null = null;
  private lastConnectPayload: ConnectPayload | null = null;
  private reconnectTimer: ReturnType<typeof setInterval> | null = null;
  private reconnectCount = 0;

  constructor(
    private readonly options: SocketOptions,
    private readonly dispatch: Dispatch,
  ) {}

  connect(payload: ConnectPayload): Promise<void> | void {
    this.close(payload.url === this.lastConnectPayload?.url ? CLOSE_LOST : CLOSE_NORMAL);
    this.lastConnectPayload = payload;
    return payload.addAuth ? this.openWithCredential(payload.url) : this.open(payload.url);
  }

  disconnect() {
    const { websocket } = this;
    this.endReconnect();
    this.close();
    if (!websocket) throw notInitialized();
  }

  send(message: unknown) {
    if (!this.websocket) throw notInitialized();
    this.websocket.send(JSON.stringify(message));
  }

  reportError(error: Error, originalAction: unknown = null) {
    const { message, name } = error;
    this.report(WEBSOCKET_ERROR, error, { message, name, originalAction });
  }

  private report(suffix: string, payload?: unknown, meta?: object) {
    this.dispatch(buildAction(socketType(suffix, this.options.prefix), payload, meta));
  }

  private async openWithCredential(url: string) {
    const connect = (this.waitingConnect = {});
    const credential = await getFirebaseAuthHeader();
    if (connect !== this.waitingConnect) return;
    this.open(credential ? `${url}?authorization=${encodeURI(credential)}` : url);
  }

  private open(address: string) {
    const socket = createSocket(address);
    this.websocket = socket;
    socket.addEventListener('open', () => this.handleOpen(socket));
    socket.addEventListener('message', ({ data, origin }) => {
      // A late frame of the room just left says nothing about the next one.
      if (socket !== this.websocket) return;
      this.report(WEBSOCKET_MESSAGE, { message: data, origin } satisfies MessagePayload);
    });
    socket.addEventListener('close', event => this.handleClose(socket, event));
    socket.addEventListener('error', () => this.handleError(socket));
  }

  private close(code = CLOSE_NORMAL) {
    this.websocket?.close(code, 'Closed by the websocket layer');
    this.forget();
  }

  private forget() {
    this.websocket = null;
    this.hasOpened = false;
    this.waitingConnect = null;
  }

  private handleOpen(socket: WebSocket) {
    if (socket !== this.websocket) {
      // Android can't close a socket that is still connecting: it opens all the same.
      socket.close(CLOSE_NORMAL);
      return;
    }
    this.hasOpened = true;
    if (this.endReconnect()) this.report(WEBSOCKET_RECONNECTED);
    this.options.onOpen?.(socket);
    this.report(WEBSOCKET_OPEN, { type: 'open' });
  }

  private handleClose(socket: WebSocket, { code, reason }: CloseEvent) {
    const isCurrent = socket === this.websocket;
    this.report(WEBSOCKET_CLOSED, {
      code,
      reason,
      wasReplaced: !isCurrent && this.hasOpened,
      hasFailed: isCurrent && (!this.hasOpened || isRefusal(code)),
      isRetried: !!this.reconnectTimer,
    } satisfies ClosedPayload);
    if (!isCurrent) return;
    const isLost = this.options.reconnectOnClose && !isRefusal(code);
    if (isLost && this.canAttemptReconnect()) this.handleBrokenConnection();
    else this.forget();
  }

  private handleError(socket: WebSocket) {
    this.reportError(new Error('The websocket layer reported an error'));
    if (socket === this.websocket && this.canAttemptReconnect()) this.handleBrokenConnection();
  }

  private canAttemptReconnect() {
    return this.hasOpened && !this.reconnectTimer;
  }

  private handleBrokenConnection() {
    this.forget();
    this.report(WEBSOCKET_BROKEN);
    this.report(WEBSOCKET_BEGIN_RECONNECT);
    this.reconnectTimer = setInterval(() => void this.reconnect(), this.options.reconnectInterval);
    void this.reconnect();
  }

  private async reconnect() {
    this.reconnectCount += 1;
    this.report(WEBSOCKET_RECONNECT_ATTEMPT, { count: this.reconnectCount });
    try {
      if (this.lastConnectPayload) await this.connect(this.lastConnectPayload);
    } catch {
      // The next attempt follows anyway.
    }
  }

  private endReconnect(): boolean {
    const isReconnecting = !!this.reconnectTimer;
    if (this.reconnectTimer) clearInterval(this.reconnectTimer);
    this.reconnectTimer = null;
    this.reconnectCount = 0;
    return isReconnecting;
  }
}

const notInitialized = () => new Error('Socket connection not initialized. Dispatch WEBSOCKET_CONNECT first');
