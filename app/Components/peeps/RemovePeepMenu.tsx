/*
 * Shows a card where a moderator can type a reason and remove a member from a community or chat.
 * The button first asks for confirmation, then sets the member's access level to REMOVED through
 * useAccessLevelChange and dismisses the card. The parent owns visibility, and the reason is kept
 * here.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { confirm } from '../../foundation/alert';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { inSnack } from '../../state/sequels';
import { Button } from '../Buttons/Button';
import { OkoTextInput } from '../inputs/OkoTextInput';
import { CardOverlay } from '../overlays/CardOverlay';
import { DialogButtons } from '../overlays/DialogButtons';
import { ModalCard } from '../overlays/ModalCard';
import { useAccessLevelChange, type Membership } from './useAccessLevelChange';

const REASON_LIMIT = 100;

interface Props {
  isVisible: boolean;
  membership: Membership;
  firstName: string;
  /** The community or chat that the person has to leave. */
  placeName: string;
  onDismiss: () => void;
}

/** Removes somebody from a community or a chat, and tells them why. */
export function RemovePeepMenu({ isVisible, membership, firstName, placeName, onDismiss }: Props) {
  const [reason, setReason] = useState('');
  const change = useAccessLevelChange(membership, inSnack(`Successfully removed ${firstName}`, 4000));
  const remove = async () => {
    const isSure = await confirm({
      title: `Are you sure you want to remove ${firstName}? They will not be able to rejoin.`,
      text: '😱',
      confirm: 'Yes',
      destructive: true,
    });
    // Declining leaves the card open with the typed reason intact, so the user can edit it or
    // cancel.
    if (!isSure) return;
    // The call isn't awaited: the card goes away at once, and the outcome is told by the snack or
    // by the failure message. An untouched field sends an empty string as the reason.
    change('REMOVED', reason);
    onDismiss();
  };
  // It doubles as the accessible label, which still names the field once typed text has replaced
  // the placeholder.
  const placeholder = `Include a reason to send to ${firstName}`;
  return (
    <CardOverlay isVisible={isVisible} onDismiss={onDismiss}>
      <ModalCard
        title={`Remove ${firstName} from ${placeName}:`}
        onClose={onDismiss}
        footer={
          <DialogButtons onCancel={onDismiss}>
            <Button text={`Remove ${firstName}`} onPress={() => void remove()} />
          </DialogButtons>
        }
      >
        <OkoTextInput
          multiline
          maxLength={REASON_LIMIT}
          value={reason}
          onChangeText={setReason}
          placeholder={placeholder}
          aria-label={placeholder}
          style={styles.reason}
        />
      </ModalCard>
    </CardOverlay>
  );
}

const styles = StyleSheet.create({
  reason: {
    minHeight: 72,
    padding: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: palette.outline,
    color: palette.text,
    fontSize: type.body.fontSize,
  },
});
