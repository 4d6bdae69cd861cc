import { Platform } from 'react-native';

/** For a pressable that holds more to read and to press: phones' screen readers find its parts. Spread it last. */
export const inParts = Platform.select({
  // VoiceOver takes what is accessible as one thing and finds nothing in it. A press on a text goes on to the whole.
  ios: { accessible: false },
  // TalkBack finds the buttons, but would read a name in place of the texts.
  android: { 'aria-label': undefined },
});
