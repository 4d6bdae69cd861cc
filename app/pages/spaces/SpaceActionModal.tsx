/*
 * Shows an invitation from the spaces slice as a modal card and, when accepted, joins a circle.
 * Visibility and wording both come from the store. The accept path closes the card first and joins
 * only after a delay, while the cancel path just closes it.
 */
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { CardOverlay } from '../../Components/overlays/CardOverlay';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import { circleJoin, setActionModalVisible } from '../../state/slices/spaces';

/**
 * Time between closing the card and joining, so the two do not happen at once.
 */
const CLOSED_AFTER_MS = 1000;
/** Only its buttons lead on. */
const stay = () => {};

/** The room's server suggests to join a circle. */
export function SpaceActionModal() {
  const dispatch = useDispatch();
  // The permissions modal takes precedence: while it is visible this card stays hidden, and it
  // shows again afterwards if its own flag is still set.
  const isVisible = useTSelector(
    ({ spaces }) => spaces.actionModalVisible && !spaces.permissionsModalVisible,
  );
  // May be absent, hence the fallbacks below. An empty title also gives the label "Invitation",
  // because || is used there and not ??.
  const prompt = useTSelector(({ spaces }) => spaces.actionModalPayload);
  const close = () => dispatch(setActionModalVisible(false));
  const accept = () => {
    close();
    setTimeout(() => dispatch(circleJoin()), CLOSED_AFTER_MS);
  };
  return (
    <CardOverlay isVisible={isVisible} onDismiss={stay}>
      <ModalCard
        aria-label={prompt?.title || 'Invitation'}
        onClose={stay}
        style={styles.card}
        footer={
          <DialogButtons cancel={prompt?.cancel_text ?? undefined} onCancel={close}>
            <Button text={prompt?.action_text ?? ''} color={palette.accent} onPress={accept} />
          </DialogButtons>
        }
      >
        {!!prompt?.title && <Text style={styles.title}>{prompt.title}</Text>}
        {!!prompt?.text && <Text style={[type.detail, styles.centred]}>{prompt.text}</Text>}
      </ModalCard>
    </CardOverlay>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: theme.roundness },
  centred: { textAlign: 'center' },
  title: { color: palette.text, fontSize: 18, textAlign: 'center' },
});
