import { PLAN_DESCRIPTION_CHAR_LIMIT, PLAN_NAME_CHAR_LIMIT } from '../../app/foundation/limits';
import { planVisibilityConfig } from '../../app/foundation/plans';
import type { Plan, Times } from '../../app/state/records';
import { named, type Call } from '../http/endpoint';
import type { Input } from '../http/input';
import { photoChange } from '../http/photos';
import { refuse } from '../http/refusal';
import { keepPlace } from './places';

const VISIBILITIES = planVisibilityConfig.map(({ value }) => value);

export function readTimes(body: Input): Times | null | undefined {
  const times = body.record('times');
  if (!times) return body.has('times') ? null : undefined;
  const [lower, upper] = [times.time('lower'), times.time('upper')];
  if (!lower || !upper) return refuse(400, 'A plan needs a start and an end.');
  if (lower >= upper) refuse(400, 'A plan must end after it starts.');
  return { lower, upper };
}

/** The fields that a plan's editors send; those left out stay as they are. */
export function readPlan(call: Call): Partial<Plan> {
  const { body } = call;
  const times = readTimes(body);
  const place = keepPlace(call);
  const optional = (name: string, limit?: number) =>
    body.has(name) ? { [name]: body.text(name, limit) ?? '' } : {};
  return {
    ...(body.has('name') && { name: body.line('name', PLAN_NAME_CHAR_LIMIT) ?? '' }),
    ...optional('description_public', PLAN_DESCRIPTION_CHAR_LIMIT),
    ...optional('description_private', PLAN_DESCRIPTION_CHAR_LIMIT),
    ...optional('external_url', 400),
    ...optional('location_name', 300),
    ...optional('address', 500),
    ...(times !== undefined && { times }),
    ...(place && { place: place.pk, location_point: place.location_point }),
    ...photoChange(call, 'promo_image_photo', 'promo_image_url'),
    ...(body.has('visibility') && { visibility: body.oneOf('visibility', VISIBILITIES) }),
    ...(body.has('bubble') && { bubble: named(call, 'bubbles', 'bubble', 'contribute')?.pk ?? null }),
  };
}
