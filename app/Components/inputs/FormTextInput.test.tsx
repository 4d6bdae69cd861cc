// @vitest-environment jsdom
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import type { ComponentType, ProviderProps } from 'react';
import { useForm } from 'react-hook-form';
import { makeMutable } from 'react-native-reanimated';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore, type Store } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { loginSuccess } from '../../state/slices/user';
import { FormTextInput } from './FormTextInput';

/**
 * Hoisted, because the mock factories below use them before the imports are bound.
 */
const { sheets, validate } = vi.hoisted(() => ({
  sheets: '@gorhom/bottom-sheet/src',
  validate: vi.fn<(requester: unknown, handle: string) => Promise<{ valid: boolean; message?: string }>>(),
}));
vi.mock('../../api/endpoints/people', () => ({ validatePeepHandle: validate }));
// Only the two parts that the field uses, loaded from the package's source. They then share the
// context module that the sheet test provides.
vi.mock('@gorhom/bottom-sheet', async () => ({
  ...(await vi.importActual<object>(`${sheets}/hooks/useBottomSheetInternal`)),
  BottomSheetTextInput: (
    await vi.importActual<{ default: object }>(
      `${sheets}/components/bottomSheetTextInput/BottomSheetTextInput`,
    )
  ).default,
}));

/**
 * Compared as a whole, so it has to match the field's message letter for letter.
 */
const RULE =
  'Can only container letters, numbers, underscores, and periods. Must be 2 or more characters long.';
/**
 * The form's side of the handle check. All tests share these, so their calls are cleared before
 * each.
 */
const report = { setIsValidating: vi.fn(), setError: vi.fn(), clearErrors: vi.fn() };

function Form() {
  const { control } = useForm({ defaultValues: { handle: '' } });
  return (
    <FormTextInput control={control} name="handle" title="Handle" limit={30} validateAsHandle {...report} />
  );
}

let store: Store;
/**
 * Stores the person whom loginSuccess names, so the key has to stay 1. Calling it again replaces
 * the handle.
 */
const signIn = (handle: string | null) => {
  const me = { pk: 1, first_name: 'Ada', handle, photos: [] };
  store.dispatch(syncEntities({ response: { result: null, entities: { peeps: { 1: me } } } }));
};

// The clock is faked before the form renders, so that the check's delay runs on it. The hyphen in
// the first handle breaks the rule on purpose: one test needs a handle that passes only because it
// is one's own.
beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  store = createStore(rootReducer);
  store.dispatch(loginSuccess('token', 1));
  signIn('a-da');
  render(
    <Provider store={store}>
      <Form />
    </Provider>,
  );
});
afterEach(() => void vi.useRealTimers());

const type = (text: string) => fireEvent.change(screen.getByLabelText('Handle'), { target: { value: text } });
/**
 * The async form also lets promises settle, so a server's answer is rendered before the test goes
 * on.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

test('a burst of typing asks the server once, about the last text', async () => {
  validate.mockResolvedValue({ valid: false, message: 'Taken!' });
  type('ab');
  await wait(300);
  type('abc');
  expect(report.setIsValidating.mock.calls).toEqual([[true]]);
  // The delay starts again with each text: 500 ms after the second one, only 'abc' is sent, and
  // 'ab' never was.
  await wait(500);
  expect(validate.mock.calls.map(([, handle]) => handle)).toEqual(['abc']);
  expect(screen.getByRole('alert').textContent).toBe('Taken!');
  expect(report.setError).toHaveBeenCalledWith('handle', { type: 'manual', message: 'Taken!' });
  expect(report.setIsValidating.mock.calls).toEqual([[true], [false]]);
  // The verdict was about the earlier text, so it goes as soon as the text changes.
  type('abcd');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('whoever stops after one letter reads the rule, and nobody who types on', async () => {
  validate.mockResolvedValue({ valid: true });
  type('a');
  await wait(300);
  // By the next check 600 ms have passed since 'a', but 'ab' came after 300 and called its message
  // off.
  type('ab');
  await wait(300);
  expect(screen.queryByRole('alert')).toBeNull();
  type('a');
  await wait(500);
  expect(screen.getByRole('alert').textContent).toBe(RULE);
});

test('what no handle can hold is told at once, and a late answer about earlier text is dropped', async () => {
  // Keeps the promise's resolve, so that the test decides when the server answers.
  let answer: (verdict: { valid: boolean }) => void = () => {};
  validate.mockReturnValue(new Promise(resolve => (answer = resolve)));
  type('ab');
  await wait(500);
  // More typing can mend a short text but not a hyphen, so here the rule shows without a delay.
  type('ab-c');
  expect(screen.getByRole('alert').textContent).toBe(RULE);
  expect(report.setIsValidating).toHaveBeenLastCalledWith(false);
  // This answer is about 'ab'. If it were taken, it would clear the message that 'ab-c' has
  // earned.
  answer({ valid: true });
  await wait(0);
  expect(screen.getByRole('alert').textContent).toBe(RULE);
  expect(validate).toHaveBeenCalledTimes(1);
});

test('nobody is asked whether one may keep the handle that one has', async () => {
  type('a-d');
  expect(screen.getByRole('alert').textContent).toBe(RULE);
  type('a-da');
  await wait(500);
  expect(screen.queryByRole('alert')).toBeNull();
  expect(validate).not.toHaveBeenCalled();
});

test('whoever has no handle can leave the field empty again', async () => {
  act(() => signIn(null));
  type('a');
  // The form hears of the error at once, though the reader sees the rule only after a pause.
  expect(report.setError).toHaveBeenCalledTimes(1);
  type('');
  await wait(500);
  expect(screen.queryByRole('alert')).toBeNull();
  expect(report.clearErrors).toHaveBeenCalled();
  // Still one call after the wait: emptying the field also called off what was pending for 'a'.
  expect(report.setError).toHaveBeenCalledTimes(1);
});

test('a check that fails counts as passed', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // A lost connection must not keep anyone from going on, so the form's error is cleared as after
  // a good verdict.
  validate.mockRejectedValue(new Error('offline'));
  type('mara');
  await wait(500);
  expect(screen.queryByRole('alert')).toBeNull();
  expect(report.clearErrors).toHaveBeenCalled();
});

test('a sheet makes room for the keyboard until the field has left with its page', async () => {
  const { BottomSheetInternalContext: Sheet } = await vi.importActual<{
    BottomSheetInternalContext: { Provider: ComponentType<ProviderProps<object>> };
  }>(`${sheets}/contexts/internal`);
  const animatedKeyboardState = makeMutable<{ target?: unknown }>({});
  const textInputNodesRef = { current: new Set() };
  // Each call makes a new context value around the same keyboard state, which is what a resized
  // sheet does.
  const form = () => (
    <Provider store={store}>
      <Sheet.Provider value={{ animatedKeyboardState, textInputNodesRef }}>
        <Form />
      </Sheet.Provider>
    </Provider>
  );
  const page = render(form());
  // Looked for within this page, because beforeEach has already rendered another field with the
  // same label.
  fireEvent.focus(within(page.container).getByLabelText('Handle'));
  // As when the sheet's size changes.
  page.rerender(form());
  // A render alone must not let go of the keyboard; only leaving may.
  expect(animatedKeyboardState.get().target).toBeDefined();
  page.unmount();
  expect(animatedKeyboardState.get().target).toBeUndefined();
});

test('the characters that are left show below ten', () => {
  // Of 30 characters 20 leave 10, which stays hidden; 21 leave 9, the first number shown.
  type('a'.repeat(20));
  expect(screen.queryByText('10')).toBeNull();
  type('a'.repeat(21));
  expect(screen.getByText('9')).toBeDefined();
});
