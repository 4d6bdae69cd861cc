/*
 * Fills the screen with a mascot and a note that this part comes later, and offers a way back if
 * the stack has one. Both the route and the navigation state come from React Navigation, so this
 * must stand inside a navigator's screen. Development builds also print the route's name and
 * params.
 */
import { useNavigationState, useRoute } from '@react-navigation/native';
import { Image, StyleSheet, Text, View } from 'react-native';

import { Navbar } from './Navbar';
import { FONT_EMO_SEMIBOLD } from '../../foundation/fonts';
import { zephoraOko1 } from '../../foundation/images';
import { pp } from '../../foundation/log';
import { withoutCredentials } from '../../foundation/redact';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

/** Stands in for a screen that this version does not have yet. */
export function ComingLater() {
  const { name, params } = useRoute();
  // Only in a stack does the index tell how deep one is; in tabs it tells which one is chosen. So
  // index 2 brings the bar in a stack but not among tabs.
  const isFirst = useNavigationState(({ type, index }) => type !== 'stack' || index === 0);
  return (
    <View style={styles.screen}>
      {!isFirst && <Navbar title="" />}
      <View style={styles.content}>
        <Image source={zephoraOko1} style={styles.mascot} tintColor={palette.accent} resizeMode="contain" />
        <Text style={styles.title}>Coming soon</Text>
        <Text style={styles.text}>This part of Zephora is coming with a later version.</Text>
        {__DEV__ && <Text style={styles.details}>{`${name} ${pp(withoutCredentials(params ?? {}))}`}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', backgroundColor: palette.background },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 8 },
  mascot: { width: 96, height: 96, marginBottom: 8 },
  title: { color: palette.text, fontFamily: FONT_EMO_SEMIBOLD, fontSize: 26 },
  text: { ...type.body, color: palette.textMedium, textAlign: 'center', maxWidth: 280 },
  details: { ...type.caption, color: palette.textDisabled, marginTop: 16 },
});
