import { StyleSheet, Text, type TextLayoutEvent } from 'react-native';

import type { TextRulerProps } from './types';

export * from './types';

/** Lays a text out unseen and tells where it has to be cut to fit a number of lines. */
export function TextRuler({ text, width, numberOfLines, style, onMeasure }: TextRulerProps) {
  const measure = ({ nativeEvent: { lines } }: TextLayoutEvent) => {
    const end = lines.slice(0, numberOfLines).reduce((sum, line) => sum + line.text.length, 0);
    onMeasure(lines.length > numberOfLines ? end : null);
  };
  // Another width later would have it measured twice, and the text change in between.
  if (!width) return null;
  return (
    <Text
      style={[style, styles.unseen, { width }]}
      onTextLayout={measure}
      accessible={false}
      importantForAccessibility="no-hide-descendants"
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', opacity: 0 },
});
