/*
 * Draws a coloured box that shows either a question or its answer, and swaps them with an
 * animation at each press.
 */
import { useState } from 'react';
import { LayoutAnimation, StyleSheet, Text } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { TouchableButton } from '../Buttons/TouchableButton';

const fading = { type: 'linear', property: 'opacity' } as const;
/**
 * Words fade in and out while a box that changes its size springs to the new one.
 */
const UNFOLDING = {
  duration: 200,
  create: fading,
  delete: fading,
  update: { type: 'spring', springDamping: 0.8 },
} as const;

interface Props {
  question: string;
  answer: string;
  color: string;
}

/** A question above a form, which unfolds its answer. */
export function Explainer({ question, answer, color }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const toggle = () => {
    // Applies to the next layout change, so it has to come before the state that causes it.
    LayoutAnimation.configureNext(UNFOLDING);
    setIsOpen(!isOpen);
  };
  return (
    <TouchableButton aria-expanded={isOpen} onPress={toggle} style={[styles.box, { backgroundColor: color }]}>
      <Text style={isOpen ? styles.answer : styles.question}>{isOpen ? answer : question}</Text>
    </TouchableButton>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, borderRadius: 8 },
  question: { ...type.heading, color: palette.onPrimary, textAlign: 'center' },
  answer: { ...type.detail, color: palette.onPrimary },
});
