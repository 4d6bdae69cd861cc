import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OutsidePress } from '../../Components/overlays/OutsidePress';
import { useBackButton } from '../../hooks/useBackButton';
import { useDialogFocus } from '../../hooks/useDialogFocus';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { hidePeepSpaceModal, spaceEmoteSend } from '../../state/slices/spaces';
import { PeepProfilePreview } from './PeepProfilePreview';

function OpenCard({ peepId }: { peepId: Pk }) {
  const dispatch = useDispatch();
  const card = useRef<View>(null);
  const dismiss = (text?: string) => {
    if (text) dispatch(spaceEmoteSend('greeting', text));
    dispatch(hidePeepSpaceModal());
  };
  useBackButton(true, () => dismiss());
  useDialogFocus(card, () => dismiss());
  return (
    <View ref={card} role="dialog" aria-modal tabIndex={-1} style={styles.screen}>
      <OutsidePress onPress={() => dismiss()} color="rgba(0, 0, 0, 0.5)" />
      <PeepProfilePreview peepId={peepId} dismiss={dismiss} />
    </View>
  );
}

/** Who somebody in the room is. It lies under what is opened from it: photos, badges, links. */
export function PeepSpaceModal() {
  const peepId = useTSelector(({ spaces }) => spaces.showingPeepSpaceModal);
  return peepId === null ? null : <OpenCard key={peepId} peepId={peepId} />;
}

const styles = StyleSheet.create({
  screen: {
    ...StyleSheet.absoluteFill,
    zIndex: 6,
    alignItems: 'center',
    justifyContent: 'center',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
