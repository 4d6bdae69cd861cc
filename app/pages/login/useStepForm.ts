import { useEffect } from 'react';
import { useForm, type DefaultValues, type FieldValues } from 'react-hook-form';

import { useEffectEvent } from '../../hooks/useEffectEvent';

/** A form that is checked while it is typed, and tells its values at every change. */
export function useStepForm<Values extends FieldValues>(
  defaultValues: DefaultValues<Values>,
  onChange: (values: Values) => void,
) {
  const form = useForm<Values>({ mode: 'onChange', defaultValues });
  const { subscribe } = form;
  const tell = useEffectEvent(onChange);
  useEffect(
    () => subscribe({ formState: { values: true }, callback: ({ values }) => tell(values) }),
    [subscribe],
  );
  return form;
}
