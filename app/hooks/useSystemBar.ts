import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useContext } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/**
 * How much of a page's lower edge lies under the system's own bar: an iPhone's home bar, or Android's buttons. A page in
 * a tab ends above it.
 */
export function useSystemBar(): number {
  const { bottom } = useSafeAreaInsets();
  const isInTab = useContext(BottomTabBarHeightContext) !== undefined;
  return isInTab ? 0 : bottom;
}
