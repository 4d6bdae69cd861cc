import { Text, type TextProps } from 'react-native';

import { useSpoken } from '../../hooks/useSpoken';

/** Says what went wrong, also to those who can't see it. */
export function AlertText({ children, style }: Pick<TextProps, 'style'> & { children: string }) {
  useSpoken(children);
  return (
    <Text role="alert" style={style}>
      {children}
    </Text>
  );
}
