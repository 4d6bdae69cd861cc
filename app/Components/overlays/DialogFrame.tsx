import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { WIDEST_COLUMN } from '../../foundation/styles';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useFieldInSight } from '../../hooks/useFieldInSight';
import { DialogCard } from './DialogCard';

/** Whoever can't see a card is told what it is: its title, or words for one that is headed by something else. */
export type CardTitle = { title: string } | { title?: undefined; 'aria-label': string };

export interface CardProps {
  titleColor?: string;
  text?: string;
  /** Below the card's content; stays in sight while that scrolls. */
  footer?: ReactNode;
  children?: ReactNode;
  /** Stands in the upper right corner. */
  closeButton?: ReactNode;
  width?: ViewStyle['width'];
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

type Props = CardProps & CardTitle & { role?: 'dialog' | 'alertdialog'; onClose: () => void };

/** What all dialogs and cards look like. Content that is too tall scrolls. */
export function DialogFrame({
  role = 'dialog',
  title,
  titleColor = palette.text,
  text,
  footer,
  children,
  onClose,
  closeButton,
  width = theme.modal.width,
  style,
  contentStyle,
  ...rest
}: Props) {
  const inSight = useFieldInSight();
  return (
    <DialogCard
      role={role}
      aria-label={title}
      {...rest}
      onClose={onClose}
      style={[styles.card, { width }, typeof width === 'string' && styles.wide, style]}
    >
      <ScrollView {...inSight} bounces={false} keyboardShouldPersistTaps="handled" style={styles.scroll}>
        <View style={[styles.content, contentStyle]}>
          {!!title && (
            <Text style={[styles.title, { color: titleColor }, !!closeButton && styles.besideClose]}>
              {title}
            </Text>
          )}
          {!!text && <Text style={styles.text}>{text}</Text>}
          {children}
        </View>
      </ScrollView>
      {footer && <View style={styles.footer}>{footer}</View>}
      {closeButton && <View style={styles.close}>{closeButton}</View>}
    </DialogCard>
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
    backgroundColor: palette.surface,
  },
  // A share of the window.
  wide: { maxWidth: WIDEST_COLUMN },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { padding: theme.modal.padding, gap: 12 },
  footer: { paddingHorizontal: theme.modal.padding, paddingBottom: theme.modal.padding },
  close: { position: 'absolute', top: 4, right: 4 },
  title: { ...type.heading, fontWeight: '700', textAlign: 'center' },
  besideClose: { paddingHorizontal: 20 },
  text: { ...type.body, color: palette.textMedium, textAlign: 'center' },
});
