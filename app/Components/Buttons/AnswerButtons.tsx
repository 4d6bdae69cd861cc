import { StyleSheet, View } from 'react-native';

import { triggerHaptic } from '../../foundation/haptics';
import { palette } from '../../foundation/theme';
import { Button } from './Button';
import { useComesAndGoes } from './doubleTap';

interface Props {
  onAnswer: (status: 'ACCEPTED' | 'IGNORED') => void;
  isAnswering: boolean;
  /** Of "accept". */
  color?: string;
}

/** Accepts or ignores what somebody asks for. */
export function AnswerButtons({ onAnswer, isAnswering, color }: Props) {
  // Below them lies the row, which opens somebody's page.
  useComesAndGoes();
  const answer = (status: 'ACCEPTED' | 'IGNORED') => {
    triggerHaptic();
    onAnswer(status);
  };
  return (
    // Phones hand on what a resting button doesn't take.
    <View onStartShouldSetResponder={() => true} style={styles.buttons}>
      <Button
        mode="text"
        text="ignore"
        color={palette.text}
        disabled={isAnswering}
        onPress={() => answer('IGNORED')}
        style={styles.button}
      />
      <Button
        mode="text"
        text="accept"
        color={color}
        loading={isAnswering}
        onPress={() => answer('ACCEPTED')}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // What the buttons say stands on the row's edge, and no further from the text beside it than the row asks for.
  buttons: { flexDirection: 'row', marginHorizontal: -8 },
  button: { paddingHorizontal: 8 },
});
