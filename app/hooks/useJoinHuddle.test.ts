import { expect, test } from 'vitest';

import { takeDialogs } from '../../test/workers';
import { HttpError } from '../foundation/errors';
import { explainRefusal } from './useJoinHuddle';

test.each([
  [403, 'Looks like you were booted from this group chat: If you think this is a mistake, contact Oko!'],
  [429, "Sorry!: You're sending a lot of messages 😲\n\nPlease slow down!"],
  [400, 'Sorry!: No.'],
])('joining refused with %d is explained', (status, text) => {
  explainRefusal(new HttpError('No.', status));
  expect(takeDialogs()).toEqual([text]);
});

test('a refusal without a word is no empty dialog', () => {
  expect(explainRefusal(new HttpError('', 400))).toMatch('try again');
  expect(takeDialogs()).toEqual([]);
});
