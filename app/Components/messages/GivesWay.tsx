import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useIsKeyboardOpen } from '../../platform/keyboard';

/** Lower screens have no room for a chat between its head and the keyboard. */
const ROOMY_HEIGHT = 750;

/** What stands above a chat: on small phones it is away while somebody writes, or they would not see the messages. */
export function GivesWay({ children }: { children: ReactNode }) {
  const { height } = useWindowDimensions();
  const isTyping = useIsKeyboardOpen();
  return <View style={isTyping && height < ROOMY_HEIGHT && styles.away}>{children}</View>;
}

const styles = StyleSheet.create({ away: { display: 'none' } });
