import { useEffect, useState, useSyncExternalStore } from 'react';
import { Platform, StyleSheet, Text, TextInput, View } from 'react-native';

import { dialogs, type AlertButton, type Dialog } from '../../foundation/alert';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { PressableButton } from '../Buttons/PressableButton';
import { OutsidePress } from './OutsidePress';
import { Overlay } from './Overlay';

const BUTTONS_IN_A_ROW = 2;

const colors = { default: palette.accent, cancel: palette.textMedium, destructive: palette.primaryLight };

/** Returns the keyboard to where it was before the dialog; read before a field of the dialog takes it. */
function useFocusReturn() {
  const [focusedBefore] = useState(() => (Platform.OS === 'web' ? document.activeElement : null));
  useEffect(
    () => () => {
      if (focusedBefore instanceof HTMLElement) focusedBefore.focus();
    },
    [focusedBefore],
  );
}

function DialogCard({ dialog }: { dialog: Dialog }) {
  const [input, setInput] = useState(dialog.input ?? '');
  useFocusReturn();
  const { title, text, buttons } = dialog;
  const close = (button?: AlertButton) => dialogs.close(dialog, button, input);
  const cancel = () =>
    close(buttons.find(({ style }) => style === 'cancel') ?? (buttons.length === 1 ? buttons[0] : undefined));
  const confirm = () => close(buttons.findLast(({ style }) => style !== 'cancel'));
  const isRow = buttons.length <= BUTTONS_IN_A_ROW;
  return (
    <Overlay transparent animationType="fade" onRequestClose={cancel}>
      <View style={styles.screen}>
        <OutsidePress onPress={cancel} />
        <View style={styles.card} role="alertdialog" aria-label={title}>
          <Text style={styles.title}>{title}</Text>
          {!!text && <Text style={styles.text}>{text}</Text>}
          {dialog.input !== undefined && (
            <TextInput
              autoFocus
              value={input}
              onChangeText={setInput}
              onSubmitEditing={confirm}
              aria-label={title}
              style={styles.input}
            />
          )}
          <View style={isRow ? styles.row : styles.column}>
            {buttons.map(button => (
              <PressableButton
                key={button.text}
                onPress={() => close(button)}
                style={[styles.button, isRow && styles.shared]}
              >
                <Text style={[styles.label, { color: colors[button.style ?? 'default'] }]}>
                  {button.text}
                </Text>
              </PressableButton>
            ))}
          </View>
        </View>
      </View>
    </Overlay>
  );
}

/** Draws the app's dialogs, one at a time, over everything else. */
export function AlertHost() {
  const dialog = useSyncExternalStore(dialogs.subscribe, dialogs.current, dialogs.current);
  return dialog ? <DialogCard key={dialog.id} dialog={dialog} /> : null;
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  card: {
    width: '100%',
    maxWidth: 320,
    borderRadius: 16,
    paddingTop: 20,
    overflow: 'hidden',
    backgroundColor: palette.surface,
  },
  title: { ...type.heading, textAlign: 'center', paddingHorizontal: 20 },
  text: { ...type.body, color: palette.textMedium, textAlign: 'center', paddingHorizontal: 20, marginTop: 8 },
  input: {
    color: palette.text,
    fontSize: type.body.fontSize,
    marginHorizontal: 20,
    marginTop: 16,
    padding: 12,
    borderRadius: 8,
    backgroundColor: palette.background,
  },
  row: { flexDirection: 'row', marginTop: 20 },
  column: { marginTop: 20 },
  button: {
    minHeight: 48,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: palette.outline,
  },
  shared: { flex: 1 },
  label: { ...type.body, fontWeight: '600', textAlign: 'center' },
});
