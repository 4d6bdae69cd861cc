import { useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useDialogFocus } from '../../hooks/useDialogFocus';
import { popRoute } from '../../state/navigationActions';
import { XButton } from '../Buttons/OkoIconButton';

interface Props {
  role?: 'dialog' | 'alertdialog';
  title?: string;
  text?: string;
  /** Below the card's content; stays in sight while that scrolls. */
  footer?: ReactNode;
  children?: ReactNode;
  /** Leaves the card's route unless told otherwise. */
  onClose?: () => void;
  hasCloseButton?: boolean;
  width?: ViewStyle['width'];
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

/** The frame of the cards that lie over a dimmed screen. Content that is too tall scrolls. */
export function ModalCard({
  role = 'dialog',
  title,
  text,
  footer,
  children,
  onClose,
  hasCloseButton = false,
  width = theme.modal.width,
  style,
  contentStyle,
}: Props) {
  const dispatch = useDispatch();
  const card = useRef<View>(null);
  const close = onClose ?? (() => dispatch(popRoute()));
  useDialogFocus(card, close);
  return (
    <View
      ref={card}
      role={role}
      aria-modal
      aria-label={title}
      tabIndex={-1}
      style={[styles.card, { width }, style]}
    >
      <ScrollView bounces={false} keyboardShouldPersistTaps="handled" style={styles.scroll}>
        <View style={[styles.content, contentStyle]}>
          {!!title && <Text style={[styles.title, hasCloseButton && styles.besideClose]}>{title}</Text>}
          {!!text && <Text style={styles.text}>{text}</Text>}
          {children}
        </View>
      </ScrollView>
      {footer && <View style={styles.footer}>{footer}</View>}
      {hasCloseButton && <XButton onPress={close} style={styles.close} color={palette.textMedium} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    maxWidth: '92%',
    maxHeight: '92%',
    marginVertical: 'auto',
    alignSelf: 'center',
    borderRadius: 16,
    overflow: 'hidden',
    // It only holds the keyboard; what is in it shows where that is.
    outlineStyle: 'solid',
    outlineWidth: 0,
    backgroundColor: palette.surface,
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { padding: theme.modal.padding, gap: 12 },
  footer: { paddingHorizontal: theme.modal.padding, paddingBottom: theme.modal.padding },
  close: { position: 'absolute', top: 4, right: 4 },
  title: { ...type.heading, textAlign: 'center' },
  besideClose: { paddingHorizontal: 20 },
  text: { ...type.body, color: palette.textMedium, textAlign: 'center' },
});
