import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { palette } from '../../foundation/theme';
import { popRoute } from '../../state/navigationActions';

interface Props {
  action: string;
  color?: string;
  isReady: boolean;
  isPosting: boolean;
  onPost: () => void;
  /** Stands below the card. */
  below?: ReactNode;
  children: ReactNode;
}

/** The card in which a post is written, over whatever was on screen. */
export function PostCard({ action, color, isReady, isPosting, onPost, below, children }: Props) {
  const dispatch = useDispatch();
  return (
    <KeyboardAvoidingView
      behavior={Platform.OS === 'ios' ? 'padding' : undefined}
      pointerEvents="box-none"
      style={styles.frame}
    >
      <View role="dialog" aria-label="New post" style={styles.card}>
        <View style={styles.bar}>
          <XButton onPress={() => dispatch(popRoute())} />
          <Button
            mode="text"
            text={action}
            color={color}
            disabled={!isReady}
            loading={isPosting}
            onPress={onPost}
          />
        </View>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          {children}
        </ScrollView>
      </View>
      {below}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%', maxHeight: '100%', paddingHorizontal: 12, paddingTop: 12, gap: 12 },
  card: { flexShrink: 1, borderRadius: 16, overflow: 'hidden', backgroundColor: palette.surface },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 4 },
  content: { gap: 8, paddingHorizontal: 16, paddingBottom: 12 },
});
