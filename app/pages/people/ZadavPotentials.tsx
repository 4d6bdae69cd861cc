/*
 * Frames the potentials page with the community's record, its fetch and a navbar button. The page
 * is given to RecordPage as a function, so its element is created only when that function is
 * called, and it receives this screen's route and navigation props unchanged.
 */
import { useContext } from 'react';
import { StyleSheet } from 'react-native';

import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import PotentialsPage from '../../Components/potentials/PotentialsPage';
import { BubbleDetailContext } from '../../foundation/contexts';
import { useBubble } from '../../hooks/useBubble';
import type { ScreenProps } from '../../navigation/screenProps';

/** The people of a community as a screen of their own. */
export default function ZadavPotentials(props: ScreenProps<'bubblePotentials'>) {
  const { bubbleId } = props.route.params;
  // The cards and their hint name the community.
  const { bubble, fetch } = useBubble(bubbleId);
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

/**
 * React Native views do not shrink by default, so `flexShrink` is what lets the button give way
 * when the bar is narrow.
 */
const styles = StyleSheet.create({
  heys: { flexShrink: 1, margin: 6, paddingVertical: 2, paddingHorizontal: 8 },
  text: { fontSize: 13, lineHeight: 16 },
});
