/*
 * Saves, reads, joins and deletes plans, and does the same kind of work for pulses, the responses
 * to both, and places. Saving a plan and joining one hold the logic: the first chooses between
 * creating and changing, the second links the user to the plan. The other endpoints are short
 * descriptions whose answers pass through one schema, apart from deletion, which marks the plan as
 * not active.
 */
import type { GeoPoint } from '../../foundation/places';
import type { PlanVisibility } from '../../foundation/plans';
import { snakeCasedObj } from '../../foundation/wording';
import type { DayView, PeepPlanView } from '../../state/planTimes';
import type { NormalizedResponse, Pk, Times } from '../../state/records';
import type { PictureInfo } from '../../state/requestConfs';
import { Schemas } from '../../state/schemas';
import { zephoraJsonPost } from '../client';
import {
  get,
  one,
  partial,
  pictureChange,
  post,
  remove,
  toggle,
  withFields,
  zeroOrOne,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';

const toPlan = one(Schemas.PLAN);
const toPulse = one(Schemas.PULSE);

/**
 * Serves new plans and changes alike; existingPlanId decides which it is.
 */
export interface PlanForm {
  existingPlanId?: Pk;
  formKey?: string;
  /** A weekly story. */
  isContainer?: boolean;
  bubbleId?: Pk;
  locationPoint?: GeoPoint;
  times?: Times | null;
  locationName?: string;
  name?: string;
  address?: string;
  googlePlaceId?: string;
  descriptionPublic?: string;
  descriptionPrivate?: string;
  externalUrl?: string;
  promoImageInfo?: PictureInfo | null;
  placeTypes?: string[];
  hasHuddlePrimary?: boolean;
  /**
   * An entry is either a day written out in full or a pointer to a plan that exists already.
   */
  containedPlanViews?: (DayView | { plan_pk: Pk })[];
  visibility?: PlanVisibility;
  peepPlans?: PeepPlanView[];
}

export const savePlan: Endpoint<PlanForm, NormalizedResponse<Pk>> = async (
  requester,
  { existingPlanId, formKey, isContainer, bubbleId, promoImageInfo, containedPlanViews, ...fields },
) => {
  // The fields taken out above have names on the server that a change of style would not give:
  // bubbleId becomes bubble, and containedPlanViews becomes child_plans. The picture also needs to
  // know whether the plan is new, which the second argument tells.
  const body = {
    ...snakeCasedObj(fields),
    bubble: bubbleId,
    promo_image_photo: pictureChange(promoImageInfo, !existingPlanId),
    child_plans: containedPlanViews,
  };
  // An existing plan goes first, so isContainer matters just for new ones. With existingPlanId 8
  // the path is /plans/8 and the request a patch, even for a weekly story.
  const path = existingPlanId ? `/plans/${existingPlanId}` : isContainer ? '/plans/containers' : '/plans';
  const options = { patch: !!existingPlanId, formKey, isPatient: true };
  return toPlan(await zephoraJsonPost(path, body, requester, options));
};

export const fetchPlan: EndpointOf<'fetchPlanConf'> = get({
  path: ({ planId }) => `/plans/${planId}`,
  answer: toPlan,
});

export const joinPlan: Endpoint<{ planId: Pk; active: boolean }, NormalizedResponse<Pk>> = toggle({
  path: ({ planId }) => `/plans/${planId}/join`,
  body: ({ active }) => ({ active: zeroOrOne(active) }),
  // The answer may hold the records of other participants, so those of the user are picked out.
  // For user 5, with record 11 of person 5 and record 12 of person 6, peep_plans becomes [11]. If
  // none is the user's own, the person's record is left alone.
  answer(body, _, me) {
    const response = toPlan(body);
    const own = Object.values(response.entities.peepPlans ?? {}).filter(({ peep }) => peep === me);
    if (own.length === 0) return response;
    // Without a type it adds to the events that are known; the server's records tell all of them.
    return withFields(response, 'peeps', me, {
      _model_type: undefined,
      peep_plans: own.map(({ pk }) => pk),
    });
  },
});

/**
 * Plans are switched off through active, whereas deleted forum threads and comments get _inactive.
 */
export const deletePlan = remove<{ planId: Pk }>(
  ({ planId }) => `/plans/${planId}`,
  ({ planId }) => partial('plans', planId, { active: false }),
);

export const respondToPlan: Endpoint<{ planId: Pk; text: string }, NormalizedResponse<Pk>> = post({
  path: ({ planId }) => `/plans/${planId}/responses`,
  isPatient: true,
  // The plan is named in the path, so the body needs the text alone; the answer is the response,
  // not the plan.
  body: ({ text }) => ({ text }),
  answer: one(Schemas.PLAN_RESPONSE),
});

export const fetchPlace: EndpointOf<'fetchPlaceConf'> = get({
  path: ({ placeId }) => `/places/${placeId}`,
  answer: one(Schemas.PLACE),
});

export const savePulse: EndpointOf<'savePulseConf'> = toggle({
  path: () => '/pulses',
  isPatient: true,
  body: ({ peep, text }) => ({ peep, text }),
  answer: toPulse,
});

export const fetchPulse: EndpointOf<'fetchPulseConf'> = get({
  path: ({ pk }) => `/pulses/${pk}`,
  // The text about the numbers is asked for explicitly here; the other pulse requests do not
  // mention it.
  query: () => ({ include_stat_text: 1 }),
  answer: toPulse,
});

export const expirePulse: EndpointOf<'expirePulseConf'> = post({
  path: ({ pk }) => `/pulses/${pk}/expire`,
  // The pk is sent twice, in the path and in the body, and the expired pulse comes back to replace
  // the stored one.
  body: ({ pk }) => ({ pk }),
  answer: toPulse,
});

export const respondToPulse: Endpoint<{ pulsePk: Pk; text: string }, NormalizedResponse<Pk>> = post({
  path: ({ pulsePk }) => `/pulses/${pulsePk}/responses`,
  isPatient: true,
  body: ({ text }) => ({ text }),
  answer: one(Schemas.PULSE_RESPONSE),
});
