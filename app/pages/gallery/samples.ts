/*
 * Builds a small set of people, plans and group chats that refer to each other by pk, and a Redux
 * store that holds the people and plans. Factories fill in the common fields and let each sample
 * override them. The store runs the app's own root reducer and is filled by one syncEntities
 * action, the records being keyed by pk first. A pk used as a reference, such as creator 1 or
 * place 1, needs its record in that store.
 */
import { legacy_createStore as createStore } from 'redux';

import { now } from '../../foundation/clock';
import { config } from '../../foundation/environment';
import { syncEntities } from '../../state/entities';
import type { Convo, Peep, Photo, Plan } from '../../state/records';
import rootReducer from '../../state/rootReducer';

// Records to draw with. They live in a store of the gallery's own, so that the user's stays as it is.

const hourMs = 3_600_000;
/**
 * Reckoned once, when the module is loaded; negative hours lie in the past.
 */
const inHours = (hours: number) => new Date(now() + hours * hourMs).toISOString();

const picture = (name: string) => `${config.ZEPHORA_API_URL}/media/${name}.jpg`;

export const photo = (pk: number): Photo => ({
  pk,
  image_url: picture(`people-${String(pk).padStart(2, '0')}`),
  image_thumb_url: picture(`people-${String(pk).padStart(2, '0')}`),
  image_full_url: picture(`people-${String(pk).padStart(2, '0')}`),
});
/** Nothing is served at this address, and nothing ever will. */
export const brokenPhoto: Photo = { pk: 999, image_url: 'http://127.0.0.1:9/gone.jpg' };

/**
 * The rest comes last and so wins: an empty photos list replaces the default photo.
 */
const peep = (pk: number, first_name: string, rest: Partial<Peep> = {}): Peep => ({
  pk,
  _model_type: 'Peep',
  first_name,
  photos: [photo(pk)],
  ...rest,
});

export const mara = peep(1, 'Mara', { handle: 'mara', verified: true, featured_plan: 3 });
export const theo = peep(2, 'Theo', {
  handle: 'theo.l',
  friendship_status: { is_friend: true },
  featured_plan: 4,
});
export const june = peep(3, 'June');
export const longName = peep(4, 'Maximiliane-Alexandrina von und zu Hohenstein', {
  handle: 'the_one_with_the_very_long_one',
  verified: true,
});
export const faceless = peep(5, 'Sam', { photos: [] });

const plan = (pk: number, rest: Partial<Plan>): Plan => ({
  pk,
  _model_type: 'Plan',
  active: true,
  times: { lower: inHours(2), upper: inHours(6) },
  creator: 1,
  updated_on: inHours(-5),
  ...rest,
});

export const story = plan(3, { name: 'Lanterns on the beach' });
/**
 * Seen one hour ago but updated five hours ago, so the visit is later than the last change. It has
 * no name, for the unnamed look.
 */
export const seenStory = plan(4, { place: 1, seen_on: inHours(-1), is_member: true });
export const longPlan = plan(5, {
  name: 'Everybody who ever danced at the old foundry meets again for one night, one band and far too much soup',
});

const group = (pk: number, peep_convos: number[], num_peeps: number): Convo => ({
  pk,
  _model_type: 'Huddle',
  name: 'Night swimmers',
  peep_convos,
  num_peeps,
  is_member: true,
});

/**
 * Three, two, one and no faces. The counts 999 and 1000 lie on both sides of the step to four
 * digits.
 */
export const groups = [group(1, [1, 2, 3], 12), group(2, [1, 2], 999), group(3, [1], 1000), group(4, [], 0)];

const byPk = <T extends { pk: number }>(records: T[]) =>
  Object.fromEntries(records.map(record => [record.pk, record]));

/**
 * Each call gives a new store. The memberships 1 to 3 each point to the peep of the same pk, and
 * the groups above name them in peep_convos.
 */
export function createSampleStore() {
  const store = createStore(rootReducer);
  const entities = {
    peeps: byPk([mara, theo, june, longName, faceless]),
    plans: byPk([story, seenStory, longPlan]),
    places: { 1: { pk: 1, name: 'The Foundry' } },
    peepConvos: byPk(
      [1, 2, 3].map(pk => ({ pk, peep: pk, convo: 1, active: true, access_level: 'STANDARD' as const })),
    ),
  };
  store.dispatch(syncEntities({ response: { entities } }));
  return store;
}
