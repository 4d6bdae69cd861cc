import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { Navbar } from '../../Components/frame/Navbar';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { BubbleDetailContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import { useSelectBubble } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import PotentialsPage from './PotentialsPage';

/** The people of a community as a screen of their own. */
export default function ZadavPotentials(props: ScreenProps<'bubblePotentials'>) {
  const { bubbleId } = props.route.params;
  // Somebody who comes by a link may not know it yet; the cards and their hint name it.
  const isKnown = !!useSelectBubble(bubbleId);
  useRecordFetch(fetchBubbleSingle, isKnown ? null : { bubbleId });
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
  text: { fontSize: 13, lineHeight: 16 },
});
