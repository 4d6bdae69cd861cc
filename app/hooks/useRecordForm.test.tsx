// @vitest-environment jsdom
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ContextType, ReactNode } from 'react';
import { useController } from 'react-hook-form';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import rootReducer from '../state/rootReducer';
import { resetAll } from '../state/slices/statePersistence';
import { useRecordForm } from './useRecordForm';

const party = { name: 'Party', text: '', start: new Date('2026-06-05T20:00:00Z') };

/**
 * Each call mounts a form of its own. Passing the store of an earlier call stands for coming back
 * to the form; leaving it out gives a fresh store, as the default is made anew per call.
 */
function open(store = createStore(rootReducer), pk: number | null = 7, screen?: object) {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NavigationContext value={screen as ContextType<typeof NavigationContext>}>
      <Provider store={store}>{children}</Provider>
    </NavigationContext>
  );
  const useForm = (values: typeof party) => {
    // The start is a Date on purpose: the hook looks at the type of the record's value to decide
    // whether a draft's value must become a Date again.
    const form = useRecordForm({ about: 'event', pk, values });
    const { control } = form;
    const name = useController({ control, name: 'name', rules: { required: true } }).field;
    const start = useController({ control, name: 'start' }).field;
    const text = useController({ control, name: 'text' }).field;
    return { ...form, name, start, text };
  };
  const { result, rerender, unmount } = renderHook(useForm, { wrapper, initialProps: party });
  // Read anew each time, because toSend and formKey belong to the render that made them and an
  // older result would miss later changes.
  const form = () => result.current;
  return { form, rerender, close: unmount, store };
}

test('a field follows its record until it is touched, and only what was touched is sent', async () => {
  const { form, rerender } = open();
  expect([form().isDirty, form().toSend()]).toEqual([false, {}]);
  await act(async () => form().name.onChange('Garden party'));
  // The record changes in two fields. The touched name stays as typed, while the untouched text
  // follows.
  await act(async () => rerender({ ...party, name: 'Night', text: 'Bring a towel' }));
  expect([form().name.value, form().text.value]).toEqual(['Garden party', 'Bring a towel']);
  expect([form().isDirty, form().isReady, form().toSend()]).toEqual([true, true, { name: 'Garden party' }]);
});

// Record 7 keeps only the changed fields as its draft, something new keeps all of them. Both must
// fill the form again.
test.each([7, null])('what was sent comes back until it is saved (record %s)', async pk => {
  const start = new Date('2026-06-06T20:00:00Z');
  const first = open(undefined, pk);
  await act(async () => first.form().name.onChange('Garden party'));
  await act(async () => first.form().start.onChange(start));
  // The draft is stored before the promise is awaited, so the form can close at once. An answer of
  // undefined means the saving failed, which leaves the draft in place.
  const failing = first.form().keepUntilSaved(Promise.resolve(undefined));
  first.close();
  await failing;

  const second = open(first.store, pk);
  // Opening sets the fields with validation, which ends later; isReady can be trusted only after
  // that.
  await act(async () => {});
  expect([second.form().name.value, second.form().start.value]).toEqual(['Garden party', start]);
  expect([second.form().isDirty, second.form().isReady]).toEqual([true, true]);
  // An answer that is truthy drops the drafts, so the next form shows the record's own name.
  await act(async () => second.form().keepUntilSaved(Promise.resolve({})));
  second.close();
  expect(open(first.store, pk).form().name.value).toBe('Party');
});

test('whoever comes back while it is saved finds an empty form afterwards, or what they have changed', async () => {
  // The empty text stands for a user who changes nothing in the second form.
  for (const change of ['', 'Bring a towel']) {
    const first = open(undefined, null);
    await act(async () => first.form().name.onChange('Garden party'));
    // Resolved by hand, so that the second form opens while the first one's saving is still under
    // way.
    let arrive!: (answer: object) => void;
    const saving = first.form().keepUntilSaved(new Promise<object>(resolve => (arrive = resolve)));
    first.close();
    const second = open(first.store, null);
    await act(async () => {});
    expect(second.form().name.value).toBe('Garden party');
    if (change) await act(async () => second.form().text.onChange(change));
    await act(async () => {
      arrive({});
      await saving;
    });
    // Once the sent draft is gone, the second form compares what it would send with what it found
    // on opening. Equal means it starts over with "Party"; the added towel makes them differ, so
    // everything stays.
    expect([second.form().name.value, second.form().isDirty]).toEqual(
      change ? ['Garden party', true] : ['Party', false],
    );
  }
});

test('something new that got no answer keeps its key when its form is left and changed, but for its name', async () => {
  const first = open(undefined, null);
  await act(async () => first.form().name.onChange('Garden party'));
  const key = first.form().formKey();
  // With no record and no answer, the key is stored together with the title "Garden party".
  await act(async () => first.form().keepUntilSaved(Promise.resolve(undefined)));
  first.close();

  const second = open(first.store, null);
  await act(async () => second.form().text.onChange('Bring a towel'));
  // The second form has a key of its own, but its restored name equals the stored title, so the
  // stored key wins.
  expect(second.form().formKey()).toBe(key);
  await act(async () => second.form().name.onChange('Pool party'));
  expect(second.form().formKey()).not.toBe(key);

  await act(async () => second.form().name.onChange('Garden party'));
  await act(async () => second.form().keepUntilSaved(Promise.resolve(undefined)));
  await act(async () => second.form().name.onChange('Pool party'));
  // Sending from this form made the stored key its own. A new name no longer matters here, unlike
  // in a form that was only come back to.
  expect(second.form().formKey()).toBe(key);
  await act(async () => second.form().keepUntilSaved(Promise.resolve({})));
  second.close();
  expect(open(first.store, null).form().formKey()).not.toBe(key);
});

test.each([7, null])(
  'what was typed, and no more, is there when the app ended or a link led away (record %s), and goes when the user goes back',
  async pk => {
    const first = open(undefined, pk);
    await act(async () => first.form().name.onChange('Garden party'));
    // Waits in real time for the typing pause to pass. The draft holds the name alone, even for
    // something new.
    await vi.waitFor(() =>
      expect(Object.values(first.store.getState().formDrafts)).toEqual([{ name: 'Garden party' }]),
    );
    // Taken before the first form closes, this state is what an app that ended abruptly would
    // start with.
    const afterRestart = createStore(rootReducer, first.store.getState());
    first.close();
    // Without a navigation object, closing counts as going back, which drops what was typed.
    expect(open(first.store, pk).form().name.value).toBe('Party');
    let beforeRemove!: (event: object) => void;
    const screen = {
      addListener: (_: string, listener: typeof beforeRemove) => void (beforeRemove = listener),
    };
    const ledAway = open(afterRestart, pk, screen);
    await act(async () => ledAway.form().name.onChange('Garden party at nine'));
    // This removal must count as being led away. The form closes before the pause is over, so
    // closing itself has to store the last letters.
    beforeRemove({ data: { action: { type: 'POP', target: 'stack' } } });
    ledAway.close();
    const second = open(afterRestart, pk);
    expect(second.form().name.value).toBe('Garden party at nine');
    // Set before the typing, so that the waiting draft's timer is a fake one.
    vi.useFakeTimers();
    await act(async () => second.form().name.onChange('Garden party at ten'));
    second.close();
    // Closing cancels the waiting draft; a timer that still fired here would bring back what was
    // just dropped.
    vi.runAllTimers();
    vi.useRealTimers();
    expect(open(afterRestart, pk).form().name.value).toBe('Party');
  },
);

test('what somebody typed before their sign-out is there for nobody else', async () => {
  const { form, store, close } = open(undefined, null, { addListener() {} });
  await act(async () => form().name.onChange('Garden party'));
  await act(async () => void store.dispatch(resetAll()));
  // Closing stores typed text only while a typed draft still stands in the store. After the reset
  // there is none, so nothing is written back.
  close();
  expect(store.getState().formDrafts).toEqual({});
});

test('a form waits for its photos, and for what is missing', async () => {
  const { form } = open();
  await act(async () => form().setIsUploading(true));
  await act(async () => form().setIsUploading(true));
  // Uploads are counted, not flagged: two began and one has ended, so one is still on its way.
  await act(async () => form().setIsUploading(false));
  expect(form().isReady).toBe(false);
  await act(async () => form().setIsUploading(false));
  expect(form().isReady).toBe(true);
  // The name is required, so an empty one makes the form invalid although no upload is left.
  await act(async () => form().name.onChange(''));
  expect(form().isReady).toBe(false);
});
