import { useEffect, useRef, type ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { SectionHeader } from '../../Components/feeds/SectionHeader';
import { GivesWay } from '../../Components/frame/GivesWay';
import { palette } from '../../foundation/theme';
import { useFieldInSight } from '../../hooks/useFieldInSight';

/** The button stands at the same height in every step, where a thumb finds it again. */
const CONTENT_HEIGHT = 370;
/** What may reach beyond the text on both sides. */
export const OVERHANG = 16;

interface Props {
  title: string;
  description?: string;
  footnote?: string;
  children: ReactNode;
  canContinue?: boolean;
  isLoading?: boolean;
  /** A step without it finishes by itself. */
  onContinue?: () => void;
  scrollEnabled?: boolean;
}

/** One step of the sign-up: its heading, what is asked, and the way on. */
export function StepFrame({
  title,
  description,
  footnote,
  children,
  canContinue = true,
  isLoading = false,
  onContinue,
  scrollEnabled,
}: Props) {
  const frame = useRef<View>(null);
  const inSight = useFieldInSight();
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    // The button that led here is gone, and the tab key would begin anywhere.
    const element = frame.current as unknown as HTMLElement | null;
    if (!element?.contains(document.activeElement)) element?.focus({ preventScroll: true });
  }, []);

  return (
    <View ref={frame} tabIndex={-1} style={styles.frame}>
      <ScrollView
        {...inSight}
        scrollEnabled={scrollEnabled}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.content}
      >
        <SectionHeader large title={title} description={description} />
        {children}
      </ScrollView>
      {onContinue && (
        <Button
          text="continue"
          icon="check"
          disabled={!canContinue}
          loading={isLoading}
          onPress={onContinue}
        />
      )}
      {!!footnote && (
        <GivesWay>
          <Text style={styles.footnote}>{footnote}</Text>
        </GivesWay>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  // Gives way when the keyboard leaves less room, so that the button stays above it.
  scroll: { height: CONTENT_HEIGHT, flexGrow: 0, flexShrink: 1, marginHorizontal: -OVERHANG },
  content: { gap: 16, paddingHorizontal: OVERHANG, paddingBottom: 16 },
  footnote: { marginTop: 16, color: palette.textMedium, fontSize: 11, lineHeight: 16, textAlign: 'center' },
});
