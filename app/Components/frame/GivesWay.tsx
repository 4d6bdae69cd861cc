import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useIsKeyboardOpen } from '../../platform/keyboard';

/** Lower screens have little room beside a keyboard. */
const ROOMY_HEIGHT = 750;

/** On small phones this is away while somebody writes, or they would not see what they answer or fill in. */
export function GivesWay({ children }: { children: ReactNode }) {
  const { height } = useWindowDimensions();
  const isTyping = useIsKeyboardOpen();
  return <View style={isTyping && height < ROOMY_HEIGHT && styles.away}>{children}</View>;
}

const styles = StyleSheet.create({ away: { display: 'none' } });
