import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import { isEqual } from '../equality';
import type { Convo, Pk } from '../records';
import { slice } from '../slice';
import { showChat } from './convos';
import { NOTIFICATIONS_LINK, resetNotifBadgeCount } from './notifications';

/** A short banner at the top of the screen. */
export interface SnackRequest {
  text: string;
  title?: string;
  imageUrl?: string | null;
  iconName?: string;
  /** The group chat whose picture is shown. */
  huddle?: Convo;
  /** The message that it announces; once that is removed, the snack goes, too. */
  messagePk?: Pk;
  /** The chat that it has news of; whoever is there needs no banner. */
  convoPk?: Pk;
  linkUrl?: string;
  dismissText?: string;
  durationMs?: number;
  /** For what one does many times in a row. */
  kind?: 'hey' | 'friend';
  /** What it tells of; the snack is withdrawn when that is tried again, or over. */
  about?: unknown;
}

export interface Snack extends SnackRequest {
  snackId: number;
}

export interface GlobalSnacksState {
  /** The first one is on screen. */
  snacks: Snack[];
  latestSnackId: number;
}

/** What became of the link that the user has followed. */
export const ABOUT_LINK = 'link';

/** Tells the rows of a list apart, but not what a form said before from what it says now. */
export const aboutRequest = (request: unknown, payload: unknown) => [
  request,
  ...Object.values(payload ?? {}).filter(value => typeof value === 'number'),
];

export const enqueueGlobalSnack = createAction<SnackRequest>('ENQUEUE_GLOBAL_SNACK');
/** For a few words that only confirm what was pressed: they lie over a page that is still in use. */
export const confirmInSnack = (text: string) => enqueueGlobalSnack({ text, durationMs: 2500 });
export const dequeueGlobalSnack = createAction('DEQUEUE_GLOBAL_SNACK');
export const withdrawGlobalSnacks = createAction<{ about: unknown }>('WITHDRAW_GLOBAL_SNACKS');

export const sayOfLink = (text: string, button?: Pick<SnackRequest, 'dismissText' | 'linkUrl'>) =>
  enqueueGlobalSnack({ text, ...button, about: ABOUT_LINK });
/** For whoever has gone on while it loaded. */
export const offerLink = (linkUrl: string) =>
  sayOfLink('What you wanted to open is here.', { dismissText: 'Open', linkUrl });
/** One link opens at a time, and takes back what was said about the last one. */
export const forgetLastLink = withdrawGlobalSnacks({ about: ABOUT_LINK });

/** Tells what others do, and nothing that the user waits for. */
export const isNews = ({ convoPk, linkUrl }: Snack) => !!convoPk || linkUrl === NOTIFICATIONS_LINK;

/**
 * Of the messages of one chat, of all notices, of one kind and of those with the same words that still wait, only the
 * latest is news.
 */
function isOvertaken({ about, linkUrl, messagePk, kind, text }: Snack, next: SnackRequest) {
  if (kind) return kind === next.kind;
  if (about) return false;
  // A match leads to its chat as well, and the first message there doesn't tell of it.
  return linkUrl
    ? linkUrl === next.linkUrl && !messagePk === !next.messagePk
    : text === next.text && !next.linkUrl && !next.about;
}

export const globalSnacks = slice<GlobalSnacksState>({ snacks: EMPTY_ARRAY, latestSnackId: 0 }, on => [
  on(enqueueGlobalSnack, ({ snacks, latestSnackId }, snack) => ({
    snacks: [
      ...snacks.filter((other, index) => index === 0 || !isOvertaken(other, snack)),
      { ...snack, snackId: latestSnackId + 1 },
    ],
    latestSnackId: latestSnackId + 1,
  })),
  on(dequeueGlobalSnack, state =>
    state.snacks.length === 0 ? state : { ...state, snacks: state.snacks.slice(1) },
  ),
  on(withdrawGlobalSnacks, (state, { about }) =>
    state.snacks.some(snack => isEqual(snack.about, about))
      ? { ...state, snacks: state.snacks.filter(snack => !isEqual(snack.about, about)) }
      : state,
  ),
  // Whoever opens the notifications would find the newest one below its banner.
  on(resetNotifBadgeCount, state => ({
    ...state,
    snacks: state.snacks.filter(({ linkUrl }) => linkUrl !== NOTIFICATIONS_LINK),
  })),
  // What still waits would come once the chat is read and left.
  on(showChat, (state, { convoPk }) => ({
    ...state,
    snacks: state.snacks.filter(snack => snack.convoPk !== convoPk),
  })),
]);
