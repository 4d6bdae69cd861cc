import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useEffect, type EffectCallback } from 'react';

import { useIsInSight } from './renders';

/**
 * The `focusHook` of all that scrolls in a sheet. A finger that pulls the sheet is held back by as much as that has been
 * scrolled, which its package forgets neither on the next page nor when the scroller is gone.
 */
export function useSheetFocus(register: EffectCallback) {
  const scrolled = useBottomSheetInternal(true)?.animatedScrollableState;
  const isInSight = useIsInSight();
  useEffect(() => {
    if (!isInSight) return undefined;
    const end = register();
    return () => {
      end?.();
      scrolled?.set(state => ({ ...state, contentOffsetY: 0 }));
    };
  }, [isInSight, register, scrolled]);
}
