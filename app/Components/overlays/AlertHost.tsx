/*
 * Shows the current dialog of the `dialogs` store as a card with its buttons and, where the dialog
 * asks for one, a text field. Each way of closing it, be it a button, the keyboard's submit or a
 * press outside, ends in `dialogs.close` with the chosen button and the typed text. The store then
 * decides what is current, and the host draws that.
 */
import { useState, useSyncExternalStore } from 'react';

import { dialogs, type AlertButton, type Dialog } from '../../foundation/alert';
import { useDialogField } from '../../hooks/keyboard';
import { useComesAndGoes } from '../Buttons/doubleTap';
import { LabelButton } from '../Buttons/LabelButton';
import { CardInput } from '../inputs/CardInput';
import { AlertOverlay } from './AlertOverlay';
import { DialogButtons } from './DialogButtons';
import { DialogFrame } from './DialogFrame';

const isWayOut = ({ style }: AlertButton) => style === 'cancel';

function DialogCard({ dialog }: { dialog: Dialog }) {
  // On iPhones no `Overlay` does it.
  useComesAndGoes();
  // An empty string in `dialog.input` still asks for a field; `undefined` means there is none.
  const [input, setInput] = useState(dialog.input ?? '');
  const field = useDialogField(dialog.input !== undefined);
  const { title, text, buttons } = dialog;
  const wayOut = buttons.find(isWayOut);
  // Order matters: the first step is filled unless it is destructive, while submitting the field
  // presses the last one.
  const steps = buttons.filter(button => !isWayOut(button));
  const close = (button?: AlertButton) => dialogs.close(dialog, button, input);
  // Leaving counts as pressing the cancel button or, without one, the sole button. With two steps
  // and no cancel, no button is passed on.
  const leave = () => close(wayOut ?? (buttons.length === 1 ? buttons[0] : undefined));
  const nextSteps = steps.map((button, index) => (
    <LabelButton
      key={button.text}
      text={button.text}
      mode={index === 0 && button.style !== 'destructive' ? 'filled' : 'outlined'}
      onPress={() => close(button)}
    />
  ));
  return (
    <AlertOverlay isVisible onDismiss={leave}>
      <DialogFrame
        role="alertdialog"
        title={title}
        text={text}
        onClose={leave}
        footer={
          wayOut ? (
            <DialogButtons cancel={wayOut.text} onCancel={leave}>
              {nextSteps}
            </DialogButtons>
          ) : (
            nextSteps
          )
        }
      >
        {dialog.input !== undefined && (
          <CardInput
            ref={field}
            autoFocus
            value={input}
            onChangeText={setInput}
            onSubmitEditing={() => close(steps.at(-1))}
            aria-label={title}
          />
        )}
      </DialogFrame>
    </AlertOverlay>
  );
}

/** Draws the app's dialogs, one at a time, over everything else. */
export function AlertHost() {
  // The dialog's id is the card's key, so the next dialog mounts afresh and takes over no typed
  // text.
  const dialog = useSyncExternalStore(dialogs.subscribe, dialogs.current, dialogs.current);
  return dialog ? <DialogCard key={dialog.id} dialog={dialog} /> : null;
}
