import { Platform, Text, type TextProps } from 'react-native';

import { isolated } from '../../foundation/visibleText';

const LONG_NAME = 27;
/** Browsers have no text that shrinks until it fits. */
const SHRINKS = Platform.OS !== 'web';

/** A community's name on a card: a short one gets smaller until it fits its line, a long one takes two. */
export const BubbleName = ({
  name,
  numberOfLines = name.length <= LONG_NAME ? 1 : 2,
  ...rest
}: Omit<TextProps, 'children'> & { name: string }) => (
  <Text numberOfLines={SHRINKS ? numberOfLines : 2} adjustsFontSizeToFit {...rest}>
    {isolated(name)}
  </Text>
);
