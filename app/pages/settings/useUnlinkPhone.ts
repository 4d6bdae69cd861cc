import { useDispatch } from 'react-redux';

import { confirm } from '../../foundation/alert';
import { log, rlog, toError } from '../../foundation/log';
import { identity, identityErrorCode } from '../../platform/identity';
import { patchProfileRequest } from '../../state/slices/user';

async function unlinkFromAccount() {
  try {
    await identity.unlinkPhone();
  } catch (error) {
    const wasNotLinked = identityErrorCode(error) === 'auth/no-such-provider';
    (wasNotLinked ? rlog.warn : rlog.error)(`Error unlinking phone: ${toError(error).message}`);
  }
}

/** Gives a call that makes the account and the server forget the user's phone number, if the user agrees. */
export function useUnlinkPhone() {
  const dispatch = useDispatch();
  return async () => {
    const isSure = await confirm({
      title: 'Phone Number',
      text: 'Are you sure you want to unlink this phone?',
      confirm: 'Yes',
    });
    if (!isSure) return;
    log('Unlinking phone number');
    void unlinkFromAccount();
    dispatch(patchProfileRequest({ phoneNumber: '' }));
  };
}
