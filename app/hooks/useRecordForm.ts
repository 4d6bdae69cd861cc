import { useLayoutEffect, useState } from 'react';
import { useForm, type FieldValues, type Path, type PathValue, type Resolver } from 'react-hook-form';
import { useDispatch, useStore } from 'react-redux';

import type { Pk } from '../state/records';
import type { RootState } from '../state/rootReducer';
import { formName, keepFormDraft } from '../state/slices/formDrafts';
import { useEffectEvent } from './useEffectEvent';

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

/**
 * The form of a record, or of something new. It follows the record in every field that the user has not touched. What
 * was sent stays in the store until it is saved, so that whoever leaves meanwhile finds it in the form again.
 */
export function useRecordForm<Form extends FieldValues>({
  about,
  pk,
  values,
  asked,
  resolver,
}: Options<Form>) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const name = formName(about, pk);
  const { control, formState, getValues, setValue } = useForm<Form>({
    mode: 'onChange',
    values,
    resetOptions: { keepDirtyValues: true },
    resolver,
  });
  // The form only works out what was read before it changed.
  const { dirtyFields, isValid } = formState;
  const [numUploads, setNumUploads] = useState(0);

  const changed = Object.keys(dirtyFields) as Path<Form>[];
  const changes = () =>
    Object.fromEntries(changed.map(field => [field, getValues(field)])) as unknown as Partial<Form>;
  const keep = () =>
    dispatch(keepFormDraft({ form: name, draft: changed.length > 0 ? changes() : undefined }));

  const forget = () => dispatch(keepFormDraft({ form: name }));

  const findDraft = () => store.getState().formDrafts[name];
  const open = useEffectEvent(() => {
    for (const [field, value] of Object.entries({ ...findDraft(), ...asked }))
      setValue(
        field as Path<Form>,
        // A draft that was stored knows its dates as texts.
        (values[field] instanceof Date ? new Date(value as Date) : value) as PathValue<Form, Path<Form>>,
        { shouldDirty: true, shouldValidate: true },
      );
  });
  const close = useEffectEvent(() => findDraft() && keep());
  useLayoutEffect(() => {
    open();
    return () => void close();
  }, []);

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
    toSend: (): Partial<Form> => (pk ? changes() : getValues()),
    keep,
    forget,
    /** Takes the promise of the saving, which gives nothing when it fails. */
    async keepUntilSaved(saving: Promise<unknown>) {
      keep();
      if (await saving) forget();
    },
  };
}
