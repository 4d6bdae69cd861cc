/*
 * Turns markdown into native views and texts. The lexer splits the string into block tokens,
 * renderBlocks draws them and calls itself for quotes and list items, renderParagraph separates
 * pictures from words, and renderInline draws the words with their bold, code and links. A Pen
 * goes through all of them with the styles and the link handler, so none of these functions needs
 * a hook or state. Token kinds that aren't handled draw nothing.
 */
import { lexer, type MarkedToken, type Token } from 'marked';
import { memo, useMemo, useState, type ReactNode } from 'react';
import { Image, StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { TextLink } from './TextLink';

/**
 * The roles that have a default style come from the keys of defaults, so a new entry there can be
 * styled by callers at once.
 */
export type MarkdownRole = keyof typeof defaults | 'strong' | 'em' | 'strikethrough' | 'code' | 'text';
type MarkdownStyles = Partial<Record<MarkdownRole, StyleProp<TextStyle>>>;

interface Props {
  markdown: string;
  onLinkPress?: (url: string) => void;
  style?: StyleProp<ViewStyle>;
  /** Laid over the app's own, role by role. */
  markdownStyles?: MarkdownStyles;
}

/**
 * Made anew in each render and handed down unchanged through the recursion.
 */
interface Pen {
  styleOf: (role: MarkdownRole) => StyleProp<TextStyle>;
  onLinkPress?: (url: string) => void;
}

/** The same for what stands around the text. */
const asBox = (style: StyleProp<TextStyle>) => StyleSheet.flatten(style) as ViewStyle;

const CHARACTERS: Record<string, string> = {
  '&amp;': '&',
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&#39;': "'",
  '&nbsp;': '\u00a0',
};
/**
 * One pass over the text, so nothing is decoded twice: "&amp;lt;" becomes "&lt;" and not "<". The
 * pattern and the keys of CHARACTERS must name the same entities, or a found one would be replaced
 * by "undefined".
 */
const decode = (text: string) => text.replace(/&(amp|lt|gt|quot|#39|nbsp);/g, found => CHARACTERS[found]);

/** A picture as wide as its text and as tall as it wants to be. */
function Picture({ uri, label, style }: { uri: string; label: string; style: StyleProp<TextStyle> }) {
  // Keeps some room until the picture has loaded. One of 1200 by 800 then sets 1.5, which makes it
  // 200 tall at a width of 300.
  const [aspectRatio, setAspectRatio] = useState(16 / 9);
  return (
    <Image
      source={{ uri }}
      aria-label={label}
      onLoad={({ nativeEvent }) => {
        // An event may come without a source, and taking fields from undefined would throw.
        const { width, height } = nativeEvent.source ?? {};
        // A zero would give a ratio of 0, Infinity or NaN, so the first guess stays instead.
        if (width && height) setAspectRatio(width / height);
      }}
      style={[styles.picture, { aspectRatio }, StyleSheet.flatten(style) as object]}
    />
  );
}

/**
 * Bold, struck and linked text hold tokens of their own and come back here, so styles nest as they
 * do in the markdown.
 */
function renderInline(tokens: Token[], pen: Pen): ReactNode {
  const { styleOf, onLinkPress } = pen;
  return (tokens as MarkedToken[]).map((token, index) => {
    switch (token.type) {
      case 'strong':
      case 'em':
        return (
          <Text key={index} style={[styles[token.type], styleOf(token.type)]}>
            {renderInline(token.tokens, pen)}
          </Text>
        );
      case 'del':
        return (
          <Text key={index} style={[styles.del, styleOf('strikethrough')]}>
            {renderInline(token.tokens, pen)}
          </Text>
        );
      case 'codespan':
        return (
          <Text key={index} style={[styles.code, styleOf('code')]}>
            {decode(token.text)}
          </Text>
        );
      // Without a handler the link keeps its looks and a press does nothing.
      case 'link':
        return (
          <TextLink key={index} style={styleOf('link')} onPress={() => onLinkPress?.(token.href)}>
            {renderInline(token.tokens, pen)}
          </TextLink>
        );
      case 'br':
        return '\n';
      // A text token may hold further tokens, and then its own string is left aside, as drawing
      // both would show the words twice.
      case 'text':
        return token.tokens ? renderInline(token.tokens, pen) : decode(token.text);
      case 'escape':
        return decode(token.text);
      // Raw HTML ends here, so its tags are not shown as words.
      default:
        return null;
    }
  });
}

/** Text with pictures in it: they stand between its parts. */
function renderParagraph(tokens: Token[], style: StyleProp<TextStyle>, pen: Pen): ReactNode {
  // Words, bold words, a picture and more words become three parts: one Text with the first two,
  // the picture, and another Text. Neighbours share a Text so that they flow on in one line.
  const parts: (Token[] | Extract<MarkedToken, { type: 'image' }>)[] = [];
  for (const token of tokens as MarkedToken[]) {
    // After a picture the last part is no array, so the next words begin a new one.
    const last = parts.at(-1);
    if (token.type === 'image') parts.push(token);
    else if (Array.isArray(last)) last.push(token);
    else parts.push([token]);
  }
  return parts.map((part, index) =>
    Array.isArray(part) ? (
      <Text key={index} style={style}>
        {renderInline(part, pen)}
      </Text>
    ) : (
      <Picture key={index} uri={part.href} label={part.text} style={pen.styleOf('image')} />
    ),
  );
}

/**
 * In order of depth, which counts from 1: a depth of 2 takes index 1, heading2.
 */
const HEADINGS = ['heading1', 'heading2', 'heading3', 'heading4', 'heading5', 'heading6'] as const;

function renderBlocks(tokens: Token[], pen: Pen): ReactNode {
  const { styleOf } = pen;
  return (tokens as MarkedToken[]).map((token, index) => {
    switch (token.type) {
      case 'heading':
        return (
          <Text key={index} role="heading" style={styleOf(HEADINGS[token.depth - 1])}>
            {renderInline(token.tokens, pen)}
          </Text>
        );
      case 'paragraph':
        return <View key={index}>{renderParagraph(token.tokens, styleOf('paragraph'), pen)}</View>;
      // List items without blank lines between them hold such tokens instead of paragraphs. One
      // without inner tokens is passed on as its own single part, and "tight" comes last to take
      // away the paragraph's margins.
      case 'text':
        return (
          <View key={index}>
            {renderParagraph(token.tokens ?? [token], [styleOf('paragraph'), styles.tight], pen)}
          </View>
        );
      case 'blockquote':
        return (
          <View key={index} style={asBox(styleOf('blockQuote'))}>
            {renderBlocks(token.tokens, pen)}
          </View>
        );
      // Numbers count on from the list's own start: with a start of 3, the third item has index 2
      // and shows "5.". An item's content goes through renderBlocks again, which is how lists
      // stand within lists.
      case 'list':
        return (
          <View key={index} style={asBox(styleOf('list'))}>
            {token.items.map((item, itemIndex) => (
              <View key={itemIndex} style={styles.row}>
                <Text style={styleOf(token.ordered ? 'listItemNumber' : 'listItemBullet')}>
                  {token.ordered ? `${Number(token.start || 1) + itemIndex}.` : '•'}
                </Text>
                <View
                  style={asBox(
                    styleOf(token.ordered ? 'listItemOrderedContent' : 'listItemUnorderedContent'),
                  )}
                >
                  {renderBlocks(item.tokens, pen)}
                </View>
              </View>
            ))}
          </View>
        );
      case 'table':
        // The header is drawn as just another row. All cells grow equally, so rows with the same
        // number of cells line up in columns without being measured.
        return (
          <View key={index} style={styles.table}>
            {[token.header, ...token.rows].map((row, rowIndex) => (
              <View key={rowIndex} style={styles.row}>
                {row.map((cell, cellIndex) => (
                  <Text
                    key={cellIndex}
                    style={[styles.cell, cell.header && styles.strong, styleOf('tableCellContent')]}
                  >
                    {renderInline(cell.tokens, pen)}
                  </Text>
                ))}
              </View>
            ))}
          </View>
        );
      // Later styles win, so a caller's style for code overrules both the paragraph's and the
      // built-in look.
      case 'code':
        return (
          <Text key={index} style={[styleOf('paragraph'), styles.code, styleOf('code')]}>
            {token.text}
          </Text>
        );
      case 'hr':
        return <View key={index} style={styles.rule} />;
      default:
        return null;
    }
  });
}

/** Draws a text that the server wrote in markdown. */
export const VXMarkdown = memo(function VXMarkdown({ markdown, onLinkPress, style, markdownStyles }: Props) {
  // Parsing depends on the string alone, so new styles or a new handler reuse the tokens.
  const tokens = useMemo(() => lexer(markdown), [markdown]);
  // The caller's style comes second and wins field by field. Roles such as "strong" have no
  // default here, and their basic look is added from styles where they are drawn.
  const styleOf = (role: MarkdownRole) => [
    (defaults as Partial<Record<MarkdownRole, TextStyle>>)[role],
    markdownStyles?.[role],
  ];
  return <View style={style}>{renderBlocks(tokens, { styleOf, onLinkPress })}</View>;
});

/**
 * Margins don't collapse in React Native: after a paragraph a heading stands 8 + 24 = 32 lower,
 * and the next paragraph follows 8 below it.
 */
const heading = (fontSize: number): TextStyle => ({
  color: palette.text,
  fontSize,
  fontWeight: '600',
  marginTop: 24,
  marginBottom: 0,
});
/**
 * The minimum width lets contents begin at the same place behind marks narrower than 32.
 */
const listMark: TextStyle = { color: palette.text, fontSize: 16, minWidth: 32, paddingRight: 4 };
/**
 * Takes the rest of the row, so that long lines wrap beside the mark.
 */
const listContent: TextStyle = { color: palette.text, flex: 1 };

const defaults = StyleSheet.create({
  heading1: heading(32),
  heading2: heading(24),
  heading3: heading(20),
  heading4: heading(16),
  heading5: heading(14),
  heading6: heading(11),
  paragraph: { color: palette.text, fontSize: 16, marginVertical: 8 },
  link: { color: palette.primaryLight, fontWeight: '700' },
  blockQuote: { marginLeft: 10, opacity: 0.8 },
  list: { margin: 8 },
  listItemBullet: { ...listMark, textAlign: 'center' },
  listItemNumber: { ...listMark, textAlign: 'center' },
  listItemOrderedContent: listContent,
  listItemUnorderedContent: listContent,
  image: { borderRadius: 2 },
  tableCellContent: { color: palette.text, borderColor: '#222' },
});

/**
 * Looks that don't go through styleOf. Where a role has both, the order in the style array at that
 * place decides.
 */
const styles = StyleSheet.create({
  strong: { fontWeight: '700' },
  em: { fontStyle: 'italic' },
  del: { textDecorationLine: 'line-through' },
  code: { fontFamily: 'monospace', backgroundColor: palette.surfaceAlt },
  row: { flexDirection: 'row' },
  tight: { marginVertical: 0 },
  table: { marginVertical: 8, borderRadius: 4, overflow: 'hidden' },
  cell: { flex: 1, padding: 8, borderWidth: StyleSheet.hairlineWidth },
  picture: { width: '100%', marginVertical: 8 },
  rule: { height: StyleSheet.hairlineWidth, marginVertical: 16, backgroundColor: palette.divider },
});
