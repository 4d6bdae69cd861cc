/*
 * Checks how server answers and thrown errors become words for the user. Statuses pass through
 * maybeThrowResponse into HttpError, whose text notDone and notSaved build into sentences, while
 * alertError puts a text into the shared dialog queue. The last test covers the payload check for
 * reducers.
 */
import { beforeEach, expect, test } from 'vitest';

import { dialogs } from './alert';
import {
  alertError,
  AlertError,
  HttpError,
  maybeThrowResponse,
  notDone,
  notSaved,
  ownWords,
  UserCancelError,
  validateAction,
} from './errors';

// Dialogs outlive a test, so they are closed one by one until none is current.
beforeEach(() => {
  for (let dialog = dialogs.current(); dialog; dialog = dialogs.current()) dialogs.close(dialog);
});

// Only 400 and 403 read the body. HTML fails to parse and "null" has no properties to take, and
// both end in an empty message.
test.each([
  [400, '{"detail":"Pick a shorter name."}', 'Pick a shorter name.'],
  [403, '<html>no</html>', ''],
  [403, 'null', ''],
  [404, '', 'Sorry this content was removed!'],
  [429, '', 'Sorry, something went wrong with code 429'],
  [503, '', "We're currently doing some maintenance on our servers, check back soon!"],
])('status %i with the body %j means "%s"', async (status, body, message) => {
  // One promise serves both checks, because a response body can be read only once.
  const failure = maybeThrowResponse(new Response(body, { status }));
  await expect(failure).rejects.toBeInstanceOf(HttpError);
  await expect(failure).rejects.toMatchObject({ name: 'HttpError', message, statusCode: status });
});

test('a good answer stays unread', async () => {
  const response = new Response('{}', { status: 200 });
  await maybeThrowResponse(response);
  expect(response.bodyUsed).toBe(false);
});

// An HttpError proves that the server answered, so the action failed; a TypeError leaves that
// open. The 500 has no known reason, so the advice fills in.
test.each([
  [new HttpError('Only members can do this.', 403), 'couldn’t be removed. Only members can do this.'],
  [new HttpError('Check back soon!', 503), 'couldn’t be removed. Check back soon!'],
  [new HttpError('', 500), 'couldn’t be removed. Please try again.'],
  [new TypeError('Network request failed'), 'may not be removed yet: no answer came. Please try again.'],
])('after %s a post %s', (error, words) => {
  expect(notDone('The post', 'removed')(error)).toBe(`The post ${words}`);
});

test('what got no answer isn’t said to have failed', () => {
  const failure = notSaved('Your post', 'sent');
  expect(failure(new HttpError('', 500))).toBe('Your post couldn’t be sent. What you wrote is kept.');
  expect(failure(new TypeError('Network request failed'))).toMatch(/^Your post may not be sent yet/);
});

// The network check comes first; otherwise NETWORK_ERROR, being all capitals, would get the
// general words.
test.each([
  ['NETWORK_ERROR', 'No answer. Are you online?'],
  ['INTERNAL_ERROR', 'That didn’t work. Please try again.'],
  ['Your card was refused.', 'Your card was refused.'],
])('nobody reads a code: %s', (message, words) => {
  expect(ownWords(new Error(message))).toBe(words);
});

test('errors are known by their type and by their name', () => {
  const errors = [new HttpError('', 500), new AlertError('no'), new UserCancelError('')];
  expect(errors.map(({ name }) => name)).toEqual(['HttpError', 'AlertError', 'UserCancelError']);
  expect(new AlertError('no').alertMessage).toBe('no');
});

test('a failure is shown only when there is something to say', () => {
  alertError(new Error('quiet'));
  // It belongs to somebody who has signed out since.
  alertError(new DOMException('Aborted', 'AbortError'), 'Please try again later');
  expect(dialogs.current()).toBeUndefined();
  // An empty title falls back to "Sorry!".
  alertError(new Error('loud'), 'Please try again later', '');
  expect(dialogs.current()).toMatchObject({ title: 'Sorry!', text: 'Please try again later' });
});

// Only undefined counts as absent, so a null response passes, and a missing payload is treated as
// an empty one.
test('an action must carry what a reducer reads', () => {
  const check = (payload?: unknown) => () => validateAction({ payload }, ['response', 'bubbleId']);
  expect(check({ response: null, bubbleId: 3 })).not.toThrow();
  expect(check()).toThrow('Action requires props: response,bubbleId\nAction payload: []');
  expect(check({ response: 1 })).toThrow(
    'Action requires props: response,bubbleId\nAction payload: [\n\t"response"\n]',
  );
});
