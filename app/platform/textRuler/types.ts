import type { TextStyle } from 'react-native';

export interface TextRulerProps {
  text: string;
  /** All of its parent's, unless it is known. */
  width: number | null;
  /** How many lines may show. */
  numberOfLines: number;
  style: Pick<TextStyle, 'fontSize' | 'fontFamily' | 'fontWeight' | 'lineHeight' | 'letterSpacing'>;
  /** Told where the last line that may show ends, or nothing when the text fits. */
  onMeasure: (end: number | null) => void;
}
