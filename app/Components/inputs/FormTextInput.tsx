import '../overlays/sheetsInBrowser';
import { BottomSheetTextInput, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useEffect, useImperativeHandle, useRef, useState, type ComponentRef, type Ref } from 'react';
import {
  useController,
  type Control,
  type ErrorOption,
  type FieldValues,
  type Path,
  type RegisterOptions,
} from 'react-hook-form';
import {
  Platform,
  Pressable,
  StyleSheet,
  Text,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { toPlainLine } from '../../foundation/visibleText';
import { useInBottomSheet } from '../../hooks/useInBottomSheet';
import { writeIn } from '../../platform/keyboard';
import { FieldProblem } from './FieldProblem';
import { severalLines, useFittingFields } from './severalLines';
import { useHandleCheck } from './useHandleCheck';

const FEW = 10;
const LINE_HEIGHT = 20;
const PADDING = 12;

type InputProps = Pick<
  TextInputProps,
  | 'autoComplete'
  | 'numberOfLines'
  | 'returnKeyType'
  | 'submitBehavior'
  | 'blurOnSubmit'
  | 'onSubmitEditing'
  | 'autoFocus'
>;

interface Props<Form extends FieldValues, Name extends Path<Form>> extends InputProps {
  control: Control<Form>;
  name: Name;
  rules?: Omit<RegisterOptions<Form, Name>, 'valueAsNumber' | 'valueAsDate' | 'setValueAs' | 'disabled'>;
  /** The longest text, in characters. */
  limit?: number;
  /** How many characters are left when they begin to show. */
  countedFrom?: number;
  /** A text that it refuses leaves the field as it was. */
  accepts?: (text: string) => boolean;
  title?: string;
  detailText?: string;
  placeholder?: string;
  multiline?: boolean;
  /** A field of several lines that doesn't scroll is as high as its text. */
  scrollEnabled?: boolean;
  dense?: boolean;
  themeColor?: string;
  titleColor?: string;
  style?: StyleProp<ViewStyle>;
  /** Checks the text as a handle while it is typed. */
  validateAsHandle?: boolean;
  setIsValidating?: (isValidating: boolean) => void;
  setError?: (name: Name, error: ErrorOption) => void;
  clearErrors?: () => void;
  ref?: Ref<{ focus: () => void }>;
}

/**
 * A sheet makes room for the keyboard while one of its fields is written in. Its package never hears of one that leaves
 * with its page, and would make room for all that is written later, be it in a chat that does so itself.
 */
function useLeaveSheet() {
  // The sheet itself is another one each time that its size changes, as it does when a keyboard comes.
  const keyboard = useBottomSheetInternal(true)?.animatedKeyboardState;
  const written = useRef<number>(undefined);
  useEffect(
    () => () =>
      keyboard?.set(state => (state.target === written.current ? { ...state, target: undefined } : state)),
    [keyboard],
  );
  return written;
}

/** A form's text field with its title and the characters that are left. */
export function FormTextInput<Form extends FieldValues, Name extends Path<Form>>({
  control,
  name,
  rules,
  limit,
  countedFrom = FEW - 1,
  accepts,
  title,
  detailText,
  placeholder = '',
  multiline = false,
  scrollEnabled = true,
  dense = false,
  themeColor = palette.primary,
  titleColor = palette.textMedium,
  style,
  validateAsHandle = false,
  setIsValidating,
  setError,
  clearErrors,
  autoFocus = false,
  ref,
  ...rest
}: Props<Form, Name>) {
  const { field, fieldState } = useController({ control, name, rules });
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInput>(null);
  const written = useLeaveSheet();
  const isInSheet = useInBottomSheet();
  // Browsers scroll to what they focus. The sheet has yet to rise, and what stands above would stay out of sight.
  const staysAtTop = autoFocus && isInSheet && Platform.OS === 'web';
  useEffect(() => {
    if (staysAtTop) (input.current as unknown as HTMLElement | null)?.focus({ preventScroll: true });
  }, [staysAtTop]);
  const focus = () => writeIn(input.current);
  useImperativeHandle(ref, () => ({ focus }));

  const [handleMessage, checkHandle] = useHandleCheck({
    initialText: validateAsHandle ? String(field.value ?? '') : undefined,
    setIsValidating,
    onVerdict: message => (message ? setError?.(name, { type: 'manual', message }) : clearErrors?.()),
  });
  const text = String(field.value ?? '');
  useFittingFields(text);
  const charsLeft = limit === undefined ? Infinity : limit - text.length;

  const inputProps: TextInputProps = {
    ...rest,
    autoFocus: autoFocus && !staysAtTop,
    value: text,
    onChangeText: typed => {
      const next = multiline ? typed : toPlainLine(typed);
      if (accepts?.(next) === false) return;
      field.onChange(next);
      if (validateAsHandle) checkHandle(next);
    },
    onFocus: ({ nativeEvent }) => {
      written.current = nativeEvent.target;
      setIsFocused(true);
    },
    onBlur: () => {
      setIsFocused(false);
      field.onBlur();
    },
    placeholder,
    placeholderTextColor: palette.placeholder,
    selectionColor: themeColor,
    keyboardAppearance: 'dark',
    underlineColorAndroid: 'transparent',
    maxLength: limit,
    multiline,
    scrollEnabled,
    autoCapitalize: validateAsHandle ? 'none' : 'sentences',
    autoCorrect: !validateAsHandle,
    'aria-label': title || placeholder,
    style: [
      styles.input,
      dense && styles.dense,
      multiline && [
        scrollEnabled && styles.scrolling,
        severalLines,
        !!rest.numberOfLines && { minHeight: rest.numberOfLines * LINE_HEIGHT + 2 * PADDING },
      ],
      { borderBottomColor: isFocused ? themeColor : palette.outline },
    ],
  };

  return (
    // Its title and edges belong to the field.
    <Pressable accessible={false} tabIndex={-1} style={[styles.field, style]} onPress={focus}>
      {(!!title || charsLeft <= countedFrom) && (
        <View style={styles.heading}>
          <Text style={[styles.title, { color: titleColor }]}>{title}</Text>
          {charsLeft <= countedFrom && <Text style={styles.counter}>{charsLeft}</Text>}
        </View>
      )}
      {!!detailText && <Text style={styles.detail}>{detailText}</Text>}
      {isInSheet ? (
        <BottomSheetTextInput
          {...inputProps}
          ref={input as unknown as Ref<ComponentRef<typeof BottomSheetTextInput>>}
        />
      ) : (
        <TextInput {...inputProps} ref={input} aria-invalid={fieldState.invalid} />
      )}
      {!!handleMessage && <FieldProblem text={handleMessage} style={styles.problem} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  field: { padding: 8, borderRadius: 4, backgroundColor: palette.surface },
  heading: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  title: { ...type.detail, flexShrink: 1 },
  counter: type.caption,
  detail: { color: palette.textMedium, fontSize: 13, marginTop: 2 },
  input: {
    minHeight: 48,
    paddingHorizontal: 0,
    paddingVertical: PADDING,
    borderBottomWidth: 2,
    // The line below it shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
    color: palette.text,
    // A colour of its own would make Chrome leave a hole in the map when a long text scrolls in the map's sheet.
    fontSize: type.body.fontSize,
  },
  dense: { minHeight: 36, paddingVertical: 6 },
  scrolling: { maxHeight: 275 },
  problem: { marginTop: 5 },
});
