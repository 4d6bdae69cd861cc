/** What takes no place on a screen, with the letters that Unicode calls letters all the same. */
const INVISIBLE = /[\p{Cc}\p{Cf}\p{M}\p{Z}\u115F\u1160\u2800\u3164\uFFA0]/gu;
/** Line breaks, and marks that turn the writing direction of what follows. */
const CONTROLS = /[\p{Cc}\u061C\u200E\u200F\u2028-\u202E\u2066-\u2069]/gu;
const FROM_RIGHT_TO_LEFT = /[\u0590-\u08FF\u200F\u202A-\u202E\u2066-\u2069\uFB1D-\uFDFF\uFE70-\uFEFC]/;

/** Whether there is nothing to see in a text, however long it is. */
export const isBlank = (text?: string | null) => !text?.replace(INVISIBLE, '');
export const isFilled = (text?: string | null) => !isBlank(text);

/** A name or a title as one line that changes nothing around it. */
export const toPlainLine = (text: string) => text.replace(CONTROLS, '');

/** A title that may begin with a name: it starts where the lines below it do, and its words keep their order. */
export const fromLeft = (title?: string | null) =>
  title && FROM_RIGHT_TO_LEFT.test(title) ? `\u200E${title}` : (title ?? '');

/**
 * A name to be drawn beside other text, which keeps its place and its direction. A line takes its own from its first
 * letter, so a mark stands before a name that would turn it.
 */
export const isolated = (name?: string | null) =>
  name && FROM_RIGHT_TO_LEFT.test(name) ? `\u200E\u2068${toPlainLine(name)}\u2069` : (name ?? '');
