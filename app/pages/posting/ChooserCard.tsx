/*
 * Lays out a titled dialog card with a close button in its bar and the caller's content below. It
 * neither navigates nor keeps state: both the dialog and the X button call the same onClose.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { XButton } from '../../Components/Buttons/OkoIconButton';
import { DialogCard } from '../../Components/overlays/DialogCard';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

interface Props {
  title: string;
  onClose: () => void;
  children: ReactNode;
}

/** A card as tall as the screen, for choosing from lists. */
export const ChooserCard = ({ title, onClose, children }: Props) => (
  <DialogCard aria-label={title} onClose={onClose} style={styles.card}>
    <View style={styles.bar}>
      <Text style={[type.title, styles.title]}>{title}</Text>
      <XButton onPress={onClose} />
    </View>
    {children}
  </DialogCard>
);

/**
 * The card stretches over the space it is given less the margin, and the hidden overflow cuts its
 * content at the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    alignSelf: 'stretch',
    margin: 24,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: palette.surface,
  },
  bar: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16, paddingVertical: 4 },
  title: { flex: 1 },
});
