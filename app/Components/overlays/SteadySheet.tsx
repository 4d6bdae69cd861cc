import './sheetsInBrowser';
import BottomSheet, { useBottomSheetInternal, type BottomSheetProps } from '@gorhom/bottom-sheet';
import type { BottomSheetMethods } from '@gorhom/bottom-sheet/lib/typescript/types';
import { useCallback, useImperativeHandle, useRef, type ReactNode, type Ref } from 'react';
import { Platform } from 'react-native';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import type { SheetHandle } from '../../foundation/contexts';
import { notASlider } from './notASlider';

/** Tells how much room there is. A new sheet has no size yet, in a browser's hidden tab for long. */
function SizeWatch({ onChange }: { onChange: (roomHeight: number) => void }) {
  const { animatedLayoutState } = useBottomSheetInternal();
  useAnimatedReaction(
    () => {
      const { containerHeight, handleHeight } = animatedLayoutState.get();
      return handleHeight > 0 ? Math.max(0, containerHeight) : 0;
    },
    (roomHeight, before) => {
      if (roomHeight !== before) scheduleOnRN(onChange, roomHeight);
    },
    [animatedLayoutState, onChange],
  );
  return null;
}

interface Props extends Omit<BottomSheetProps, 'children'> {
  index: number;
  children: ReactNode;
  ref?: Ref<SheetHandle>;
}

/** A sheet that stays for long. What it is asked while it has no size, which its package ignores, it does afterwards. */
export function SteadySheet({ index, onChange, children, ref, ...props }: Props) {
  const sheet = useRef<BottomSheetMethods>(null);
  const wanted = useRef(index);
  const hasSize = useRef(false);
  const snapToIndex = useCallback((next: number, onlyUpwards = false) => {
    if (onlyUpwards && wanted.current >= next) return;
    wanted.current = next;
    if (next < 0) sheet.current?.close();
    else sheet.current?.snapToIndex(next);
  }, []);
  useImperativeHandle(ref, () => ({ snapToIndex }), [snapToIndex]);
  const onSize = useCallback(
    (roomHeight: number) => {
      const isNew = !hasSize.current;
      hasSize.current = roomHeight > 0;
      if (!hasSize.current) return;
      if (isNew) snapToIndex(wanted.current);
      // In a window that grows, its package leaves a closed one where the lower edge was.
      else if (wanted.current < 0) sheet.current?.close({ duration: 0 });
    },
    [snapToIndex],
  );
  return (
    <BottomSheet
      ref={sheet}
      index={index}
      // Whatever changes the size of a sheet that still rises for the first time would end it at `index`.
      animateOnMount={false}
      onChange={(next, ...place) => {
        if (hasSize.current) wanted.current = next;
        onChange?.(next, ...place);
      }}
      {...notASlider}
      // Else a browser scrolls within the sheet's own frame.
      detached={Platform.OS === 'web'}
      {...props}
    >
      <SizeWatch onChange={onSize} />
      {children}
    </BottomSheet>
  );
}
