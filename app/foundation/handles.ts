export const HANDLE_MAX_LEN = 30;

/**
 * The handle being typed at the end of a text; its group is absent right after the "@". People are also found by their
 * names, which hold letters that handles don't.
 */
export const HANDLE_AUTOCOMPLETE_REGEX = /@([\p{L}\p{M}0-9_.]{1,30})?$/u;
export const HANDLE_CHARS_REGEX = /([a-zA-Z0-9_.]{2,30})$/;

/** The handle being typed just before the cursor. */
export function handleAtSelectionIndex(text: string, cursor?: number | null): string {
  return (cursor && text.slice(0, cursor).match(HANDLE_AUTOCOMPLETE_REGEX)?.[1]) || '';
}

export const hasHandleStartSymbolAtSelection = (text: string, cursor?: number | null) =>
  !!cursor && text[cursor - 1] === '@';

/** A handle may end in a full stop, and so may a sentence that ends in a handle. */
export const withoutFullStop = (handle: string) => handle.replace(/(\w)\.+$/, '$1');

export type HandleChosen = (chosen: string, isHandle: (word: string) => boolean) => void;

/**
 * A chosen handle takes the place of what has been typed of one, with the cursor behind it. What stands behind the
 * cursor goes only if it completes a handle that somebody bears: it may be a word in front of which somebody is being
 * mentioned.
 */
export function insertHandle(text: string, cursor: number, ...[chosen, isHandle]: Parameters<HandleChosen>) {
  const start = cursor - handleAtSelectionIndex(text, cursor).length;
  const [written = ''] = /^[\w.]+/.exec(text.slice(start)) ?? [];
  const word = withoutFullStop(written);
  const before = `${text.slice(0, start)}${chosen} `;
  const after = text.slice(isHandle(word.toLowerCase()) ? Math.max(cursor, start + word.length) : cursor);
  return { text: before + after, cursor: before.length, placedCursor: before.length };
}
