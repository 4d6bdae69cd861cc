/*
 * Checks that dialogs queue up and that every question is settled, whichever way its dialog is
 * closed.
 */
import { expect, test, vi } from 'vitest';

import { confirm, dialogs, promptText, showAlert } from './alert';

/** Presses a button of the dialog on top, or dismisses it. */
function answer(buttonIndex?: number, input?: string) {
  // Without an index the dialog closes with no button, as when it is dismissed.
  const dialog = dialogs.current();
  if (dialog)
    dialogs.close(dialog, buttonIndex === undefined ? undefined : dialog.buttons[buttonIndex], input);
}

test('dialogs wait for one another', () => {
  const redraw = vi.fn();
  const unsubscribe = dialogs.subscribe(redraw);
  showAlert('first');
  showAlert('second');
  expect(dialogs.current()?.title).toBe('first');
  answer(0);
  expect(dialogs.current()?.title).toBe('second');
  answer();
  expect(dialogs.current()).toBeUndefined();
  // Two openings and two closings; the second dialog counts although it had to wait.
  expect(redraw).toHaveBeenCalledTimes(4);
  unsubscribe();
});

test('every way out of a question is an answer', async () => {
  // Button 1 agrees; button 0 and a dismissal both refuse.
  const answers = [confirm({ title: 'Leave?' }), confirm({ title: 'Leave?' }), confirm({ title: 'Leave?' })];
  answer(1);
  answer(0);
  answer();
  expect(await Promise.all(answers)).toEqual([true, false, false]);

  // A dismissed prompt gives null, which differs from an empty text.
  const texts = [promptText('Code', '1'), promptText('Code')];
  answer(1, '123');
  answer();
  expect(await Promise.all(texts)).toEqual(['123', null]);
});
