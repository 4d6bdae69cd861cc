// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import type { HandleChosen } from '../../foundation/handles';
import { sleep } from '../../foundation/timing';
import type { PickedFile } from '../../platform/imagePicker';
import type { RichMessage } from '../../state/richMessage';
import rootReducer from '../../state/rootReducer';
import { TextInputBar, type TextInputBarHandle } from './TextInputBar';

/**
 * What the mocked ImageChooser hands over when its button is pressed; pick sets it first.
 */
let picked: PickedFile;
/**
 * The newest onSelectHandle given to the mocked list, so that a test can choose a person without a
 * search.
 */
let choose: HandleChosen;

// Vitest lifts these mocks above the imports. Their factories may still name picked and choose,
// because those are touched only once a component is drawn or pressed.
vi.mock('../../platform/location', () => ({ location: {} }));
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));
vi.mock('../../platform/media', () => ({ media: { videoThumbnail: async () => 'blob:thumbnail' } }));
// The imageDims expected of a video come from here, not from the 800 by 600 that pick gives the
// file.
vi.mock('../../platform/pictures', () => ({
  pictures: { measure: async () => ({ width: 160, height: 90 }) },
}));
vi.mock('../../hooks/useShowPhotoViewer', () => ({ useShowPhotoViewer: () => ({}) }));
vi.mock('./ImageChooser', () => ({
  ImageChooser: ({ onImageSelect }: { onImageSelect: (file: PickedFile) => void }) => (
    <button onClick={() => onImageSelect(picked)}>pick</button>
  ),
}));
vi.mock('./HandleAutocompleter', () => ({
  HandleAutocompleter: ({ onSelectHandle }: { onSelectHandle: typeof choose }) => {
    choose = onSelectHandle;
    return null;
  },
}));

const sent: RichMessage[] = [];
const bar = createRef<TextInputBarHandle>();
// The array outlives a single test, so it is emptied in place before each new bar.
beforeEach(() => {
  sent.length = 0;
  render(
    <Provider store={createStore(rootReducer, stateWith({}))}>
      <TextInputBar ref={bar} onSubmit={message => sent.push(message)} />
    </Provider>,
  );
});

const field = () => screen.getByRole<HTMLTextAreaElement>('textbox');
const sendButton = () => screen.getByRole('button', { name: 'Send' });

/**
 * The value has to be there before a cursor can be set within it, and the select event then tells
 * the field where that cursor stands.
 */
function type(text: string, cursor = text.length) {
  fireEvent.change(field(), { target: { value: text } });
  field().setSelectionRange(cursor, cursor);
  fireEvent.select(field());
}

async function pick(file: Partial<PickedFile>) {
  picked = { uri: 'blob:file', type: 'image/jpeg', name: 'file', width: 800, height: 600, ...file };
  fireEvent.click(screen.getByText('pick'));
  // Staging a file goes on in promises after the click; a turn of the timer inside act lets them
  // settle and the bar redraw.
  await act(() => sleep(0));
}

test('blanks alone are not sent; what is sent leaves an empty bar', () => {
  type(' \n ');
  expect(sendButton().ariaDisabled).toBe('true');
  type(' On my way ');
  fireEvent.click(sendButton());
  expect(sent).toEqual([{ text: ' On my way ' }]);
  expect(bar.current?.getRichMessage()).toBeUndefined();
});

test('on a laptop the enter key sends, but not the one that chooses Japanese letters', () => {
  // jsdom has no matchMedia of its own, and a match here makes the bar count on a real keyboard.
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  type('今夜');
  fireEvent.keyDown(field(), { key: 'Enter', keyCode: 229 });
  expect(sent).toEqual([]);
  fireEvent.keyDown(field(), { key: 'Enter', keyCode: 13 });
  expect(sent).toEqual([{ text: '今夜' }]);
});

test.each(['video/mp4', 'video/quicktime', 'video/webm'])('%s is a video and keeps its type', async type => {
  await pick({ uri: 'blob:movie', type });
  fireEvent.click(sendButton());
  const imageDims = { width: 160, height: 90 };
  expect(sent).toEqual([
    { text: '', imageUri: 'blob:thumbnail', imageDims, movieUri: 'blob:movie', movieType: type },
  ]);
});

// Neither movieUri nor movieType may be left over from the first file, or the photo would go out
// as a video.
test('a photo takes the place of a video', async () => {
  await pick({ type: 'video/mp4' });
  await pick({ uri: 'blob:photo' });
  expect(bar.current?.getRichMessage()).toEqual({
    text: '',
    imageUri: 'blob:photo',
    imageDims: { width: 800, height: 600 },
  });
});

test('a chosen handle replaces what has been typed of it by now, wherever the cursor is', () => {
  type('Ask @t about it', 'Ask @t'.length);
  type('Ask @the about it', 'Ask @the'.length);
  act(() => choose('theo', () => false));
  // One blank comes with the handle and the one before "about" stays, hence two. The cursor lands
  // between them, at 10.
  expect(field().value).toBe('Ask @theo  about it');
  expect(field().selectionStart).toBe('Ask @theo '.length);
  type('@ju');
  // A name in place of a handle brings its own leading blank, which stays behind the "@".
  act(() => choose(' Juno', () => false));
  expect(field().value).toBe('@ Juno ');
});
