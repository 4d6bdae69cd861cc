/*
 * Fills the interface on phones, where its operations do nothing.
 */
import type { OtherPages } from './types';

export const otherPages: OtherPages = {
  peek: () => undefined,
  listen() {},
  openAhead: () => undefined,
  startOver() {},
  startOverOnline() {},
};
