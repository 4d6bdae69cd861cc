import { call, put, select } from 'typed-redux-saga';

import { rlog, toError } from '../../foundation/log';
import { openUrl, popRoute } from '../../state/navigationActions';
import { joinPlanConf } from '../../state/requestConfs';
import { selectPlanId, selectRequester } from '../../state/selectors/core';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { answering } from '../answering';
import { joinPlan } from '../endpoints/plans';

function* joinOrLeave({ payload }: ReturnType<typeof joinPlanConf.requestAction>) {
  const { planId, active, navigateOnSuccess } = payload;
  try {
    const requester = yield* select(selectRequester);
    const plan = yield* select(selectPlanId, { planId });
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
  }
}

export const planRequests = answering({ joinPlanConf: { policy: 'every', worker: joinOrLeave } });
