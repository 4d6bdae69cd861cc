import { call, delay, fork, put, race, select, spawn, take } from 'typed-redux-saga';

import { sendEventWithName } from '../../foundation/analytics';
import { HttpError, refusalReason } from '../../foundation/errors';
import { triggerHaptic } from '../../foundation/haptics';
import { logError, rlog, toError } from '../../foundation/log';
import { PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL } from '../../foundation/peepMeta';
import { showMatchModal } from '../../state/navigationActions';
import type { NormalizedResponse, Pk } from '../../state/records';
import { getMatchId } from '../../state/relations';
import {
  crushPeepConf,
  fetchBubbleSingleConf,
  fetchPeepMetaConf,
  fetchSingleConvoConf,
  type CrushDecision,
} from '../../state/requestConfs';
import type { RootState } from '../../state/rootReducer';
import { selectPeep, selectUser } from '../../state/selectors/core';
import { rememberScreen } from '../../state/sequels';
import { decisionPostponed, decisionSettled, isAbout } from '../../state/slices/decisions';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { rehydrationComplete } from '../../state/slices/statePersistence';
import { answering, follow } from '../answering';
import { crushPeep } from '../endpoints/friends';
import { watch, type Watcher } from '../watchers';

const selectWaiting = ({ decisions }: RootState) => decisions.waiting;

const FIRST_RETRY_MS = 1000;
const LONGEST_RETRY_MS = 30_000;
const FAILURES_TO_TELL = 2;
const MANY_FAILURES = 5;

const LATER = new Set([401, 408, 425, 429]);

/** Whether the server has read the decision and will never take it; anything else is worth another try. */
const isRefused = (error: unknown) =>
  error instanceof HttpError && error.statusCode < 500 && !LATER.has(error.statusCode);

/** Whether the server stumbles over this very decision, and is there for others. */
const isStumbling = (error: unknown) =>
  error instanceof HttpError && error.statusCode >= 500 && error.statusCode !== 503;

const retryDelayMs = (failures: number) => Math.min(FIRST_RETRY_MS * 2 ** (failures - 1), LONGEST_RETRY_MS);

/** What the user reads about a Hey: that it has arrived, that it is late, or why it never will. */
function* tell(decision: CrushDecision, news: 'sent' | 'late' | 'refused', reason = '') {
  const { peepId: pk, isPositive, isSuper, announces } = decision;
  if (!isPositive || (!announces && news !== 'refused')) return;
  // After a restart nobody is known yet.
  const name = (yield* select(selectPeep, { pk }))?.first_name || 'somebody';
  const hey = isSuper ? 'Super Hey' : 'Hey';
  const texts = {
    sent: `You just ${hey}ed ${name}, if they Hey you back a chat will open!`,
    late: `Your ${hey} to ${name} hasn’t arrived yet. We’ll keep trying.`,
    refused: reason || `Your ${hey} to ${name} didn’t get through.`,
  };
  const kind = news === 'sent' ? 'hey' : undefined;
  yield* put(enqueueGlobalSnack({ text: texts[news], about: decision, kind }));
}

/** Where a Hey was said. One from an earlier run of the app was said nowhere. */
const saidAt = new WeakMap<CrushDecision, () => boolean>();

/** One person less waits for an answer, where there were any. */
function* countHeys({ bubbleId, huddleId }: CrushDecision) {
  const { user, entities } = yield* select((state: RootState) => state);
  if (user.numPcrushesReceivedLocal)
    yield* put(fetchPeepMetaConf.requestAction({ fields: [PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL] }));
  if (bubbleId && entities.bubbles.get(bubbleId)?.num_pcrushes_received)
    yield* put(fetchBubbleSingleConf.requestAction({ bubbleId, includeNumPcrushesReceived: true }));
  if (huddleId && entities.convos.get(huddleId)?.num_pcrushes_received)
    yield* put(fetchSingleConvoConf.requestAction({ convoPk: huddleId }));
}

function* conclude(decision: CrushDecision, response: Partial<NormalizedResponse<Pk[]>>) {
  yield* put(crushPeepConf.successAction({ response }));
  yield* countHeys(decision);
  // What the user wrote to that person is nobody else's business.
  const { superText: _, announces: __, ...params } = decision;
  sendEventWithName('crushPeep', params);
  if (!response?.result?.length) {
    // Theirs may have come a moment later, and opened the chat while this answer was on its way.
    if (!getMatchId(yield* select(selectPeep, { pk: decision.peepId }))) yield* tell(decision, 'sent');
    return;
  }
  triggerHaptic('notificationSuccess');
  const [matchId] = response.result;
  // A card over a live room would hide the people in it.
  const isInSpace = yield* select(({ spaces }: RootState) => spaces.currentSpaceId !== null);
  const name = (yield* select(selectPeep, { pk: decision.peepId }))?.first_name;
  yield* follow(
    {
      show: showMatchModal({ matchId }),
      line: `${name || 'Somebody'} said Hey, too! Your chat is open.`,
      linkUrl: `zephora://convos/${matchId}`,
    },
    !isInSpace && !!saidAt.get(decision)?.(),
  );
}

function* settle(decision: CrushDecision) {
  yield* put(decisionSettled(decision));
  // It is late no more.
  yield* put(withdrawGlobalSnacks({ about: decision }));
}

/** The decisions about different people don't wait for each other, unless the line is down: the oldest alone tries it. */
function* deliver(decision: CrushDecision, failures = 0) {
  for (;;) {
    const waiting = yield* select(selectWaiting);
    if (!waiting.includes(decision)) return;
    // A second decision about a person must never reach the server before the first.
    const first = failures > 0 ? waiting[0] : waiting.find(isAbout(decision));
    if (first !== decision) {
      yield* take([decisionSettled.type, decisionPostponed.type]);
      continue;
    }
    try {
      const response = yield* call(crushPeep, yield* select(selectUser), decision);
      yield* settle(decision);
      yield* spawn(conclude, decision, response);
    } catch (error) {
      if (isRefused(error)) {
        yield* settle(decision);
        yield* put(crushPeepConf.failureAction(error));
        logError(error);
        yield* tell(decision, 'refused', refusalReason(error));
        return;
      }
      failures += 1;
      if (failures === FAILURES_TO_TELL) yield* tell(decision, 'late');
      rlog.warn(`A decision waits for try ${failures + 1}: ${toError(error).message}`);
      if (failures % MANY_FAILURES === 0 && isStumbling(error)) yield* put(decisionPostponed(decision));
      // What gets through shows that the line is back.
      yield* race({ later: delay(retryDelayMs(failures)), settled: take(decisionSettled.type) });
    }
  }
}

function* beginDelivery({ payload }: ReturnType<typeof crushPeepConf.requestAction>) {
  saidAt.set(payload, rememberScreen());
  yield* deliver(payload);
}

/** What an earlier run of the app could not deliver, down to the card that was flying when it was closed. */
function* resume() {
  const { waiting, begun } = yield* select(({ decisions }: RootState) => decisions);
  for (const decision of waiting) yield* fork(deliver, decision, 1);
  if (begun) yield* put(crushPeepConf.requestAction(begun));
}

export const decisionRequests = answering({ crushPeepConf: { policy: 'every', worker: beginDelivery } });

export const decisionWatchers: Watcher[] = [watch(rehydrationComplete, 'every', resume)];
