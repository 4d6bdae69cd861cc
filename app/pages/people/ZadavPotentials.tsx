import { useContext } from 'react';
import { StyleSheet } from 'react-native';

import { RecordPage } from '../../Components/frame/RecordPage';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { Navbar } from '../../Components/frame/Navbar';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { BubbleDetailContext } from '../../foundation/contexts';
import { useSelectBubble } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import PotentialsPage from '../../Components/potentials/PotentialsPage';

/** The people of a community as a screen of their own. */
export default function ZadavPotentials(props: ScreenProps<'bubblePotentials'>) {
  const { bubbleId } = props.route.params;
  const bubble = useSelectBubble(bubbleId);
  // Somebody who comes by a link may not know it yet; the cards and their hint name it.
  const fetch = useRecordFetch(fetchBubbleSingle, bubble ? null : { bubbleId });
  const cityPk = useContext(BubbleDetailContext);
  return (
    <RecordPage
      record={bubble}
      fetch={fetch}
      navbar={
        <Navbar title="People">
          <DiruvaButton bubbleId={cityPk} style={styles.heys} textStyle={styles.text} />
        </Navbar>
      }
      outlines={<OkoActivityIndicator />}
    >
      {() => <PotentialsPage {...props} />}
    </RecordPage>
  );
}

const styles = StyleSheet.create({
  heys: { flexShrink: 1, margin: 6, paddingVertical: 2, paddingHorizontal: 8 },
  text: { fontSize: 13, lineHeight: 16 },
});
