/*
 * Sends the wish to join or leave a plan and tells the user how it went. Success is stored first,
 * then come the snack for leaving and the navigation; a failure is stored, explained in a snack
 * and, where the plan may have changed, followed by a new fetch of it. What the texts and the
 * navigation need is taken down before the request starts.
 */
import { call, put, select } from 'typed-redux-saga';

import { hasStatus, knownReason } from '../../foundation/errors';
import { rlog, toError } from '../../foundation/log';
import { popRoute } from '../../state/navigationActions';
import { fetchPlanConf, joinPlanConf } from '../../state/requestConfs';
import { selectPlanId, selectRequester } from '../../state/selectors/core';
import { rememberScreen, toLink } from '../../state/sequels';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../../state/slices/globalSnacks';
import { answering, follow } from '../answering';
import { joinPlan } from '../endpoints/plans';

function* joinOrLeave({ payload }: ReturnType<typeof joinPlanConf.requestAction>) {
  const { planId, active, navigateOnSuccess } = payload;
  const plan = yield* select(selectPlanId, { planId });
  // Taken before the request, so that `isInFront()` can later tell whether the user is still on
  // that screen. Going back without this check could close a screen opened meanwhile.
  const isInFront = rememberScreen();
  const about = `plan ${planId}`;
  // A new attempt clears the message of an earlier one for the same plan, found by its mark, such
  // as 'plan 7'.
  yield* put(withdrawGlobalSnacks({ about }));
  try {
    const requester = yield* select(selectRequester);
    const response = yield* call(joinPlan, requester, { planId, active });
    yield* put(joinPlanConf.successAction({ response, planId }));
    if (!active)
      yield* put(
        enqueueGlobalSnack({
          text: `You just left ${plan?.name || 'the event'}, it will be removed from your Plan.`,
        }),
      );
    if (!navigateOnSuccess) return;
    if (active)
      yield* follow(
        toLink(`zephora://plans/${planId}`, `You joined ${plan?.name || 'the event'}.`),
        isInFront(),
      );
    else if (isInFront()) yield* put(popRoute());
  } catch (error) {
    rlog.error(`ERROR Joining plan=${planId} active=${active}: ${toError(error).message}`);
    yield* put(joinPlanConf.failureAction({ error, planId }));
    const what = `${active ? 'Joining' : 'Leaving'} ${plan?.name || 'the event'}`;
    // A TypeError leaves open whether the server has acted, so the text claims neither success nor
    // failure. Otherwise a known reason goes before the general text.
    yield* put(
      enqueueGlobalSnack({
        about,
        text:
          error instanceof TypeError
            ? `${what} may not have worked: no answer came.`
            : (knownReason(error) ?? `${what} didn’t work. Please try again.`),
      }),
    );
    // It was called off meanwhile, or only the answer got lost; its own record tells all who show it.
    if (hasStatus(error, 404) || error instanceof TypeError)
      yield* put(fetchPlanConf.requestAction({ planId }));
  }
}

/**
 * Requests for different plans run side by side, so a second one doesn't cancel the first.
 */
export const planRequests = answering({ joinPlanConf: { policy: 'every', worker: joinOrLeave } });
