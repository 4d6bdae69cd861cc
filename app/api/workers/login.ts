/*
 * Leads a person into the app and out of it. A login runs the chosen sign-in, gets or creates
 * their peep, empties the state and fills it anew; loginSuccess then brings the app config after a
 * short wait. A logout turns to the services first and then clears the device, even if one of them
 * threw. The two share the task in leaving, which a login waits for before it starts.
 */
import type { Task } from 'redux-saga';
import { call, join, put, spawn } from 'typed-redux-saga';

import { SUPPORT_EMAIL } from '../../foundation/addresses';
import getEnvironment from '../../foundation/environment';
import { alertError, hasStatus, ownWords, UserCancelError } from '../../foundation/errors';
import { log, rlog, setUserId, toError } from '../../foundation/log';
import { getCurrentLocation } from '../../foundation/whereabouts';
import { analytics } from '../../platform/analytics';
import { crashReports } from '../../platform/crashReports';
import { deviceInfo } from '../../platform/deviceInfo';
import { keptFiles } from '../../platform/keptFiles';
import { shortLinks } from '../../platform/shortLinks';
import { fetchAppConfigConf, fetchPeepConf } from '../../state/requestConfs';
import { goToOwnSpace, setOwnSpaceId } from '../../state/slices/spaceNav';
import { resetAll } from '../../state/slices/statePersistence';
import { loginFailure, loginRequest, loginSuccess, logout, updateCountryCode } from '../../state/slices/user';
import { endSession } from '../client';
import { deleteFCMToken } from '../deviceInfo';
import { getOrCreatePeep } from '../endpoints/people';
import { clearToken, printed, signInWith, signOut } from '../signIn';
import { startWatchers, watch } from '../watchers';

const CONFIG_RETRY_MS = 5000;
const CONFIG_AFTER_LOGIN_MS = 400;

const SUSPENDED = `Your account has been suspended for violating our Terms of Use. Contact ${SUPPORT_EMAIL} for more information.`;
const NOTIFICATIONS_NEEDED =
  'In order to log in, you might need to go to your settings, search for Zephora, and then enable notifications. Once you log into your account you can always disable them again, and the problem should not appear again.';

/**
 * The order of the checks decides the words. A cancelled login is logged and opens no dialog, a
 * messaging error names the notification settings even if it came with a 403, and whatever is left
 * speaks for itself.
 */
function report(caught: unknown) {
  const error = toError(caught);
  if (error instanceof UserCancelError) log(`User canceled login: ${error.message}`);
  else if (error.message.includes('[messaging/unregistered]')) alertError(error, NOTIFICATIONS_NEEDED);
  else if (hasStatus(error, 403)) alertError(error, SUSPENDED);
  else alertError(error, ownWords(error));
}

/**
 * The latest sign-out, whether it still runs or not. Joining a task that has finished returns at
 * once, so nobody has to clear this.
 */
let leaving: Task | undefined;

function* onLoginRequest({ payload: { method } }: ReturnType<typeof loginRequest>) {
  const signIn = signInWith[method];
  if (!signIn) {
    log(`Invalid login method: ${method}`, true);
    return;
  }
  try {
    // What still signs the last person out would take the next one along.
    if (leaving) yield* join(leaving);
    const signInData = yield* call(signIn);
    if (method === 'facebook') log(`SignInData from Facebook: ${printed(signInData)}`);
    yield* call(getCurrentLocation);
    const response = yield* call(getOrCreatePeep, signInData);
    const { result: vxPk } = response;
    const peep = response.entities.peeps?.[vxPk];

    // This takes a moment. The sign of loading goes with the old state.
    yield* call(setUserId, vxPk);
    // Whoever was here before may have left records behind, if their sign-out was cut short.
    endSession();
    yield* put(resetAll());
    yield* put(updateCountryCode({ countryCode: deviceInfo.regionCode() }));
    // Must follow the reset, which would otherwise sweep out the new peep together with the old
    // records.
    yield* put(fetchPeepConf.successAction({ response, isSelf: true }));
    if (getEnvironment.justSpaces && peep?.space) {
      yield* put(setOwnSpaceId(peep.space));
      yield* put(goToOwnSpace());
    }
    // Comes last because others act on it: syncCountry in people.ts reads the user's own peep
    // then, which has to be in the state already.
    yield* put(loginSuccess(signInData.access_token, vxPk, peep?.active));
  } catch (error) {
    // Reached also when the sign-in itself went well and a later step failed, such as a 403 from
    // getOrCreatePeep.
    yield* call(clearToken);
    yield* put(loginFailure());
    report(error);
  }
}

function* leave() {
  try {
    yield* call(shortLinks.logout);
    analytics.product.reset();
    yield* call(signOut);
  } catch (error) {
    rlog.error(`Error signing out: ${toError(error).message}`);
    crashReports.notify(toError(error));
  }
  // Nothing of theirs stays on the device, whether or not the services have heard.
  endSession();
  yield* put(resetAll());
  yield* call(deleteFCMToken);
  yield* call(keptFiles.forgetAllBut, () => '');
}

// Both end what is done for the last person, and go on themselves.
const loginWatchers = [
  watch(loginRequest, 'every', function* (action) {
    // A spawned task is detached: cancelling the watcher doesn't stop it, and an error in it
    // doesn't bring the watcher down.
    yield* spawn(onLoginRequest, action);
  }),
  watch(logout, 'every', function* () {
    // Spawn returns the task without waiting for it, so leaving is set while the sign-out still
    // runs and onLoginRequest can join it.
    leaving = yield* spawn(leave);
  }),
  watch(loginSuccess, { debounceMs: CONFIG_AFTER_LOGIN_MS }, function* () {
    yield* put(fetchAppConfigConf.requestAction());
  }),
  // Without it there are neither stories nor a map.
  watch(fetchAppConfigConf.failureAction, { debounceMs: CONFIG_RETRY_MS }, function* () {
    // This request may fail in turn and lead back here, so the tries go on, 5000 ms after each
    // failure, until one gets through.
    yield* put(fetchAppConfigConf.requestAction());
  }),
];

export const loginRootSaga = () => startWatchers(loginWatchers);
