import { useSyncExternalStore } from 'react';

import { isBlank } from '../../foundation/visibleText';
import type { RichMessage } from '../../state/richMessage';
import type { StagedFile } from './stagedFile';

export interface Written {
  text: string;
  /** Where the cursor stands while the field has the keyboard. */
  cursor?: number;
  /** Moves the cursor; the field itself does so at all other times. */
  placedCursor?: number;
}

/** Where one goes on with what was left unsent; browsers would begin in front of it. */
export const endOf = (text: string) => text.length || undefined;

interface Composed extends Written {
  file: StagedFile;
  isVideoLoading: boolean;
}

const EMPTY: Composed = { text: '', file: {}, isVideoLoading: false };

export const holdsSomething = ({ text, file }: Composed) => !isBlank(text) || !!file.imageUri;

/** What would be sent now. */
export const messageIn = (composed: Composed): RichMessage | undefined =>
  holdsSomething(composed) ? { text: composed.text, ...composed.file } : undefined;

/**
 * What is being written. It stands outside of the bar, so that a letter draws the field alone anew, and a thumbnail
 * that took its time goes into what is there by then.
 */
export function createComposition({ text = '', ...file }: RichMessage = {}) {
  let current: Composed = { ...EMPTY, text, file, placedCursor: endOf(text) };
  const watchers = new Set<() => void>();
  const set = (next: Composed) => {
    current = next;
    for (const watcher of watchers) watcher();
  };
  return {
    get: () => current,
    change: (changes: Partial<Composed>) => set({ ...current, ...changes }),
    clear: () => set(EMPTY),
    watch(watcher: () => void) {
      watchers.add(watcher);
      return () => void watchers.delete(watcher);
    },
  };
}

export type Composition = ReturnType<typeof createComposition>;

/** A part of what is being written, which must be the same while it doesn't change. */
export const useComposed = <Part>({ get, watch }: Composition, select: (composed: Composed) => Part) =>
  useSyncExternalStore(watch, () => select(get()));
