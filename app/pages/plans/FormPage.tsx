/*
 * Lays out a form screen: a background, a navbar with the save button, and a scrolling column of
 * fields. It holds no form values itself; the caller passes the fields as children and learns of a
 * press through `onSave`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { Voredivo } from '../../Components/festive/Voredivo';
import { Navbar } from '../../Components/frame/Navbar';
import { PageScroll } from '../../Components/frame/PageScroll';
import { commonStyles } from '../../foundation/styles';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';

interface Props {
  title: string;
  action: string;
  color?: string;
  /**
   * False disables the save button, so `onSave` is not called for a form that the caller deems
   * incomplete.
   */
  isReady: boolean;
  /**
   * Goes to both the button and the scroll area, so the two show the same state.
   */
  isSaving: boolean;
  onSave: () => void;
  children: ReactNode;
}

/** The frame of the forms that make a plan, in a tab's stack as well as in the map's sheet. */
export function FormPage({ title, action, color, isReady, isSaving, onSave, children }: Props) {
  useSheetSnapOnFocus('64%');
  return (
    <View style={commonStyles.page}>
      <Voredivo repeat style={StyleSheet.absoluteFill} />
      <Navbar title={title}>
        <Button
          text={action}
          mode="text"
          color={color}
          disabled={!isReady}
          loading={isSaving}
          onPress={onSave}
        />
      </Navbar>
      <PageScroll isSaving={isSaving} contentContainerStyle={styles.form}>
        {children}
      </PageScroll>
    </View>
  );
}

/**
 * The larger bottom padding lets the last field scroll clear of the screen's edge.
 */
const styles = StyleSheet.create({
  form: { gap: 16, padding: 16, paddingBottom: 64 },
});
