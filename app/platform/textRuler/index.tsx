import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';

import type { TextRulerProps } from './types';

export * from './types';

function findEnd(content: Node, length: number, numberOfLines: number): number | null {
  const range = document.createRange();
  range.setStart(content, 0);
  const fits = (end: number) => {
    range.setEnd(content, end);
    return new Set([...range.getClientRects()].map(({ top }) => top)).size <= numberOfLines;
  };
  if (fits(length)) return null;
  let [inside, outside] = [0, length];
  while (outside - inside > 1) {
    const middle = (inside + outside) >> 1;
    if (fits(middle)) inside = middle;
    else outside = middle;
  }
  return inside;
}

/** Lays a text out unseen and tells where it has to be cut to fit a number of lines. */
export function TextRuler({ text, width, numberOfLines, style, onMeasure }: TextRulerProps) {
  const ruler = useRef<Text>(null);
  const measure = useEffectEvent(() => {
    const content = (ruler.current as unknown as Node | null)?.firstChild;
    onMeasure(content ? findEnd(content, text.length, numberOfLines) : null);
  });
  // Before anybody sees the text: a line more would push away what stands below.
  useLayoutEffect(() => measure(), [text, width, numberOfLines]);
  return (
    <Text ref={ruler} style={[style, styles.unseen, { width: width ?? '100%' }]} aria-hidden>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', opacity: 0, pointerEvents: 'none' },
});
