/*
 * Puts a profile card over the room for the peep whose id the spaces slice holds. That id is the
 * switch: null mounts nothing, and any other value mounts the card with its backdrop. The back
 * button, the backdrop and the preview itself close it through one shared function.
 */
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';

import { DialogCard } from '../../Components/overlays/DialogCard';
import { OutsidePress } from '../../Components/overlays/OutsidePress';
import { useBackButton } from '../../hooks/useBackButton';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { hidePeepSpaceModal, spaceEmoteSend } from '../../state/slices/spaces';
import { PeepProfilePreview } from './PeepProfilePreview';

function OpenCard({ peepId }: { peepId: Pk }) {
  const dispatch = useDispatch();
  // A text given by the preview goes out as a greeting before the card is hidden. The other
  // callers wrap this in an arrow, so no press event can arrive as the text.
  const dismiss = (text?: string) => {
    if (text) dispatch(spaceEmoteSend('greeting', text));
    dispatch(hidePeepSpaceModal());
  };
  useBackButton(true, () => dismiss());
  return (
    <DialogCard aria-label="Profile" onClose={() => dismiss()} style={styles.screen}>
      <OutsidePress onPress={() => dismiss()} color="rgba(0, 0, 0, 0.5)" />
      <PeepProfilePreview peepId={peepId} dismiss={dismiss} />
    </DialogCard>
  );
}

/** Who somebody in the room is. It lies under what is opened from it: photos, badges, links. */
export function PeepSpaceModal() {
  const peepId = useTSelector(({ spaces }) => spaces.showingPeepSpaceModal);
  // The key remounts the card when the id changes from one peep to another, so no local state
  // carries over.
  return peepId === null ? null : <OpenCard key={peepId} peepId={peepId} />;
}

const styles = StyleSheet.create({
  screen: {
    ...StyleSheet.absoluteFill,
    zIndex: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
