import { call, delay, put, race, select, take } from 'typed-redux-saga';

import { hasEnded, hasStatus, plainWords, refusalReason } from '../../foundation/errors';
import { logError } from '../../foundation/log';
import { PRIVATE_MESSAGE_PAGE_SIZE, SLOW_DOWN } from '../../foundation/messages';
import { extractEntities, syncEntities } from '../../state/entities';
import { pushMessagingRoute } from '../../state/navigationActions';
import type { NormalizedResponse, Pk } from '../../state/records';
import { changeHuddleSettingsConf, fetchOkoMatchConf, fetchSingleConvoConf } from '../../state/requestConfs';
import { selectConvoPk, selectOkoMatchPk, selectUser } from '../../state/selectors/core';
import { inDialog, rememberScreen } from '../../state/sequels';
import type { AnyAction } from '../../state/slice';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import {
  fetchPrivateMessagesFailure,
  fetchPrivateMessagesSuccess,
  partsOf,
  postPrivateMessageFailure,
  postPrivateMessageRequest,
  postPrivateMessageSuccess,
  showMoreMessages,
  showNewestMessages,
  type OutgoingMessage,
} from '../../state/slices/privateMessages';
import { setOkoMatchPk } from '../../state/slices/user';
import { answering, follow } from '../answering';
import { partial } from '../endpoint';
import {
  changeHuddleSettings,
  fetchPrivateMessages,
  fetchRecommendedHuddles,
  postPrivateMessage,
} from '../endpoints/chat';
import { fetchOkoMatch } from '../endpoints/friends';
import { watch, type Watcher } from '../watchers';

/** The server may answer with the message alone; its chat then counts it and moves up the list all the same. */
function* withConvo(response: NormalizedResponse<Pk>, convoPk: Pk) {
  const { entities, result } = response;
  if (entities.convos?.[convoPk]) return response;
  const convo = yield* select(selectConvoPk, { convoPk });
  const changes = partial('convos', convoPk, {
    messages: [result],
    updated_on: entities.privateMessages?.[result].created_on,
    num_privatemessages: (convo?.num_privatemessages ?? 0) + 1,
  });
  return { ...response, entities: { ...entities, ...changes } };
}

/** A story may end while it is being answered. What was written still arrives. */
function* sendPart(part: OutgoingMessage) {
  const user = yield* select(selectUser);
  try {
    return yield* call(postPrivateMessage, user, part);
  } catch (error) {
    if (!part.annoPlan || !hasStatus(error, 404)) throw error;
    return yield* call(postPrivateMessage, user, { ...part, annoPlan: undefined });
  }
}

function* postPart(part: OutgoingMessage) {
  const isInFront = rememberScreen();
  try {
    const sent = yield* sendPart(part);
    const response = yield* withConvo(sent, part.convoPk);
    yield* put(postPrivateMessageSuccess({ ...part, response }));
  } catch (error) {
    yield* put(postPrivateMessageFailure({ ...part, error }));
    logError(error);
    const reason = hasStatus(error, 429) ? SLOW_DOWN : hasStatus(error, 400) && refusalReason(error);
    if (reason) yield* follow(inDialog('Sorry!', reason), isInFront());
    // The chat may be closed to the user by now.
    if (hasEnded('convos', error)) yield* put(fetchSingleConvoConf.requestAction({ convoPk: part.convoPk }));
  }
}

function* postMessage({ payload }: ReturnType<typeof postPrivateMessageRequest>) {
  // It stands in the chat before it leaves.
  yield* delay(0);
  for (const part of partsOf(payload)) yield* postPart({ convoPk: payload.convoPk, ...part });
}

function* fetchOlderMessages({ payload }: ReturnType<typeof showMoreMessages>) {
  const { convoPk, numShown: offset, total } = payload;
  try {
    const user = yield* select(selectUser);
    const limit = PRIVATE_MESSAGE_PAGE_SIZE;
    const { response } = yield* race({
      response: call(fetchPrivateMessages, user, { convoPk, limit, offset }),
      // What came before the messages that showed doesn't come before those that show now.
      isOver: take(showNewestMessages.type),
    });
    if (!response) return;
    // New messages may have moved others onto the next page. Only one that isn't full is the last.
    const numOlder = Math.max(total - offset - limit, response.result.length < limit ? 0 : 1);
    yield* put(fetchPrivateMessagesSuccess({ response, convoPk, numOlder }));
  } catch (error) {
    yield* put(fetchPrivateMessagesFailure(error));
    logError(error);
  }
}

const showNotifications = (convoPk: Pk, isEnabled: boolean) =>
  syncEntities({
    response: { entities: partial('convos', convoPk, { notifications_enabled: isEnabled }) },
  });

/** The next message brings its chat along, which knows nothing of the change yet. */
function* keepShowing(convoPk: Pk, isEnabled: boolean) {
  for (;;) {
    yield* take(
      (action: AnyAction) => extractEntities(action)?.convos?.[convoPk]?.notifications_enabled === !isEnabled,
    );
    yield* put(showNotifications(convoPk, isEnabled));
  }
}

/** The tick shows at once what the server is only being told, and goes back when it won't have it. */
function* changeSettings({ payload }: ReturnType<typeof changeHuddleSettingsConf.requestAction>) {
  const { convoPk, notificationsEnabled } = payload;
  const about = 'changeHuddleSettingsConf';
  yield* put(withdrawGlobalSnacks({ about }));
  yield* put(showNotifications(convoPk, notificationsEnabled));
  try {
    const { response } = yield* race({
      response: call(changeHuddleSettings, yield* select(selectUser), payload),
      never: call(keepShowing, convoPk, notificationsEnabled),
    });
    if (response) yield* put(changeHuddleSettingsConf.successAction({ response }));
  } catch (error) {
    yield* put(changeHuddleSettingsConf.failureAction(error));
    yield* put(showNotifications(convoPk, !notificationsEnabled));
    yield* put(enqueueGlobalSnack({ text: plainWords(error), about }));
    logError(error);
  }
}

function* openMascotChat() {
  const isInFront = rememberScreen();
  const known = yield* select(selectConvoPk, { convoPk: yield* select(selectOkoMatchPk) });
  if (known) {
    yield* put(pushMessagingRoute(known.pk));
    return;
  }
  yield* put(withdrawGlobalSnacks({ about: 'mascot' }));
  try {
    const response = yield* call(fetchOkoMatch, yield* select(selectUser), undefined);
    yield* put(fetchOkoMatchConf.successAction({ response }));
    yield* put(setOkoMatchPk({ matchPk: response.result }));
    yield* follow(
      {
        show: pushMessagingRoute(response.result),
        line: 'Oko is listening.',
        linkUrl: `zephora://convos/${response.result}`,
      },
      isInFront(),
    );
  } catch (error) {
    yield* put(fetchOkoMatchConf.failureAction(error));
    logError(error);
    yield* put(enqueueGlobalSnack({ text: 'Oko didn’t hear you. Please try again.', about: 'mascot' }));
  }
}

export const chatRequests = answering({
  changeHuddleSettingsConf: { policy: { latestPer: ({ convoPk }) => convoPk }, worker: changeSettings },
  fetchOkoMatchConf: { worker: openMascotChat },
  fetchRecommendedHuddlesConf: { endpoint: fetchRecommendedHuddles, onFailure: () => {} },
});

/** How long a slow photo holds back what was written after it, which would stand before it in the chat. */
export const IN_TURN_MS = 10_000;

export const chatWatchers: Watcher[] = [
  watch(
    postPrivateMessageRequest,
    { inTurnMs: IN_TURN_MS, per: ({ payload }) => payload.convoPk },
    postMessage,
  ),
  watch(showMoreMessages, 'latest', fetchOlderMessages),
];
