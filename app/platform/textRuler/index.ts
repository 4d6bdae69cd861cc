/*
 * Measures text outside React's tree: the component renders nothing, and an effect has a hidden
 * box built in the page, searched and removed again. The search ends before the effect does, so
 * the box never stays behind.
 */
import { useEffect, useEffectEvent } from 'react';

import type { TextRulerProps } from './types';

export * from './types';

type Measured = Omit<TextRulerProps, 'onMeasure'>;

/**
 * One line can give several rectangles; those with the same top count once.
 */
const countLines = (range: Range) => new Set([...range.getClientRects()].map(({ top }) => top)).size;

function findEnd({ text, width, numberOfLines, style }: Measured): number | null {
  const box = document.createElement('div');
  const { fontSize, fontFamily = 'system-ui, sans-serif', fontWeight, lineHeight, letterSpacing } = style;
  Object.assign(box.style, {
    position: 'absolute',
    visibility: 'hidden',
    width: `${width}px`,
    font: `${fontWeight} ${fontSize}px ${fontFamily}`,
    lineHeight: lineHeight ? `${lineHeight}px` : '',
    letterSpacing: letterSpacing ? `${letterSpacing}px` : '',
    whiteSpace: 'pre-wrap',
    overflowWrap: 'break-word',
  });
  const content = document.createTextNode(text);
  box.append(content);
  document.body.append(box);

  const range = document.createRange();
  // Set on the text node, not on the box, so that offsets count characters.
  range.setStart(content, 0);
  const fits = (end: number) => {
    range.setEnd(content, end);
    return countLines(range) <= numberOfLines;
  };
  let end: number | null = null;
  if (!fits(text.length)) {
    // `inside` is taken to fit and `outside` is known not to. With 10 characters of which 6 fit,
    // the middles 5, 7 and 6 leave 6 and 7, and the answer is 6.
    let [inside, outside] = [0, text.length];
    while (outside - inside > 1) {
      const middle = (inside + outside) >> 1;
      if (fits(middle)) inside = middle;
      else outside = middle;
    }
    end = inside;
  }
  box.remove();
  return end;
}

/** Lays a text out unseen and tells where it has to be cut to fit a number of lines. */
export function TextRuler({ text, width, numberOfLines, style, onMeasure }: TextRulerProps) {
  // Calls the latest `onMeasure` without being a dependency, so a new callback alone measures
  // nothing again.
  const tell = useEffectEvent((end: number | null) => onMeasure(end));
  const { fontSize, fontFamily, fontWeight, lineHeight, letterSpacing } = style;
  useEffect(() => {
    const font = { fontSize, fontFamily, fontWeight, lineHeight, letterSpacing };
    tell(findEnd({ text, width, numberOfLines, style: font }));
  }, [text, width, numberOfLines, fontSize, fontFamily, fontWeight, lineHeight, letterSpacing]);
  return null;
}
