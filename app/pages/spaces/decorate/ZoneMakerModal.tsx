/*
 * Shows the dialog for decorating a room, with one tab for pictures and one for portals. The store
 * decides whether it is visible, and both the overlay and the card close it through the same
 * action. Inside, Card holds the page number, which tab bar and pager share, so pressing a tab and
 * changing the page in the pager lead to the same state. The pages themselves stage what is
 * chosen.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { Pager } from '../../../Components/frame/Pager';
import { TopTabBar } from '../../../Components/frame/TopTabs';
import { CardOverlay } from '../../../Components/overlays/CardOverlay';
import { DialogCard } from '../../../Components/overlays/DialogCard';
import { ZONE_MODAL_HEIGHT } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useTSelector } from '../../../hooks/useTSelector';
import { selectCurrentSpaceName, selectZoneMakerVisible } from '../../../state/selectors/spaces';
import { setZoneMakerVisible } from '../../../state/slices/spaceNav';
import { PortalMaker } from './PortalMaker';
import { RassetMaker } from './RassetMaker';

/**
 * The order matters: a tab's index here is also the page number that Pager passes to renderPage. A
 * new entry is enough to add a page, since the page count is taken from the length.
 */
const tabs = [
  { key: 'rassets', name: 'rassets', title: 'Graphic', Page: RassetMaker },
  { key: 'portalMaker', name: 'portalMaker', title: 'Portal', Page: PortalMaker },
];

const EDGE = 12;
/**
 * Long presses on a tab have no meaning here.
 */
const ignore = () => {};

function Card({ onClose }: { onClose: () => void }) {
  const name = useTSelector(selectCurrentSpaceName);
  const [page, setPage] = useState(0);
  // A shared value given to both the bar and the pager, so they can follow one position without a
  // React render for every frame.
  const position = useSharedValue(0);
  // Leaves 12 on each side: a window of 390 gives 366. One of 1000 gives 976, which maxWidth in
  // the styles then limits to 560.
  const width = useWindowDimensions().width - 2 * EDGE;
  return (
    <DialogCard aria-label="Decorate" onClose={onClose} style={[styles.card, { width }]}>
      <Text numberOfLines={2} style={styles.title}>
        Decorate {name} 🎉
      </Text>
      <TopTabBar
        tabs={tabs}
        selectedIndex={page}
        position={position}
        onPress={setPage}
        onLongPress={ignore}
        style={styles.tabs}
      />
      <Pager
        kept="visited"
        pageCount={tabs.length}
        page={page}
        position={position}
        onChangePage={setPage}
        renderPage={index => {
          // Needs a capital letter, because JSX takes a lowercase name for a built-in element.
          const { Page } = tabs[index];
          return <Page />;
        }}
      />
    </DialogCard>
  );
}

/** Chooses what to place in the room: a picture, or a way into another room. */
export function ZoneMakerModal() {
  const dispatch = useDispatch();
  const isVisible = useTSelector(selectZoneMakerVisible);
  const close = () => dispatch(setZoneMakerVisible(false));
  return (
    <CardOverlay isVisible={isVisible} onDismiss={close}>
      <Card onClose={close} />
    </CardOverlay>
  );
}

/**
 * The height is fixed, but at most 92% of the parent, so the card still fits into a low window.
 */
const styles = StyleSheet.create({
  card: {
    height: ZONE_MODAL_HEIGHT,
    maxWidth: 560,
    maxHeight: '92%',
    marginVertical: 'auto',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: palette.surface,
  },
  title: { ...type.heading, margin: 16, marginBottom: 4, textAlign: 'center' },
  tabs: { backgroundColor: 'transparent' },
});
