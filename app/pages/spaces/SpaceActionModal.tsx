import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { CardOverlay } from '../../Components/overlays/CardOverlay';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import { circleJoin, setActionModalVisible } from '../../state/slices/spaces';

const CLOSED_AFTER_MS = 1000;
/** Only its buttons lead on. */
const stay = () => {};

/** The room's server suggests to join a circle. */
export function SpaceActionModal() {
  const dispatch = useDispatch();
  const isVisible = useTSelector(
    ({ spaces }) => spaces.actionModalVisible && !spaces.permissionsModalVisible,
  );
  const prompt = useTSelector(({ spaces }) => spaces.actionModalPayload);
  const close = () => dispatch(setActionModalVisible(false));
  const accept = () => {
    close();
    setTimeout(() => dispatch(circleJoin()), CLOSED_AFTER_MS);
  };
  return (
    <CardOverlay isVisible={isVisible} onDismiss={stay}>
      <ModalCard
        title={prompt?.title ?? ''}
        text={prompt?.text ?? ''}
        onClose={stay}
        footer={
          <DialogButtons cancel={prompt?.cancel_text ?? undefined} onCancel={close}>
            <Button text={prompt?.action_text ?? ''} color={palette.accent} onPress={accept} />
          </DialogButtons>
        }
      />
    </CardOverlay>
  );
}
