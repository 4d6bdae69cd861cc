import { need, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import type { Row } from '../world/rows';
import { canSee } from './rules';

/** The plan that a path names, if the caller may know of it. */
export function needPlan(call: Call): Row<'plans'> {
  const plan = need(call, 'plans', 'plan');
  return canSee(call, plan) ? plan : refuse(404, 'This does not exist any more.');
}

export function needOwnPlan(call: Call): Row<'plans'> {
  const plan = needPlan(call);
  return plan.creator === call.me ? plan : refuse(403, 'Only its creator can do this.');
}
