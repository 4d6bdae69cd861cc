import { useLayoutEffect } from 'react';
import { Platform } from 'react-native';

/** For fields of several lines. Those of phones grow with their text, but Android's would write in their middle. */
export const severalLines: object =
  Platform.OS === 'web' ? { fieldSizing: 'content' } : { textAlignVertical: 'top' };

function fit(field: HTMLTextAreaElement) {
  if (!field.offsetHeight) return;
  if (!field.hasAttribute('rows')) field.rows = 1;
  // A page that got shorter for a moment would lose its place.
  field.style.marginBottom = `${field.offsetHeight}px`;
  field.style.height = 'auto';
  field.style.height = `${field.scrollHeight + field.offsetHeight - field.clientHeight}px`;
  field.style.marginBottom = '';
}

const needsFitting = Platform.OS === 'web' && !globalThis.CSS?.supports('field-sizing', 'content');

/** Safari before 26.2 leaves fields at the height they begin with. */
export function useFittingFields(text: string | undefined) {
  useLayoutEffect(() => {
    if (needsFitting) document.querySelectorAll('textarea').forEach(fit);
  }, [text]);
}
