import { useContext, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomSheetOuterContext } from '../../foundation/contexts';
import { useIsKeyboardOpen } from '../../platform/keyboard';

/** Lower screens have little room beside a keyboard, or below a long head. */
export const ROOMY_HEIGHT = 750;
/** Below a long head, a phone that lies on its side has no room for a single message. */
export const UPRIGHT_HEIGHT = 480;
/** The same beside a keyboard in the map's sheet, which leaves a strip of the map in sight. */
const ROOMY_WITH_MAP = 880;

/** Whether somebody writes on a small phone. */
export function useIsCramped() {
  const { height } = useWindowDimensions();
  return useIsKeyboardOpen() && height < ROOMY_HEIGHT;
}

interface Props {
  /** What stands below needs the room also while nobody writes. */
  always?: boolean;
  children: ReactNode;
}

/**
 * On small phones, and in the map's sheet on most, this is away while somebody writes, or they would not see what they
 * answer or fill in.
 */
export function GivesWay({ always = false, children }: Props) {
  const { height } = useWindowDimensions();
  const isTyping = useIsKeyboardOpen();
  const isInMap = useContext(BottomSheetOuterContext) !== null;
  const neededHeight = isTyping && isInMap ? ROOMY_WITH_MAP : ROOMY_HEIGHT;
  return <View style={(always || isTyping) && height < neededHeight && styles.away}>{children}</View>;
}

const styles = StyleSheet.create({ away: { display: 'none' } });
