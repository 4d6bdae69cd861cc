// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { commentFailed, commentPosted } from '../../state/slices/outgoingComments';
import { resetAll } from '../../state/slices/statePersistence';
import { CommentComposer } from './CommentComposer';

vi.mock('../../platform/location', () => ({ location: {} }));
// The composer is drawn outside of a bottom sheet here, so the hook finds none.
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));
vi.mock('../../Components/composer/ImageChooser', () => ({ ImageChooser: () => null }));
vi.mock('../../Components/composer/HandleAutocompleter', () => ({ HandleAutocompleter: () => null }));

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
/**
 * Looked up at each use, since a second visit draws a new element.
 */
const field = () => screen.getByRole<HTMLTextAreaElement>('textbox');
const type = (text: string) => fireEvent.change(field(), { target: { value: text } });

/**
 * Without an argument each visit gets a fresh store with thread 1. Passing the store of an earlier
 * visit stands for coming back to the same thread.
 */
function visit(store = createStore(rootReducer, stateWith({ forumThreads: [{ pk: 1 }] }))) {
  const { unmount } = render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Provider store={store}>
        <CommentComposer forumThreadPk={1} onPosted={() => {}} />
      </Provider>
    </SafeAreaProvider>,
  );
  // A function, so that a test sees the list as it is after each dispatch.
  const waiting = () => store.getState().outgoingComments.waiting;
  return { store, waiting, leave: unmount };
}

function send(text: string) {
  // The last test depends on this focus to see whether the keyboard was dismissed.
  field().focus();
  type(text);
  fireEvent.click(screen.getByRole('button', { name: 'Send' }));
  // The field has to be free at once, before any answer has come.
  expect(field().value).toBe('');
}

test('the next comment can be written and sent while others wait, and both are there after leaving', () => {
  const { store, waiting, leave } = visit();
  send('See you there');
  // Fails without isRefused, so the comment stays above the field with its button and does not
  // return into it.
  act(() => void store.dispatch(commentFailed(waiting()[0])));
  type('Who brings');
  leave();
  visit(store);
  expect(field().value).toBe('Who brings');
  expect(screen.getByText('See you there')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  // One entry that is no longer failed: trying again must not add a second.
  expect(waiting()).toMatchObject([{ message: { text: 'See you there' }, hasFailed: false }]);

  // The answer to the first try got lost; the comment itself had arrived.
  const arrived = { pk: 5, peep: OWN_PK, message: 'See you there', created_on: '2999-01-01T00:00:00.000Z' };
  // The same author and text as the waiting comment, and a date later than the clock gives at
  // sending.
  const entities = { forumThreads: { 1: { pk: 1, comments: [5] } }, forumComments: { 5: arrived } };
  act(() => void store.dispatch(syncEntities({ response: { entities } })));
  expect(screen.queryByText('See you there')).toBeNull();
});

test('a comment that is too long is back in its field, unless the next one stands there', () => {
  const { store, waiting } = visit();
  send('A long story');
  type('Who brings');
  // Refused while other words stand in the field, so the comment goes on waiting and the words
  // stay.
  act(() => void store.dispatch(commentFailed({ ...waiting()[0], isRefused: true })));
  expect([field().value, waiting().length]).toEqual(['Who brings', 1]);
  // Emptying the field does not bring the comment back by itself. It takes a second refusal, which
  // finds the field empty and moves the text there, so nothing is left waiting.
  type('');
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  act(() => void store.dispatch(commentFailed({ ...waiting()[0], isRefused: true })));
  expect([field().value, waiting().length]).toEqual(['A long story', 0]);
});

test('a sign-out takes a half-written comment with it', () => {
  const { store, leave } = visit();
  type('Who brings');
  // Comes while the composer is still mounted, so leaving afterwards must not write the draft
  // back.
  act(() => void store.dispatch(resetAll()));
  leave();
  expect(store.getState().commentDrafts[1]).toBeUndefined();
});

// What is typed after sending, and whether the field then keeps its focus.
test.each([
  ['', false],
  ['Who brings', true],
])('the keyboard stays for "%s" once a comment is posted: %s', (next, stays) => {
  const { store, waiting } = visit();
  send('See you there');
  if (next) type(next);
  // Posted under another top-level comment, as the answer to a comment would be.
  act(() => void store.dispatch(commentPosted({ comment: waiting()[0], topLevelPk: 7 })));
  expect(document.activeElement === field()).toBe(stays);
});
