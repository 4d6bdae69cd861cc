import { showAlert } from '../../foundation/alert';
import { hasStatus } from '../../foundation/errors';
import { SLOW_DOWN } from '../../foundation/messages';

/** Says why the server lets somebody into no group chat. */
export function explainRefusal(error: Error) {
  if (hasStatus(error, 403))
    showAlert(
      'Looks like you were booted from this group chat',
      'If you think this is a mistake, contact Oko!',
    );
  else showAlert('Sorry!', hasStatus(error, 429) ? SLOW_DOWN : error.message);
}
