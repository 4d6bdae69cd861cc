import type { Action } from 'redux';

import { dialogs, showAlert } from '../foundation/alert';
import { openUrl, type RouteName } from './navigationActions';
import { enqueueGlobalSnack } from './slices/globalSnacks';

/** What the user gets to see after an answer. */
export interface Sequel {
  /** For whoever still waits in front of the screen that asked. */
  show: Action | (() => void);
  /** For all others, who stay where they are. */
  line: string;
  /** Where a tap on the line leads. */
  linkUrl?: string;
}

export const inDialog = (title: string, text = ''): Sequel => ({
  show: () => showAlert(title, text),
  line: [title, text].filter(Boolean).join(/[.!]$/.test(title) ? ' ' : ': '),
});

/** The same line for everybody. */
export const inSnack = (line: string, durationMs?: number): Sequel => ({
  show: enqueueGlobalSnack({ text: line, durationMs }),
  line,
});

/** Leads to what was made. */
export const toLink = (linkUrl: string, line: string): Sequel => ({
  show: openUrl({ url: linkUrl }),
  line,
  linkUrl,
});

export interface RouteState {
  index?: number;
  routes: { name: string; key?: string; state?: RouteState }[];
}

let readRoutes = (): RouteState | undefined => undefined;

/** The navigators stand above this floor, and are handed down. */
export const followRoutes = (read: typeof readRoutes) => {
  readRoutes = read;
};

/** The screen in front, after those that it lies in. */
function keysInFront(state?: RouteState): (string | undefined)[] {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route ? [route.key, ...keysInFront(route.state)] : [];
}

/** These open by themselves: whoever reads one has not gone on. */
const HINTS: string[] = ['tutorialModal', 'tooltipModal'] satisfies RouteName[];

/** Remembers the screen from which something is asked; tells later whether it is still in front. */
export function rememberScreen(): () => boolean {
  const key = keysInFront(readRoutes()).at(-1);
  return () => {
    const root = readRoutes();
    if (!key || !root) return true;
    const withoutHints = { routes: root.routes.filter(({ name }) => !HINTS.includes(name)) };
    return keysInFront(root).includes(key) || keysInFront(withoutHints).includes(key);
  };
}

let isLinkAwaited = false;

/** A link waits for its page, or no longer. Whatever opened by itself meanwhile would take the page's place. */
export const markLinkAwaited = (isAwaited: boolean) => {
  isLinkAwaited = isAwaited;
};

/**
 * The menus and cards over the screens that are no routes, and the system's share sheet. What opens by itself would close
 * them, on iPhones also that sheet with the message that somebody writes there.
 */
export const overlays = { open: 0, hasShareSheet: false };

/** Whether the app may open something by itself: one thing at a time, and nothing over what the user has opened. */
export const canPrompt = () =>
  !isLinkAwaited && !overlays.open && !overlays.hasShareSheet && !dialogs.current() && !readRoutes()?.index;

/** Forms, stories, an event's chat and live rooms cover the tabs, and have the user's whole attention. */
export const isOverTabs = () => !!readRoutes()?.routes[0].state?.index;

/** Whether the tab in front shows a page that the user, or a link, has opened in it. */
export function isInsideTab(): boolean {
  const tabs = readRoutes()?.routes[0].state?.routes[0]?.state;
  return !!tabs?.routes[tabs.index ?? 0].state?.index;
}

/** A late answer disturbs nobody: whoever has gone on reads a line about it. */
export function toAction(
  { show, line, linkUrl }: Sequel,
  isInFront: boolean,
  about?: unknown,
): Action | void {
  if (!isInFront) return enqueueGlobalSnack({ text: line, linkUrl, about });
  return typeof show === 'function' ? show() : show;
}
