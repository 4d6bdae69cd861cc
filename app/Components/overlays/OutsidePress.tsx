import { Pressable, StyleSheet } from 'react-native';

interface Props {
  onPress: () => void;
  color?: string;
}

/**
 * Lies behind a card and takes the presses beside it. Keyboards and screen readers pass it by: a card has its own
 * way out.
 */
export const OutsidePress = ({ onPress, color }: Props) => (
  <Pressable
    onPress={onPress}
    accessible={false}
    tabIndex={-1}
    aria-hidden
    style={[StyleSheet.absoluteFill, !!color && { backgroundColor: color }]}
  />
);
