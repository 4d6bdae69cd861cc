import type { ReactElement, Ref } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';

import type { MessageRow } from '../../state/selectors/messages';

export interface MessageRowsHandle {
  scrollToNewest: () => void;
  /** Whether somebody reads older messages than the newest. */
  isReadBack: () => boolean;
}

/** A list that stands at its newest row, at the bottom, and stays where it is while older rows arrive. */
export interface MessageRowsProps {
  /** Newest first. */
  rows: readonly MessageRow[];
  renderRow: (row: MessageRow) => ReactElement;
  /** Stands above the oldest row, and at the top while the rows don't fill the screen. */
  header: ReactElement;
  /** The user has come near the oldest row. */
  onReachOldest: () => void;
  /** Moves the rows sideways, also while they scroll. */
  swipe: PanGesture;
  ref?: Ref<MessageRowsHandle>;
}

/** A part that is on its way has no id yet; a photo and its words were written at the same time. */
export const rowKey = ({ pk, writtenOn, imageUri }: MessageRow) =>
  writtenOn ? `${writtenOn}|${!!imageUri}` : String(pk);

/** How near to the oldest row, in heights of the list. */
export const OLDEST_THRESHOLD = 0.2;

/** How far a finger may have moved the newest row for whoever still reads it: the next one shows itself to them. */
export const AT_NEWEST = 60;
