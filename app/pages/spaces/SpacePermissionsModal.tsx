/*
 * Asks for camera and microphone access and reports the outcome to the spaces slice. There are two
 * sources of an answer: the request started by the continue button, and a status check when the
 * app becomes active again. Both end in the same function, and a ref keeps the second from
 * interfering while the first is running.
 */
import { useRef } from 'react';
import { useDispatch, useStore } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { CardOverlay } from '../../Components/overlays/CardOverlay';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { logError } from '../../foundation/log';
import { getSpacePermissionStatus, requestSpacePermissions } from '../../foundation/permissions';
import { useAppStateChange } from '../../hooks/appState';
import { useTSelector } from '../../hooks/useTSelector';
import type { RootState } from '../../state/rootReducer';
import { spacePermAccepted, spacePermModalHide } from '../../state/slices/spaces';

/** Only its buttons lead on. */
const stay = () => {};

/** Stands before the first circle: its people see and hear one another. */
export function SpacePermissionsModal() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const isVisible = useTSelector(({ spaces }) => spaces.permissionsModalVisible);
  // Reads the store at the time of the answer, because the modal may have been closed during the
  // wait. A grant then no longer counts as acceptance; it just dispatches the hide action, as a
  // refusal does.
  const answer = (isGranted: boolean) => {
    const isAsking = store.getState().spaces.permissionsModalVisible;
    dispatch(isGranted && isAsking ? spacePermAccepted() : spacePermModalHide());
  };
  // A ref, not state: the app state listener must see the change at once, and nothing drawn
  // depends on it.
  const isRequesting = useRef(false);
  // If the request throws, the error is logged and the modal stays open for another try. The flag
  // is reset in either case, or later returns to the app would be ignored.
  const goOn = async () => {
    isRequesting.current = true;
    try {
      answer(await requestSpacePermissions());
    } catch (error) {
      logError(error);
    } finally {
      isRequesting.current = false;
    }
  };

  // Whoever was sent to the system's settings may have granted them there.
  useAppStateChange(state => {
    // Between the questions about the camera and the microphone the app is active, too.
    if (state !== 'active' || isRequesting.current) return;
    getSpacePermissionStatus()
      .then(({ allPermissionsAccepted }) => answer(allPermissionsAccepted))
      .catch(logError);
  });

  return (
    <CardOverlay isVisible={isVisible} onDismiss={stay}>
      <ModalCard
        aria-label="Mic and camera"
        text="You must allow mic & camera access to enter or create a Circle"
        onClose={stay}
        footer={
          <DialogButtons cancel="back" onCancel={() => dispatch(spacePermModalHide())}>
            <Button text="continue" onPress={() => void goOn()} />
          </DialogButtons>
        }
      />
    </CardOverlay>
  );
}
