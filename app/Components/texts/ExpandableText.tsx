/*
 * Shows the first lines of a text with a toggle behind them, and the whole text after a press.
 * While it is folded and not yet measured, TextRuler is drawn beside it and reports the index at
 * which those lines end. That index is kept in ends, and from then on the text is cut by
 * characters instead of by numberOfLines.
 */
import { Fragment, useState, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { useComponentWidth } from '../../hooks/layout';
import { TextRuler } from '../../platform/textRuler';
import { LinkingText } from './LinkingText';
import { TextLink } from './TextLink';

interface Props {
  text: string;
  numberOfLines?: number;
  initiallyExpanded?: boolean;
  /** Holds the whole text where it might not fit the screen. */
  Frame?: ComponentType<{ children: ReactNode }>;
  style?: StyleProp<TextStyle>;
}

/** A long text that starts with its first lines. */
export function ExpandableText({
  text: written,
  numberOfLines = 4,
  initiallyExpanded = false,
  Frame = Fragment,
  style,
}: Props) {
  const text = written.trim();
  const [isExpanded, setIsExpanded] = useState(initiallyExpanded);
  const [width, onLayout] = useComponentWidth();
  // Holds the ends found so far. A missing entry means not measured yet, while null is an answer
  // too and keeps the ruler from being drawn again.
  const [ends, setEnds] = useState<Record<string, number | null>>({});

  // Flattened so that single values can be read from it, and so that ruler and text share one
  // style.
  const textStyle: TextStyle = StyleSheet.flatten([styles.text, style]);
  const { fontSize, fontFamily, fontWeight } = textStyle;
  // A new width, font or text makes a new key and so a new measurement, while going back to an
  // earlier width finds the old answer.
  const measured = JSON.stringify([width, numberOfLines, fontSize, fontFamily, fontWeight, text]);
  const end = ends[measured];
  // Of 300 characters, an end of 180 means truncated and an end of 300 does not. This stays true
  // when unfolded, which is why "less" can be offered.
  const isTruncated = typeof end === 'number' && end < text.length;
  const isCut = isTruncated && !isExpanded;
  const Holder = isExpanded ? Frame : Fragment;

  return (
    <View onLayout={onLayout}>
      {!isExpanded && end === undefined && (
        <TextRuler
          text={text}
          width={width}
          numberOfLines={numberOfLines}
          style={textStyle}
          onMeasure={found => setEnds(known => ({ ...known, [measured]: found }))}
        />
      )}
      <Holder>
        <LinkingText
          style={textStyle}
          onPress={isCut ? () => setIsExpanded(true) : undefined}
          // Until the text is measured, it must not push away what stands below it.
          numberOfLines={!isExpanded && end === undefined ? numberOfLines : undefined}
          shownLength={isCut ? text.slice(0, end).trimEnd().length : undefined}
        >
          {text}
          {isCut && '...'}
          {/* A link is a box of its own, which would take the empty line or the space along. */}
          {isTruncated && (isExpanded ? '\n' : ' ')}
          {isTruncated && (
            <TextLink role="button" style={styles.toggle} onPress={() => setIsExpanded(!isExpanded)}>
              {isExpanded ? 'less ' : 'more '}
              <Text style={styles.arrow}>{isExpanded ? '▲   ' : '▼   '}</Text>
            </TextLink>
          )}
        </LinkingText>
      </Holder>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { color: palette.textMedium, fontSize: 14, fontWeight: '400' },
  toggle: { color: palette.textMedium, fontSize: 14, fontWeight: '500' },
  arrow: { fontSize: 10 },
});
