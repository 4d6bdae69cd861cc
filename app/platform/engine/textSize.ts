import { createElement, useContext, type ComponentType, type Context } from 'react';
import { Platform, type TextProps } from 'react-native';

// The layouts are drawn for one text size. There is no switch for it, and React gives functions no default props.

const library = require('react-native') as Record<'Text' | 'TextInput', ComponentType<TextProps>> & {
  unstable_TextAncestorContext: Context<boolean>;
};

/**
 * Where the system is set to bold letters, Android draws with those what it has measured with others, and the last word
 * finds no room. A text that names its weight is measured as it is drawn; one within another text takes over that one's.
 */
function useEvenStyle(style: TextProps['style']) {
  const isInText = useContext(library.unstable_TextAncestorContext);
  return isInText || Platform.OS !== 'android' ? style : [REGULAR, style];
}
const REGULAR = { fontWeight: 'normal' } as const;

const { Text, TextInput } = library;
const replacements = {
  Text: (props: TextProps) =>
    createElement(Text, { allowFontScaling: false, ...props, style: useEvenStyle(props.style) }),
  TextInput: (props: TextProps) => createElement(TextInput, { allowFontScaling: false, ...props }),
};
for (const [name, Replacement] of Object.entries(replacements))
  Object.defineProperty(library, name, {
    value: Object.assign(Replacement, library[name as keyof typeof replacements]),
  });
