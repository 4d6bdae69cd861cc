// @vitest-environment jsdom
import { expect, test } from 'vitest';

import { HttpError } from '../foundation/errors';
import { explainRefusal } from './useJoinHuddle';

test.each([
  [403, 'Looks like you were booted from this group chat: If you think this is a mistake, contact Oko!'],
  [429, "Sorry! You're sending a lot of messages 😲\n\nPlease slow down!"],
  [400, 'Sorry! No.'],
])('joining refused with %d is explained', (status, line) => {
  // The dialog's two texts come out as one line, joined by a colon only where the first has no
  // closing mark. For 403 and 429 the server's "No." is replaced.
  expect(explainRefusal(new HttpError('No.', status))).toMatchObject({ line });
});

test('a refusal without a word is no empty dialog', () => {
  // An empty reason skips the dialog, so a plain string comes back.
  expect(explainRefusal(new HttpError('', 400))).toMatch('try again');
});
