/*
 * Asks for confirmation, then removes the phone from the identity account and from the server's
 * profile. The two removals run side by side, and neither waits for the other's result.
 */
import { patchProfile } from '../../api/endpoints/people';
import { confirm } from '../../foundation/alert';
import { notDone } from '../../foundation/errors';
import { log, rlog, toError } from '../../foundation/log';
import { useAsk } from '../../hooks/useAsk';
import { identity, identityErrorCode } from '../../platform/identity';

async function unlinkFromAccount() {
  try {
    await identity.unlinkPhone();
  } catch (error) {
    // A phone that was not linked is already in the wanted state, so this is logged as a warning,
    // not an error.
    const wasNotLinked = identityErrorCode(error) === 'auth/no-such-provider';
    (wasNotLinked ? rlog.warn : rlog.error)(`Error unlinking phone: ${toError(error).message}`);
  }
}

/** Gives a call that makes the account and the server forget the user's phone number, if the user agrees. */
export function useUnlinkPhone() {
  const [save] = useAsk(patchProfile, { failed: notDone('Your phone', 'unlinked') });
  return async () => {
    const isSure = await confirm({
      title: 'Phone Number',
      text: 'Are you sure you want to unlink this phone?',
      confirm: 'Yes',
    });
    if (!isSure) return;
    log('Unlinking phone number');
    // Can go without a catch, because unlinkFromAccount handles its own failures.
    void unlinkFromAccount();
    await save({ phoneNumber: '' });
  };
}
