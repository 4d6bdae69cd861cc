import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { Navbar } from '../../Components/frame/Navbar';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { BubbleDetailContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import type { ScreenProps } from '../../navigation/screenProps';
import PotentialsPage from './PotentialsPage';

/** The people of a community as a screen of their own. */
export default function ZadavPotentials(props: ScreenProps<'bubblePotentials'>) {
  return (
    <View style={styles.page}>
      <Navbar title="People">
        <DiruvaButton
          bubbleId={useContext(BubbleDetailContext)}
          style={styles.heys}
          textStyle={styles.text}
        />
      </Navbar>
      <PotentialsPage {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.background },
  heys: { flexShrink: 1, margin: 6, paddingVertical: 2, paddingHorizontal: 8 },
  text: { fontSize: 13 },
});
