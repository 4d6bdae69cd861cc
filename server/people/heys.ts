import { ZEPHORA_LOCAL_KM_THRESHOLD } from '../../app/foundation/distances';
import { ONE_HOUR_MS } from '../../app/foundation/timing';
import type { Pk } from '../../app/state/records';
import { belongsTo } from '../bubbles/members';
import { maySee } from '../rights';
import { kmBetween, type View } from '../show/view';
import type { Row } from '../world/rows';
import { weekStart } from '../world/zones';
import { settingsOf } from './person';
import { matchOf } from './relations';

const SUPERCRUSHES_A_WEEK = 3;

/** Super Heys start anew on Mondays at 2 am in UTC, which is Sunday, 9 pm, in New York. */
const ANEW_AT_MS = 2 * ONE_HOUR_MS;

function superHeysThisWeek({ world, me }: View) {
  const since = new Date(weekStart(world.now() - ANEW_AT_MS) + ANEW_AT_MS).toISOString();
  return world.where('crushes', { peep_from: me }).filter(({ created_on = '' }) => created_on >= since);
}

export const superHeysLeft = (view: View) =>
  Math.max(0, SUPERCRUSHES_A_WEEK - superHeysThisWeek(view).length);
export const canSuperHey = (view: View, peep: Pk) =>
  !superHeysThisWeek(view).some(({ peep_to }) => peep_to === peep);

export const decisionOn = ({ world }: View, from: Pk, to: Pk) =>
  world.where('decisions', { peep_from: from, peep_to: to }).at(-1);

/** Said Hey to the viewer, who has not answered yet. Who chat already have nothing to answer. */
export const hasHeyed = (view: View, peep: Pk) =>
  !!decisionOn(view, peep, view.me)?.is_positive &&
  !decisionOn(view, view.me, peep) &&
  !matchOf(view.world, view.me, peep);

/** Somebody's last Super Hey, until the viewer answers it. A pass that came before is no answer. */
export function pendingSuperHey(view: View, peep: Pk) {
  const { world, me } = view;
  const hey = decisionOn(view, peep, me);
  const answer = decisionOn(view, me, peep);
  if (!hey?.is_positive || (answer && answer.pk > hey.pk) || matchOf(world, me, peep)) return undefined;
  return world.where('crushes', { peep_from: peep, peep_to: me }).at(-1);
}

/** Whoever doesn't tell where they are looks around from the middle of the town. */
export const kmAway = ({ world, me }: View, peep: Pk) =>
  kmBetween(
    settingsOf(world, me).position ?? world.find('towns', {})?.centre,
    settingsOf(world, peep).position,
  );

export const isNearby = (view: View, peep: Pk) =>
  (kmAway(view, peep) ?? Infinity) <= ZEPHORA_LOCAL_KM_THRESHOLD;

const CITY_KM = 40;

/** Whether somebody belongs to a community, or is around in a city. */
export function isOf({ world }: View, bubble: Row<'bubbles'>, peep: Pk): boolean {
  if (!bubble.is_city) return belongsTo(world, bubble.pk, peep);
  return (kmBetween(bubble.location_point, settingsOf(world, peep).position) ?? Infinity) <= CITY_KM;
}

export const heyers = (view: View) =>
  view.world
    .where('decisions', { peep_to: view.me })
    .toReversed()
    .flatMap(({ peep_from }) => view.world.get('peeps', peep_from) ?? [])
    .filter(peep => hasHeyed(view, peep.pk) && maySee(view, peep));

export const countHeysNearby = (view: View) => heyers(view).filter(peep => isNearby(view, peep.pk)).length;
export const countHeysInBubble = (view: View, bubble: Row<'bubbles'>) =>
  heyers(view).filter(peep => isOf(view, bubble, peep.pk)).length;
