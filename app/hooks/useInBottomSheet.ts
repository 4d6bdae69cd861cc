/*
 * Tells whether a component is rendered inside a bottom sheet.
 */
import { useBottomSheetInternal } from '@gorhom/bottom-sheet';

/**
 * With true, the library gives null outside a sheet instead of throwing.
 */
export const useInBottomSheet = () => useBottomSheetInternal(true) !== null;
