/*
 * Judges by the focused element; without a document the answer is false.
 */
import type { IsWriting } from './types';

export const isWritable = (element: Element | null | undefined) =>
  !!element?.matches('input, textarea, [contenteditable="true"]');

export const isWriting: IsWriting = () => isWritable(globalThis.document?.activeElement);
