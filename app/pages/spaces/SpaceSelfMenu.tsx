/*
 * Opens an input over the room in which the user writes a greeting, and sends it through the
 * socket. The menu keeps the last text sent until the user's own emote in the store changes, and
 * offers it as the initial text of the input. Sending clears the field, hands the text to the menu
 * for keeping and closes the overlay.
 */
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import { OutsidePress } from '../../Components/overlays/OutsidePress';
import { Overlay } from '../../Components/overlays/Overlay';
import { PLAIN_FAILURE } from '../../foundation/errors';
import { SPACE_EMOTE_CHAR_LIMIT } from '../../foundation/limits';
import { palette } from '../../foundation/theme';
import { useDialogField } from '../../hooks/keyboard';
import { useUpdateEffect } from '../../hooks/renders';
import { useTSelector } from '../../hooks/useTSelector';
import { getSelfPeepSpace } from '../../state/selectors/spaces';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { showSpaceSelfMenu, spaceEmoteSend } from '../../state/slices/spaces';

/**
 * How long a greeting written here is asked to last; the profile card sends its greetings without
 * this value.
 */
const GREETING_MS = 10_000;
const TOUCH = 10;

interface InputProps {
  initialText: string;
  /** Called when the words are on their way. */
  onSubmit: (text: string) => void;
}

/** What is written here stands over one's own head for a while. */
function SpaceGreetingInput({ initialText, onSubmit }: InputProps) {
  const dispatch = useDispatch();
  // The initial text counts only when the input mounts; a later change of the prop does not
  // overwrite what is being typed.
  const [text, setText] = useState(initialText);
  const input = useDialogField();
  const isConnected = useTSelector(({ spaces }) => spaces.wsConnected);
  // Without a connection the user gets a failure notice, and both the text and the menu stay as
  // they are, so the same words can be sent again.
  const say = () => {
    if (!isConnected) {
      dispatch(enqueueGlobalSnack({ text: PLAIN_FAILURE }));
      return;
    }
    // Clearing the state does not affect the two calls below: text is a constant of this render
    // and still holds the words being sent.
    setText('');
    dispatch(spaceEmoteSend('greeting', text, GREETING_MS));
    onSubmit(text);
  };
  return (
    <View style={styles.field}>
      <Text style={styles.label}>You:</Text>
      <OkoTextInput
        ref={input}
        autoFocus
        value={text}
        onChangeText={setText}
        onSubmitEditing={say}
        placeholder="Say something"
        aria-label="Say something"
        returnKeyType="done"
        maxLength={SPACE_EMOTE_CHAR_LIMIT}
        hitSlop={TOUCH}
        style={styles.input}
      />
    </View>
  );
}

/** Lets the user say something to the whole room. */
export function SpaceSelfMenu() {
  const dispatch = useDispatch();
  const { bottom } = useSafeAreaInsets();
  const isVisible = useTSelector(({ spaces }) => spaces.spaceSelfMenuVisible);
  const close = () => dispatch(showSpaceSelfMenu(false));
  // A line may die without a word. What the room never showed is still in the field.
  const [unheard, setUnheard] = useState('');
  // The creation time serves as the mark of a new emote, so saying the same words twice still
  // counts as a change. It is undefined while there is no own peep or no emote.
  const heardOn = useTSelector(state => getSelfPeepSpace(state)?.last_emote?.created_on);
  // A new emote of one's own means that the room has shown something, so the kept text is dropped.
  useUpdateEffect(() => setUnheard(''), [heardOn]);
  // The text is stored before closing, so that it is there when the menu is next opened without an
  // emote having come back.
  const onSubmit = (text: string) => {
    setUnheard(text);
    close();
  };
  return (
    <Overlay visible={isVisible} transparent animationType="fade" onRequestClose={close}>
      <OutsidePress onPress={close} color="rgba(0, 0, 0, 0.3)" />
      {/* The keyboard takes the place of its padding. */}
      <KeyboardAvoidingView
        behavior="padding"
        pointerEvents="box-none"
        style={[styles.screen, { marginBottom: bottom }]}
      >
        <SpaceGreetingInput initialText={unheard} onSubmit={onSubmit} />
      </KeyboardAvoidingView>
    </Overlay>
  );
}

/**
 * The input needs minWidth 0 to shrink beside its label on the web, where a flex item otherwise
 * keeps its content's minimum width.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    width: '92%',
    marginBottom: 12,
    paddingHorizontal: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.primary,
    backgroundColor: 'black',
  },
  label: { fontSize: 14, color: palette.textMedium },
  input: { flex: 1, minWidth: 0, height: 48, fontSize: 20, color: palette.text },
});
