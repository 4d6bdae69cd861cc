// Dialogs with buttons look and work alike on all platforms: they queue here, and one host draws them.

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: (input: string) => void;
}

export interface Dialog {
  id: number;
  title: string;
  text?: string;
  buttons: AlertButton[];
  /** A text field with this content stands in the dialog. */
  input?: string;
  /** Runs when the dialog is closed without a choice. */
  onDismiss?: () => void;
}

const OK: AlertButton = { text: 'OK' };

let queue: readonly Dialog[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function update(next: readonly Dialog[]) {
  queue = next;
  listeners.forEach(listener => listener());
}

export const dialogs = {
  current: (): Dialog | undefined => queue[0],
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  /** Closes the dialog; without a button it counts as dismissed. */
  close(dialog: Dialog, button?: AlertButton, input = '') {
    update(queue.filter(({ id }) => id !== dialog.id));
    if (button) button.onPress?.(input);
    else dialog.onDismiss?.();
  },
};

type Options = Pick<Dialog, 'input' | 'onDismiss'>;

export function showAlert(
  title: string,
  text?: string,
  buttons: AlertButton[] = [OK],
  options: Options = {},
) {
  update([...queue, { id: ++lastId, title, text, buttons, ...options }]);
}

interface Confirmation {
  title: string;
  text?: string;
  confirm?: string;
  cancel?: string;
  destructive?: boolean;
}

/** Asks a question; true when the user agreed. */
export const confirm = ({ title, text, confirm = 'OK', cancel = 'Cancel', destructive }: Confirmation) =>
  new Promise<boolean>(resolve =>
    showAlert(
      title,
      text,
      [
        { text: cancel, style: 'cancel', onPress: () => resolve(false) },
        { text: confirm, style: destructive ? 'destructive' : 'default', onPress: () => resolve(true) },
      ],
      { onDismiss: () => resolve(false) },
    ),
  );

/** Asks for one line of text; null when the user cancelled. */
export const promptText = (title: string, defaultValue = '') =>
  new Promise<string | null>(resolve =>
    showAlert(
      title,
      undefined,
      [
        { text: 'cancel', style: 'cancel', onPress: () => resolve(null) },
        { text: 'ok', onPress: resolve },
      ],
      { input: defaultValue, onDismiss: () => resolve(null) },
    ),
  );
