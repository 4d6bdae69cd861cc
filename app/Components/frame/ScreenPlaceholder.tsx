import { StyleSheet, View } from 'react-native';

import { useNavigationOptional } from '../../hooks/renders';
import { LateIndicator } from '../lists/OkoActivityIndicator';
import { Navbar, PlaceholderNavbar } from './Navbar';

/** A spinner for those who wait, such as for the code of a page's tab; what comes soon comes without it. */
export const LateSpinner = () => (
  <View style={styles.spinner} role="status">
    <LateIndicator />
  </View>
);

/** Stands in until a screen's code has arrived: the bar that a page will have, and a spinner for those who wait. */
export function ScreenPlaceholder() {
  const navigation = useNavigationOptional();
  // Cards and sheets lie in the outermost navigator, over the page that they came from.
  const isPage = !!navigation?.getParent();
  const state = navigation?.getState();
  const isFirst = !state?.index || state.type === 'tab';
  return (
    <View style={styles.screen}>
      {isPage && (isFirst ? <Navbar hideBackButton hasBottomBorder={false} /> : <PlaceholderNavbar />)}
      <LateSpinner />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%' },
  spinner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
