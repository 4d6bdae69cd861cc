import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useForm, type FieldValues, type Path, type PathValue, type Resolver } from 'react-hook-form';
import { useDispatch, useStore } from 'react-redux';

import { newKey } from '../api/attempts';
import { debounce } from '../foundation/timing';
import type { Pk } from '../state/records';
import type { RootState } from '../state/rootReducer';
import { formName, keepFormDraft } from '../state/slices/formDrafts';
import { whenLeaving } from './appState';
import { useHasGoneBack } from './renders';
import { useEffectEvent } from './useEffectEvent';
import { useTSelector } from './useTSelector';

const PAUSE_MS = 500;

/** Where a form finds what its user has typed: also before it opens, on the way to it. */
export const typedInto = (about: string, pk?: Pk | null) => `${formName(about, pk)}, typed`;

interface Options<Form extends FieldValues> {
  /** What the form makes or changes. */
  about: string;
  /** Of the record that it changes; something new has none. */
  pk?: Pk | null;
  /** What the record says, or what something new starts with. */
  values: Form;
  /** What the user was asked before the form opened. */
  asked?: Partial<Form>;
  resolver?: Resolver<Form>;
}

/** What forms keep in the store, by name. */
function useDrafts() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const find = (name: string) => store.getState().formDrafts[name];
  const keep = (name: string, draft: object | undefined) => {
    if (draft || find(name)) dispatch(keepFormDraft({ form: name, draft }));
  };
  return { find, keep, drop: (name: string) => keep(name, undefined) };
}

/** By its title the user knows something new again, by its key the server. */
interface Sending {
  title?: string;
  key: string;
}

/**
 * Something new that was sent, and changed before it is sent once more, stays one thing: its key stays the same. After a
 * lost answer the store keeps it, for whoever leaves the form and comes back.
 */
function useSending(form: string, readTitle: () => string | undefined) {
  const drafts = useDrafts();
  const name = `${form}, sent`;
  const [ownKey, setOwnKey] = useState(newKey);
  return {
    /** What a press would send now. */
    current(): Sending {
      const last = drafts.find(name) as Sending | undefined;
      const title = readTitle();
      // Whoever comes back and gives it another name makes another thing.
      return { title, key: last?.title && last.title === title ? last.key : ownKey };
    },
    keep(sending: Sending) {
      setOwnKey(sending.key);
      drafts.keep(name, sending);
    },
    forget: () => drafts.drop(name),
  };
}

/**
 * The form of a record, or of something new. It follows the record in every field that the user has not touched. What
 * is typed stays in the store until the user goes back, and what was sent until it is saved: whoever leaves meanwhile,
 * or whose app ends, finds it in the form again.
 */
export function useRecordForm<Form extends FieldValues>({
  about,
  pk,
  values,
  asked,
  resolver,
}: Options<Form>) {
  const drafts = useDrafts();
  // Two drafts, by their names: what was sent stays until it is saved, what is typed until the user goes back.
  const sent = formName(about, pk);
  const typed = typedInto(about, pk);
  const { control, formState, getValues, setValue, reset, subscribe } = useForm<Form>({
    mode: 'onChange',
    values,
    resetOptions: { keepDirtyValues: true },
    resolver,
  });
  // The form only works out what was read before it changed.
  const { dirtyFields, isValid } = formState;
  const [numUploads, setNumUploads] = useState(0);
  const sending = useSending(sent, () => (getValues() as { name?: string }).name);

  const changed = Object.keys(dirtyFields) as Path<Form>[];
  const changes = () =>
    Object.fromEntries(changed.map(field => [field, getValues(field)])) as unknown as Partial<Form>;
  // All of something new, so that a second press sends the very same.
  const toSend = (): Partial<Form> => (pk ? changes() : getValues());

  const keepAs = (form: string, read: () => Partial<Form>) =>
    drafts.keep(form, changed.length > 0 ? read() : undefined);
  const keep = () => keepAs(sent, toSend);
  /** What stood in the form again when it was opened. */
  const found = useRef<object>(undefined);
  const forget = () => {
    found.current = undefined;
    drafts.drop(sent);
    drafts.drop(typed);
    sending.forget();
  };

  const hasGoneBack = useHasGoneBack();
  const open = useEffectEvent(() => {
    found.current = drafts.find(sent);
    for (const [field, value] of Object.entries({ ...drafts.find(sent), ...drafts.find(typed), ...asked }))
      setValue(
        field as Path<Form>,
        // A draft that was stored knows its dates as texts.
        (values[field] instanceof Date ? new Date(value as Date) : value) as PathValue<Form, Path<Form>>,
        { shouldDirty: true, shouldValidate: true },
      );
  });
  const close = useEffectEvent(() => {
    if (drafts.find(sent)) keep();
    // A sign-out has taken it away, for good.
    if (!drafts.find(typed)) return;
    if (hasGoneBack()) drafts.drop(typed);
    // With the last letters, which were still waiting for a pause.
    else keepAs(typed, changes);
  });
  useLayoutEffect(() => {
    open();
    return () => void close();
  }, []);
  const isKept = useTSelector(({ formDrafts }) => !!formDrafts[sent]);
  const startOver = useEffectEvent(() => {
    // Whoever has changed it since makes something else of it.
    if (!found.current || JSON.stringify(toSend()) !== JSON.stringify(found.current)) return;
    reset(values, { keepDirtyValues: false });
    open();
  });
  // It was still under way then, and is saved now.
  useEffect(() => {
    if (!isKept) startOver();
  }, [isKept]);
  // The rest begins anew with the form: by then, the time that it proposed may have passed.
  const pause = useEffectEvent(() => keepAs(typed, changes));
  useEffect(() => {
    const callback = debounce(() => pause(), PAUSE_MS);
    const stop = subscribe({ formState: { values: true }, callback });
    const stopWatching = whenLeaving(callback.flush);
    return () => {
      stop();
      stopWatching();
      callback.cancel();
    };
  }, [subscribe]);

  return {
    control,
    getValues,
    setValue,
    isDirty: changed.length > 0,
    /** Nothing is missing or wrong, and no photo is still on its way. */
    isReady: isValid && numUploads === 0,
    /** For each `PickableImage` of the form. */
    setIsUploading: (isUploading: boolean) => setNumUploads(count => count + (isUploading ? 1 : -1)),
    /** What the server must be told: all of something new, and of a record what the user has changed. */
    toSend,
    /** Under it something new is made once, however often it is sent. */
    formKey: () => sending.current().key,
    keep,
    forget,
    /** Takes the promise of the saving, which gives nothing when it fails. */
    async keepUntilSaved(saving: Promise<unknown>) {
      keep();
      const pressed = sending.current();
      if (await saving) return forget();
      // It may have got through all the same.
      if (!pk) sending.keep(pressed);
    },
  };
}
