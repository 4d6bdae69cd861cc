import { createElement, type ComponentType } from 'react';
import type { TextProps } from 'react-native';

// The layouts are drawn for one text size. There is no switch for it, and React gives functions no default props.

const library = require('react-native') as Record<'Text' | 'TextInput', ComponentType<TextProps>>;

for (const name of ['Text', 'TextInput'] as const) {
  const Element = library[name];
  const OneSize = (props: TextProps) => createElement(Element, { allowFontScaling: false, ...props });
  Object.defineProperty(library, name, { value: Object.assign(OneSize, Element) });
}
