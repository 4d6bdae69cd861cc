import type { Pk } from '../../app/state/records';
import { inviteTo } from '../gatherings/requests';
import { askForFriendship } from '../people/friends';
import { decisionOn } from '../people/heys';
import { sayHey, saySuperHey } from '../people/matching';
import { changeSettings, settingsOf } from '../people/person';
import { areFriends, isBlocked, matchOf } from '../people/relations';
import type { View } from '../show/view';
import type { World } from '../world/world';
import { pkOf } from './sowPeople';

const MINUTE_MS = 60_000;
const DAY = 24 * 60;
const HEY_ANSWERED_MS = 60 * MINUTE_MS;

const SUPER_HEY = 'Welcome! I was new here once, and I know every good corner. Where shall we begin?';

function inviteToDinner(view: View, peep: Pk) {
  const dinner = view.world
    .where('convos', { _model_type: 'Gathering', owner: view.me })
    .find(({ datetime_start }) => (datetime_start ?? '') > view.world.nowIso());
  if (dinner) inviteTo(view, dinner, peep);
}

function askNewcomer(view: View, peep: Pk) {
  if (!areFriends(view.world, view.me, peep)) askForFriendship(view, peep);
}

/** What comes to somebody new in the town, by the minutes since they joined. */
const welcomes: [afterMinutes: number, by: string, come: (view: View, peep: Pk) => void][] = [
  [1, 'ivy', (view, peep) => saySuperHey(view, peep, SUPER_HEY)],
  [10, 'otis', sayHey],
  [DAY / 2, 'mara', inviteToDinner],
  [DAY, 'lena', sayHey],
  [1.5 * DAY, 'yuki', askNewcomer],
];

/** Every other one whom they greeted says Hey as well, one after the other, but nobody who has skipped or left them. */
function answerHey(world: World, peep: Pk) {
  const before = new Date(world.now() - HEY_ANSWERED_MS).toISOString();
  const answers = world.where('decisions', { peep_from: peep }).find(({ peep_to: me }) => {
    const { is_positive, created_on = '' } = decisionOn({ world, me }, peep, me) ?? {};
    const wants = decisionOn({ world, me }, me, peep)?.is_positive ?? (me % 2 === 0 && created_on < before);
    return is_positive && wants && !isBlocked(world, me, peep) && !matchOf(world, me, peep);
  });
  if (answers) sayHey({ world, me: answers.peep_to }, peep);
}

/** Brings what is due to somebody who came after the seed. */
export function welcome(world: World, peep: Pk) {
  const { joined_on, num_welcomes = 0 } = settingsOf(world, peep);
  if (!joined_on) return;
  const minutes = (world.now() - Date.parse(joined_on)) / MINUTE_MS;
  const due = welcomes.filter(([afterMinutes]) => afterMinutes <= minutes);
  for (const [, by, come] of due.slice(num_welcomes)) {
    const view = { world, me: pkOf(by) };
    if (!isBlocked(world, view.me, peep)) come(view, peep);
  }
  changeSettings(world, peep, { num_welcomes: Math.max(num_welcomes, due.length) });
  answerHey(world, peep);
}

/** Begins when a profile is complete, where there is a town. */
export function expectWelcome(world: World, peep: Pk) {
  if (!world.find('towns', {})) return;
  changeSettings(world, peep, { joined_on: world.nowIso() });
  for (const [afterMinutes] of welcomes.slice(0, 2))
    setTimeout(() => welcome(world, peep), afterMinutes * MINUTE_MS + 1000).unref();
}
