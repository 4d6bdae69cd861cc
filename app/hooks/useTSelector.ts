import { useEffect, useMemo, useRef } from 'react';
import { useSelector } from 'react-redux';

import { log, pp } from '../foundation/log';
import { isEqual } from '../state/equality';
import type { RootState } from '../state/rootReducer';

/** Reads the store, and redraws when the result changes. */
export const useTSelector = useSelector.withTypes<RootState>();

/** Reads with a selector that belongs to this component alone, so that others don't empty its memory. */
export function useMemoSelector<P, R>(makeSelector: () => (state: RootState, props: P) => R, props: P): R {
  const select = useMemo(() => makeSelector(), [makeSelector]);
  return useTSelector(state => select(state, props));
}

/**
 * Logs how a selected value changes, for finding needless redraws.
 * @public
 */
export function useCompareSelector(selector: (state: RootState) => unknown, _?: unknown, deep = true) {
  const value = useTSelector(selector);
  const previous = useRef<unknown>(null);
  useEffect(() => {
    const isSame = deep ? isEqual(previous.current, value) : previous.current === value;
    if (previous.current && !isSame) log(`${pp(previous.current)} -> ${pp(value)}`);
    previous.current = value;
  });
}
