/*
 * Carries out what users do with other people and with their own account: friend requests,
 * blocking, stacks of potentials, the profile, photos and deletion. An action reaches its worker
 * through peopleRequests or peopleWatchers, whose policy decides whether runs overlap, wait or
 * replace each other. A worker calls the endpoint, puts the outcome into the store and tells the
 * user by snack, card or dialog. Some workers lead on to others: push status and failed deletions
 * end in a profile patch, and a patch that succeeds updates the country.
 */
import { call, put, select } from 'typed-redux-saga';

import { showAlert } from '../../foundation/alert';
import { hasStatus, notDone, notSaved, ownWords, plainWords } from '../../foundation/errors';
import { logError, rlog, toError } from '../../foundation/log';
import { popRoute, pushRoute } from '../../state/navigationActions';
import { getIsFriend } from '../../state/relations';
import { fetchPotentialsConf, requestFriendConf, type PotentialsQuery } from '../../state/requestConfs';
import type { RootState } from '../../state/rootReducer';
import {
  selectFcmToken,
  selectMyPeep,
  selectPeep,
  selectRequester,
  selectUser,
} from '../../state/selectors/core';
import { inDialog, rememberScreen } from '../../state/sequels';
import { withoutDecided } from '../../state/slices/decisions';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { renewPotentialsRequest, renewPotentialsSuccess, stackOf } from '../../state/slices/potentials';
import {
  photoFailuresSeen,
  postPhotoFailure,
  postPhotoRequest,
  postPhotoSuccess,
} from '../../state/slices/profileEditing';
import {
  loginSuccess,
  logout,
  NOTIFICATION_SWITCHES,
  patchProfileFailure,
  patchProfileRequest,
  patchProfileSuccess,
  postAccountDeletion,
  postAccountDeletionFailure,
  postAccountDeletionSuccess,
  sendOkoventRequest,
  updateCountryCode,
  updateRemoteNotificationStatus,
} from '../../state/slices/user';
import { answering, follow } from '../answering';
import { blockPeep, fetchPotentials, limboPeep, requestFriend } from '../endpoints/friends';
import {
  instagramDisconnect,
  patchProfile,
  postAccountDeletion as sendDeletion,
  postPhoto,
  postProfileEdit,
  sendOkovent,
} from '../endpoints/people';
import { openInstagramConnect } from '../instagram';
import { watch, type Watcher } from '../watchers';

const PATCH_LIMIT_MS = 10_000;

function* befriend({ payload: { peepId } }: ReturnType<typeof requestFriendConf.requestAction>) {
  // Names the person, so that a new try takes back the failure about them and leaves those about
  // others standing.
  const about = `friend request ${peepId}`;
  yield* put(withdrawGlobalSnacks({ about }));
  try {
    // Read before the call, because the answer changes the stored peep, and the text below needs
    // to know whether they had asked before.
    const peep = yield* select(selectPeep, { pk: peepId });
    const response = yield* call(requestFriend, yield* select(selectUser), { peepId });
    yield* put(requestFriendConf.successAction({ response, peepId }));
    // Without a known peep there is no name to put into the text, so the request succeeds
    // silently.
    if (!peep) return;
    // They may have asked a moment ago, and only the answer tells.
    const areFriends = getIsFriend(yield* select(selectPeep, { pk: peepId }));
    const text =
      areFriends || peep.friendship_status?.has_incoming_request
        ? `You're now friends with ${peep.first_name}!`
        : `You just added ${peep.first_name}, you'll be notified if they accept your friend request!`;
    yield* put(enqueueGlobalSnack({ text, kind: 'friend' }));
  } catch (error) {
    rlog.error(`ERROR Responding to request: ${toError(error).message}`);
    yield* put(requestFriendConf.failureAction({ error, peepId }));
    // Carries about, unlike the snack for success, so the next try can withdraw it.
    yield* put(enqueueGlobalSnack({ text: notDone('Your friend request', 'sent')(error), about }));
  }
}

/** People about whom the user has decided already are not proposed once more. */
function* propose(query: PotentialsQuery) {
  const selectWaiting = ({ decisions }: RootState) => decisions.waiting;
  // One that arrives meanwhile may have come too late for this answer.
  const before = yield* select(selectWaiting);
  const response = yield* call(fetchPotentials, yield* select(selectUser), query);
  // Joins the decisions from before and after the call. If A was waiting at the start and has been
  // settled since, while B was decided meanwhile, only the first list has A and only the second
  // has B; both must go.
  const result = withoutDecided(response.result, [...before, ...(yield* select(selectWaiting))]);
  return { ...response, result };
}

/**
 * Exchanges a stack in the background. Unlike fillStack it puts no failure action, so the state
 * never hears of a failed try.
 */
function* renewStack({ payload }: ReturnType<typeof renewPotentialsRequest>) {
  const { bubbleId, huddleId, inSight } = payload;
  try {
    const response = yield* propose(payload);
    yield* put(renewPotentialsSuccess({ response, bubbleId, huddleId, inSight }));
  } catch (error) {
    // Nobody has asked for this: the people on the cards simply stay.
    logError(error);
  }
}

function* fillStack({ payload }: ReturnType<typeof fetchPotentialsConf.requestAction>) {
  const { bubbleId, huddleId, local } = payload;
  // Has to be taken before the call: it remembers the screen the user asked from, and isInFront()
  // compares later.
  const isInFront = rememberScreen();
  try {
    const response = yield* propose(payload);
    yield* put(fetchPotentialsConf.successAction({ response, bubbleId, huddleId }));
  } catch (error) {
    yield* put(fetchPotentialsConf.failureAction({ error, bubbleId, huddleId }));
    logError(error);
    // Other failures are only stored and logged. A 403 is put down to the location only if people
    // nearby were asked for.
    if (local && hasStatus(error, 403))
      yield* follow(
        inDialog('Sorry!', 'You need to enable location services to access this filter!'),
        isInFront(),
      );
  }
}

/** Tells the server about this device and about what the user has changed. */
function* syncProfile({ payload }: ReturnType<typeof patchProfileRequest>) {
  const user = yield* select(selectUser);
  if (!user.vxPk) return;
  // True if the patch touches at least one notification switch. Without a payload there are no
  // names, so it is false; then a failure brings no snack.
  const hasSwitch = Object.keys(payload ?? {}).some(name => name in NOTIFICATION_SWITCHES);
  if (hasSwitch) yield* put(withdrawGlobalSnacks({ about: 'switches' }));
  try {
    const fcmToken = yield* select(selectFcmToken);
    const position = user.currentLocation;
    // The payload is spread last and wins over the stored values: a patch with its own fcmToken
    // sends that one, and any other sends the one from the store.
    const response = yield* call(patchProfile, user, { fcmToken, position, ...payload });
    // Hands back the position that was sent, not the one the state may hold by now.
    yield* put(patchProfileSuccess({ response, position }));
  } catch (error) {
    yield* put(patchProfileFailure({ error, patch: payload }));
    if (!hasStatus(error, 403)) {
      logError(error);
      if (hasSwitch) yield* put(enqueueGlobalSnack({ text: plainWords(error), about: 'switches' }));
    } else if (yield* select(selectRequester)) {
      // Only while somebody is still signed in. If the user left during the call, a second logout
      // and its dialog would hit whoever comes next.
      yield* put(logout());
      showAlert('Sorry 😬', 'Looks like something went wrong fetching your profile - please log in again.');
    } else {
      rlog.warn(
        `patchProfile returned an error but user already logged out, so ignoring: ${toError(error).message}`,
      );
    }
  }
}

function* syncPushStatus({ payload }: ReturnType<typeof updateRemoteNotificationStatus>) {
  // Drops only null and undefined, so a switch turned to false stays. With { fcmToken: null,
  // notificationsEnabled: false } just the second is left; a null would otherwise cover the stored
  // token in syncProfile.
  const known = Object.entries(payload).filter(([, value]) => value !== null && value !== undefined);
  yield* put(patchProfileRequest(Object.fromEntries(known)));
}

function* changeDeletion({ payload }: ReturnType<typeof postAccountDeletion>) {
  const isInFront = rememberScreen();
  // An earlier failure no longer holds once the user tries again, whether to ask for the deletion
  // or to take it back.
  yield* put(withdrawGlobalSnacks({ about: 'deletion' }));
  try {
    const response = yield* call(sendDeletion, yield* select(selectUser), payload);
    yield* put(postAccountDeletionSuccess({ response }));
  } catch (error) {
    yield* put(postAccountDeletionFailure(error));
    logError(error);
    // Whoever believes to have kept their account must not lose it.
    const text = 'Your deletion request may not have reached us. Please try again.';
    yield* put(enqueueGlobalSnack({ text, about: 'deletion' }));
    // The answer tells the card for another try how things stand.
    yield* put(patchProfileRequest());
    // Nobody is asked for a reason while it is uncertain whether the request has arrived.
    return;
  }
  // A request without a date takes the deletion back, and one with a reason has answered already.
  // Only the remaining case asks.
  if (payload.requestedDeletionOn && !payload.reasonText)
    yield* follow(
      { show: pushRoute('accountDeletionFeedbackModal'), line: 'We received your deletion request.' },
      isInFront(),
    );
}

/**
 * uploadPhoto compares this list by identity, so the slice has to keep the same array for as long
 * as no failure is added or cleared.
 */
const selectFailedPhotos = ({ profileEditing }: RootState) => profileEditing.failedPhotoUrls;

function* uploadPhoto({ payload }: ReturnType<typeof postPhotoRequest>) {
  // The list as it was when this photo was chosen. If photo a fails while b is under way, b finds
  // another array at its end and leaves the failure of a in place.
  const failedBefore = yield* select(selectFailedPhotos);
  try {
    const responseData = yield* call(postPhoto, yield* select(selectUser), payload);
    yield* put(postPhotoSuccess({ responseData }));
    // Whoever has chosen another photo instead has read of the one that failed; one that failed since is news.
    if (failedBefore === (yield* select(selectFailedPhotos))) yield* put(photoFailuresSeen());
  } catch (error) {
    yield* put(postPhotoFailure({ error, imageUrl: payload.imageUrl }));
    logError(error);
  }
}

function* reportActivity({ payload }: ReturnType<typeof sendOkoventRequest>) {
  const user = yield* select(selectUser);
  // Signing out clears the user's key, and an event sent after that has nobody to belong to.
  if (!user.vxPk) return;
  try {
    yield* call(sendOkovent, user, payload);
  } catch (caught) {
    const { name, message } = toError(caught);
    rlog.warn(`failed to send Okovent with error ${name}: ${message}`);
  }
}

function* syncCountry() {
  // Runs after a login and after each successful patch. A peep without a country leaves the known
  // code as it is.
  const peep = yield* select(selectMyPeep);
  if (peep?.country) yield* put(updateCountryCode({ countryCode: peep.country }));
}

/**
 * Replaces only how the message is shown: the show below must come after the spread, or the dialog
 * would win. The line for users who have moved on stays that of inDialog.
 */
const inCard = (title: string, text = '') => ({
  ...inDialog(title, text),
  show: pushRoute('tutorialModal', { title, text }),
});

/**
 * Entries with a worker do all the work themselves, including the actions for success and failure
 * where there are any. Those with an endpoint leave the call to answering and only return what
 * should follow.
 */
export const peopleRequests = answering({
  fetchPotentialsConf: { policy: { latestPer: stackOf }, worker: fillStack },
  requestFriendConf: { policy: 'every', worker: befriend },
  blockPeepConf: {
    endpoint: blockPeep,
    policy: { latestPer: ({ peepId }) => peepId },
    onSuccess: () =>
      inDialog(
        'Successfully blocked user.',
        "They won't be able to interact with your posts or view your profile.",
      ),
    // A 409 says that the block exists already, so the user reads that instead of an error.
    onFailure: error =>
      hasStatus(error, 409)
        ? inCard("You've already blocked this user")
        : inCard('Error blocking user', ownWords(error)),
  },
  limboPeepConf: {
    endpoint: limboPeep,
    policy: { latestPer: ({ peepId }) => peepId },
    onSuccess: () => inDialog('Successfully placed user in limbo.'),
    onFailure: error => inCard('Error placing user in limbo', ownWords(error)),
  },
  postProfileEditConf: {
    endpoint: postProfileEdit,
    // Closes the very editor that sent the change, even if another route lies above it by now.
    // Without a key nothing is closed.
    onSuccess: (_, { editorKey }) => (editorKey ? popRoute({ key: editorKey }) : undefined),
    onFailure: error => ({
      show() {
        // A refusal may come without words, and an empty dialog would help nobody.
        if (error.message) showAlert('Sorry, something went wrong saving', ownWords(error));
      },
      line: notSaved('Your profile')(error),
    }),
  },
  // The answer comes back as a link.
  instagramConnectConf: {
    // A second press would open a second page.
    policy: 'leading',
    *worker() {
      // Taken at the press, and used twice: openInstagramConnect gets the function itself and can
      // ask later, while the failure below asks right away.
      const isInFront = rememberScreen();
      try {
        yield* call(openInstagramConnect, yield* select(selectUser), isInFront);
      } catch (error) {
        logError(error);
        yield* follow(inDialog('Sorry!', 'Error connecting to Instagram'), isInFront());
      }
    },
  },
  instagramDisconnectConf: {
    endpoint: instagramDisconnect,
    onFailure: () => inDialog('Error disconnecting your Instagram profile', 'Try again in a few minutes!'),
  },
});

/**
 * The policies carry rules of their own. Photos run side by side, so each upload counts; stacks
 * replace each other only within the same stack; for push status, deletion and activity a newer
 * action cancels the run before it.
 */
export const peopleWatchers: Watcher[] = [
  watch(postPhotoRequest, 'every', uploadPhoto),
  watch(renewPotentialsRequest, { latestPer: ({ payload }) => stackOf(payload) }, renewStack),
  // Two quick changes must end as the second one says.
  watch(patchProfileRequest, { inTurnMs: PATCH_LIMIT_MS }, syncProfile),
  watch(updateRemoteNotificationStatus, 'latest', syncPushStatus),
  watch(postAccountDeletion, 'latest', changeDeletion),
  watch(patchProfileSuccess, 'every', syncCountry),
  watch(loginSuccess, 'every', syncCountry),
  watch(sendOkoventRequest, 'latest', reportActivity),
];
