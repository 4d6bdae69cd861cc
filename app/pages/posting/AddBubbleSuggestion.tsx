/*
 * Shows a dialog in which the user types the name of an event and sends it off as a request
 * through the postThread slice. The text lives in a record form, while the posting flag comes from
 * the store, so the spinner follows the slice and not this component. Submitting doesn't call
 * onClose; here only the card gets it.
 */
import { useController } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { showAlert } from '../../foundation/alert';
import { BUBBLE_SUGGESTION_CHAR_LIMIT } from '../../foundation/limits';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useDialogField } from '../../hooks/keyboard';
import { useRecordForm } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import { postThreadRequest } from '../../state/slices/postThread';

/**
 * Compared with the trimmed length, so two letters with spaces around them are still too short.
 */
const SHORTEST_NAME = 3;

/**
 * The non-breaking space keeps the smiley on the same line as the last word. The empty line in the
 * template is part of the text and separates the two paragraphs.
 */
const NOTICE = `Include location if multiple exist e.g. Sunfest - Northtown. Do NOT include a new date for an Event that is already listed. Shoot Oko a note, and he will update the dates\u00a0😊

By submitting, I verify that I've made sure the Event hasn't been requested and isn't a live Event on Zephora.`;

interface Props {
  onClose: () => void;
}

/** Asks for an event that the app doesn't list yet. */
export function AddBubbleSuggestion({ onClose }: Props) {
  const dispatch = useDispatch();
  const isPosting = useTSelector(state => state.postThread.isPosting);
  const field = useDialogField();
  const { control, keep } = useRecordForm({ about: 'event request', values: { name: '' } });
  const { value: name, onChange: setName } = useController({ control, name: 'name' }).field;

  // Trimming serves only this check. The counter and the request use the name as typed, so spaces
  // count towards the limit.
  const isValid = name.trim().length >= SHORTEST_NAME;
  // Both the button and the keyboard's done key end up here, so the check for a running post must
  // sit in the function and not just in the button's look. A name that is too short brings an
  // alert and sends nothing.
  const submit = () => {
    if (isPosting) return;
    if (!isValid) {
      showAlert('Add a valid name for the Event.');
      return;
    }
    // Reached only with a valid name and no post under way, so keep isn't called for an attempt
    // that was turned down.
    keep();
    // There is no bubble yet to point to, so bubbleId is null and the typed name goes along in its
    // own field.
    dispatch(postThreadRequest({ bubbleId: null, bubbleSuggestionName: name }));
  };
  return (
    <ModalCard title="Request an Event" hasCloseButton onClose={onClose} style={styles.card}>
      <View style={styles.label}>
        <Text style={type.detail}>Name</Text>
        <Text style={type.caption}>{BUBBLE_SUGGESTION_CHAR_LIMIT - name.length}</Text>
      </View>
      <OkoTextInput
        ref={field}
        autoFocus
        value={name}
        onChangeText={setName}
        onSubmitEditing={submit}
        maxLength={BUBBLE_SUGGESTION_CHAR_LIMIT}
        keyboardType="ascii-capable"
        returnKeyType="done"
        placeholder="My event"
        aria-label="Name"
        style={styles.field}
      />
      <Text style={type.detail}>{NOTICE}</Text>
      {/* Pressed too early, it says what is missing. */}
      <Button
        text="Submit"
        mode={isValid ? 'filled' : 'outlined'}
        color={isValid ? palette.primary : palette.textMedium}
        loading={isPosting}
        onPress={submit}
        style={styles.submit}
      />
    </ModalCard>
  );
}

/**
 * The input takes its font size from the body type, so it changes along with the app's text.
 */
const styles = StyleSheet.create({
  card: { marginTop: 50 },
  label: { flexDirection: 'row', justifyContent: 'space-between' },
  field: {
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: palette.outline,
    color: palette.text,
    fontSize: type.body.fontSize,
  },
  submit: { alignSelf: 'center', minWidth: 120, minHeight: 50 },
});
