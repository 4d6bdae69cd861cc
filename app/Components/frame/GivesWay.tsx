import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useIsKeyboardOpen } from '../../platform/keyboard';

/** Lower screens have little room beside a keyboard, or below a long head. */
export const ROOMY_HEIGHT = 750;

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

/** On small phones this is away while somebody writes, or they would not see what they answer or fill in. */
export function GivesWay({ always = false, children }: Props) {
  const { height } = useWindowDimensions();
  const isTyping = useIsKeyboardOpen();
  return <View style={(always || isTyping) && height < ROOMY_HEIGHT && styles.away}>{children}</View>;
}

const styles = StyleSheet.create({ away: { display: 'none' } });
