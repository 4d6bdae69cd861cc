/*
 * Shows a community's guidelines in a bottom card and records their acceptance before handing
 * control back. Pressing the button sends the bubble's pk with the present time, and onAccepted
 * runs when that request is done. The parent owns visible, so it must close the card itself in
 * both dismiss and onAccepted.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';

import { changeBubbleStatus } from '../../api/endpoints/bubbles';
import { Button } from '../../Components/Buttons/Button';
import { BottomCard } from '../../Components/overlays/BottomCard';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { nowIso } from '../../foundation/clock';
import { ownWords } from '../../foundation/errors';
import { type } from '../../foundation/type';
import { useAsk } from '../../hooks/useAsk';
import type { Bubble } from '../../state/records';
import { inDialog } from '../../state/sequels';

interface Props {
  bubble: Bubble;
  visible: boolean;
  dismiss: () => void;
  onAccepted: () => void;
}

/** A community's rules, which one accepts before the first post. */
export function CommunityGuidelinesModal({ bubble, visible, dismiss, onAccepted }: Props) {
  // Posting hangs on the done handler, so a failed acceptance never reaches onAccepted. The
  // failure is told in a dialog and the card stays as it is, which lets the person press again.
  const [accept, isAccepting] = useAsk(changeBubbleStatus, {
    done: onAccepted,
    failed: error => inDialog('Sorry!', ownWords(error)),
  });
  return (
    <BottomCard
      isVisible={visible}
      title={`Community Guidelines for ${bubble.display_name}`}
      onDismiss={dismiss}
    >
      <ScrollView style={styles.text}>
        <Text style={type.detail}>
          Before posting, you must accept this community&apos;s guidelines. Breaking these rules may result in
          a warning or removal from the community.
        </Text>
        <Text style={[type.body, styles.rules]}>{bubble.community_guidelines}</Text>
      </ScrollView>
      <DialogButtons cancel="Close" onCancel={dismiss}>
        <Button
          text="Accept & Post"
          loading={isAccepting}
          onPress={() => void accept({ bubbleId: bubble.pk, acceptedGuidelinesOn: nowIso() })}
        />
      </DialogButtons>
    </BottomCard>
  );
}

/**
 * The capped height makes long guidelines scroll, so the buttons below them stay in reach.
 */
const styles = StyleSheet.create({
  text: { maxHeight: 300, marginBottom: 12, paddingHorizontal: 12 },
  rules: { marginTop: 12 },
});
