import '../lists/mouseDrag';
import { Platform, TextInput } from 'react-native';

// Sheets come from a package that was made for phones. Whoever draws one in a browser imports this first.

if (Platform.OS === 'web') {
  // The sheet's text field asks for the focused field by the name that phones have for it.
  const state: { currentlyFocusedInput?: () => unknown; currentlyFocusedField?: () => unknown } =
    TextInput.State;
  state.currentlyFocusedInput ??= () => state.currentlyFocusedField?.();
}
