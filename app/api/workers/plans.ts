import { call, put, select } from 'typed-redux-saga';

import { refusalReason } from '../../foundation/errors';
import { rlog, toError } from '../../foundation/log';
import { openUrl, popRoute } from '../../state/navigationActions';
import { joinPlanConf } from '../../state/requestConfs';
import { selectPlanId, selectRequester } from '../../state/selectors/core';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { answering } from '../answering';
import { joinPlan } from '../endpoints/plans';

function* joinOrLeave({ payload }: ReturnType<typeof joinPlanConf.requestAction>) {
  const { planId, active, navigateOnSuccess } = payload;
  const plan = yield* select(selectPlanId, { planId });
  try {
    const requester = yield* select(selectRequester);
    const response = yield* call(joinPlan, requester, { planId, active });
    yield* put(joinPlanConf.successAction({ response, planId }));
    if (!active)
      yield* put(
        enqueueGlobalSnack({
          text: `You just left ${plan?.name ?? ''}, it will be removed from your Plan.`,
        }),
      );
    if (navigateOnSuccess) yield* put(active ? openUrl({ url: `zephora://plans/${planId}` }) : popRoute());
  } catch (error) {
    rlog.error(`ERROR Joining plan=${planId} active=${active}: ${toError(error).message}`);
    yield* put(joinPlanConf.failureAction({ error, planId }));
    yield* put(
      enqueueGlobalSnack({
        text:
          refusalReason(error) ||
          (active
            ? 'Joining didn’t work. Please try again.'
            : `Leaving didn’t work. You still belong to ${plan?.name || 'it'}.`),
      }),
    );
  }
}

export const planRequests = answering({ joinPlanConf: { policy: 'every', worker: joinOrLeave } });
