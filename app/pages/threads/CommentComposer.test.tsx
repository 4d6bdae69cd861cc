// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import rootReducer from '../../state/rootReducer';
import { CommentComposer } from './CommentComposer';

let answer: { post: (answer: object) => void; fail: (error: Error) => void };

vi.mock('../../platform/location', () => ({ location: {} }));
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));
vi.mock('../../Components/composer/ImageChooser', () => ({ ImageChooser: () => null }));
vi.mock('../../Components/composer/HandleAutocompleter', () => ({ HandleAutocompleter: () => null }));
vi.mock('../../api/endpoints/forum', async importOriginal => ({
  ...(await importOriginal<object>()),
  postComment: () => new Promise((post, fail) => (answer = { post, fail })),
}));

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const field = () => screen.getByRole<HTMLTextAreaElement>('textbox');
const type = (text: string) => fireEvent.change(field(), { target: { value: text } });

async function send(text: string) {
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Provider store={createStore(rootReducer, stateWith({ forumThreads: [{ pk: 1 }] }))}>
        <CommentComposer forumThreadPk={1} onPosted={() => {}} />
      </Provider>
    </SafeAreaProvider>,
  );
  field().focus();
  type(text);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Send' })));
  expect(field().value).toBe('');
}

test.each([
  ['', 'See you there'],
  ['Who brings', 'See you there\nWho brings'],
])('a comment that fails while "%s" is being written leaves "%s"', async (next, left) => {
  await send('See you there');
  if (next) type(next);
  await act(async () => answer.fail(new Error('Network request failed')));
  expect(field().value).toBe(left);
});

test.each([
  ['', false],
  ['Who brings', true],
])('the keyboard stays for "%s" once a comment is posted: %s', async (next, stays) => {
  await send('See you there');
  if (next) type(next);
  await act(async () => answer.post({ result: 7, entities: { forumComments: { 7: { pk: 7 } } } }));
  expect(document.activeElement === field()).toBe(stays);
});
