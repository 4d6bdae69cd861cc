/*
 * Reads the contacts of the device, puts them in state and uploads them, provided that someone is
 * logged in, permission is given and the last upload isn't too recent. Asking for permission is a
 * separate worker that ends by requesting an upload, so both paths meet in uploadDeviceContacts.
 * State is filled and the user led on before the upload starts, so a slow or failing server
 * doesn't keep friends from them. lastUploadDateISO in state decides both whether an upload is due
 * and whether a failure is worth telling.
 */
import { call, put, select } from 'typed-redux-saga';

import { now, nowIso } from '../../foundation/clock';
import { rlog, toError } from '../../foundation/log';
import { getIsContactsAuthorized, requestContactPermissions } from '../../foundation/permissions';
import { contacts as deviceContacts } from '../../platform/contacts';
import { getAndUploadSystemContactsConf } from '../../state/requestConfs';
import type { RootState } from '../../state/rootReducer';
import { selectRequester } from '../../state/selectors/core';
import { rememberScreen, toLink } from '../../state/sequels';
import { requestContactPermissionsAction, systemContactsRetrieved } from '../../state/slices/contacts';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { setIsContactsAuthorized } from '../../state/slices/user';
import { answering, follow } from '../answering';
import { uploadContacts } from '../endpoints/people';
import { watch, type Watcher } from '../watchers';

const { requestAction, successAction, failureAction } = getAndUploadSystemContactsConf;

/**
 * Stores the answer as well as returning it, so state is up to date even when the caller then
 * stops.
 */
function* checkPermission() {
  const isContactsAuthorized = yield* call(getIsContactsAuthorized);
  yield* put(setIsContactsAuthorized({ isContactsAuthorized }));
  return isContactsAuthorized;
}

const selectUploadedOn = ({ contacts }: RootState) => contacts.lastUploadDateISO;

/**
 * False without a frequency or without an earlier upload, so both let the upload go ahead. With
 * 43200 seconds and an upload at 01:00, it is true until 13:00.
 */
function* wasUploadedWithin(seconds?: number) {
  const uploadedOn = yield* select(selectUploadedOn);
  return !!seconds && !!uploadedOn && Date.parse(uploadedOn) + seconds * 1000 > now();
}

function* uploadDeviceContacts({ payload }: ReturnType<typeof requestAction>) {
  const { navigateOnSuccess, uploadFrequencySeconds } = payload;
  const isInFront = rememberScreen();
  const requester = yield* select(selectRequester);
  const isAuthorized = yield* checkPermission();
  if (!requester || !isAuthorized || (yield* wasUploadedWithin(uploadFrequencySeconds))) {
    // Ends the request without an error, as nothing went wrong; no snack is shown.
    yield* put(failureAction());
    return;
  }
  yield* put(withdrawGlobalSnacks({ about: 'contacts' }));
  try {
    const contacts = yield* call(deviceContacts.getAll);
    yield* put(systemContactsRetrieved({ contacts, nowDateISO: nowIso() }));
    // Comes before the upload on purpose: the contacts are already in state, and that is what the
    // next screen needs.
    if (navigateOnSuccess)
      yield* follow(toLink('zephora://friend_inviter', 'Your contacts are here.'), isInFront());
    yield* call(uploadContacts, requester, { contacts });
    yield* put(successAction({ response: null }));
    rlog.info(`Contact upload for ${contacts.length} succeeded`);
  } catch (error) {
    rlog.error(`Error syncing contacts: ${String(toError(error))}`);
    yield* put(failureAction(error));
    // Whoever only comes back to the app has asked for nothing, and once they have arrived nobody is missed.
    if (uploadFrequencySeconds || (yield* select(selectUploadedOn))) return;
    const text = 'Your contacts couldn’t be synced. We’ll try again next time.';
    yield* put(enqueueGlobalSnack({ text, about: 'contacts' }));
  }
}

function* askForPermission({ payload }: ReturnType<typeof requestContactPermissionsAction>) {
  // Already granted means that no upload is requested either.
  if (yield* checkPermission()) {
    rlog.warn('Requesting permissions for contacts but they are already granted');
    return;
  }
  yield* call(requestContactPermissions);
  // The result of the request isn't used; the permission is read anew and stored.
  yield* checkPermission();
  // Is put after a refusal too. The upload then finds no permission and ends with failureAction.
  yield* put(requestAction({ navigateOnSuccess: payload.navigateOnSuccess }));
}

/**
 * Uploads without a frequency share the key 0, those from the foreground have their number of
 * seconds, so the two kinds run side by side.
 */
export const contactRequests = answering({
  getAndUploadSystemContactsConf: {
    // The one that may be left out, because the last is recent, must not end one that is wanted now.
    policy: { latestPer: ({ uploadFrequencySeconds = 0 }) => uploadFrequencySeconds },
    worker: uploadDeviceContacts,
  },
});

export const contactWatchers: Watcher[] = [
  watch(requestContactPermissionsAction, 'latest', askForPermission),
];
