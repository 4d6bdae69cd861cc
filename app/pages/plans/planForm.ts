/*
 * Translates between a stored plan, the draft that the form edits and the request that saves it.
 * defaultValsFromPlan fills each field, so the form has no undefined values, and timesFrom keeps
 * the two times in order while they are edited. toPlanForm takes a partial draft, flattens its
 * place through placeFields and leaves the place fields out when there is none.
 */
import dayjs from 'dayjs';

import type { PlanForm } from '../../api/endpoints/plans';
import type { PhotoInfo } from '../../Components/media/PickableImage';
import { now } from '../../foundation/clock';
import type { GooglePlace } from '../../foundation/places';
import { placeFields } from '../../foundation/plans';
import type { Pk, Place, Plan, Times } from '../../state/records';

export interface PlanDraft {
  locationData: GooglePlace | null;
  promoImageInfo: PhotoInfo | null;
  times: Times;
  name: string;
  descriptionPublic: string;
  descriptionPrivate: string;
  externalUrl: string;
}

/**
 * Stands in as width and height for an existing picture, as the plan supplies only its URL here.
 */
const PROMO_SIZE = 500;

/**
 * Without a point there is no place, even if a place record was given. The plan's own address and
 * name come first, and an empty string counts as missing, so it falls through to the record.
 */
function placeOf(plan: Plan, place?: Place | null): GooglePlace | null {
  if (!plan.location_point) return null;
  const { lat, lng } = plan.location_point;
  return {
    location: { latitude: lat, longitude: lng },
    address: plan.address || place?.address || '',
    placeID: place?.google_place_id ?? '',
    name: plan.location_name || place?.name || '',
    types: place?.place_types ?? [],
  };
}

/** What the form starts with: an existing plan, or the same hour tomorrow. */
export function defaultValsFromPlan(plan?: Plan | null, place?: Place | null, nowMs = now()): PlanDraft {
  const { lower, upper } = plan?.times ?? {};
  // The next day is added before the cut to the hour, so 14:37 today gives 14:00 tomorrow.
  const start = lower ? dayjs(lower) : dayjs(nowMs).add(1, 'day').startOf('hour');
  // A missing end is counted from the start, not from now: a plan that starts at 18:00 without an
  // end gets 19:00.
  const end = upper ? dayjs(upper) : start.add(1, 'hour');
  return {
    locationData: plan ? placeOf(plan, place) : null,
    promoImageInfo: plan?.promo_image_url
      ? { width: PROMO_SIZE, height: PROMO_SIZE, photo: { pk: null, image_url: plan.promo_image_url } }
      : null,
    times: { lower: start.toISOString(), upper: end.toISOString() },
    name: plan?.name ?? '',
    descriptionPublic: plan?.description_public ?? '',
    descriptionPrivate: plan?.description_private ?? '',
    externalUrl: plan?.external_url ?? '',
  };
}

/** An end never comes before its start: a start that passes the end takes it along. */
export const timesFrom = (start: Date, end: Date): Times => ({
  lower: start.toISOString(),
  upper: (start > end ? dayjs(start).add(1, 'hour') : dayjs(end)).toISOString(),
});

/** Of a plan that exists already, the draft has only what changes. */
export const toPlanForm = (
  { locationData, ...rest }: Partial<PlanDraft>,
  { bubbleId, existingPlanId }: { bubbleId?: Pk | null; existingPlanId?: Pk },
): PlanForm => ({
  ...rest,
  ...(locationData && placeFields(locationData)),
  existingPlanId,
  bubbleId: bubbleId || undefined,
  hasHuddlePrimary: true,
});
