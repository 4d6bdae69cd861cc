import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { TouchableButton } from '../Buttons/TouchableButton';

interface Props {
  question: string;
  answer: string;
  color: string;
}

/** A question above a form, which unfolds its answer. */
export function Explainer({ question, answer, color }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <TouchableButton
      aria-expanded={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      style={[styles.box, { backgroundColor: color }]}
    >
      <Text style={isOpen ? styles.answer : styles.question}>{isOpen ? answer : question}</Text>
    </TouchableButton>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, borderRadius: 8 },
  question: { ...type.heading, color: palette.onPrimary, textAlign: 'center' },
  answer: { ...type.detail, color: palette.onPrimary },
});
