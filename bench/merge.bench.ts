/*
 * Times how fast the entities reducer takes in a feed page when 20,000 people are already stored,
 * and compares that with normalizr plus a plain deep merge. One measurement normalises the page
 * and merges it, another only merges a page normalised beforehand, with every person on it
 * changed. A last check is that a page with nothing new leaves every table the same object. A
 * median above 2 ms or a replaced table sets the exit code to 1.
 */
import { normalize as normalizrNormalize, schema } from 'normalizr';

import { entities } from '../app/state/entities';
import { normalizeWithPeepMeta } from '../app/state/normalize';
import { Schemas } from '../app/state/schemas';
import { measure, report } from './measure';

const PEOPLE = 20_000;
const FEED_RECORDS = 20;

const person = (pk: number) => ({
  pk,
  _model_type: 'Peep',
  first_name: `Person ${pk}`,
  photos: [{ pk: pk * 3, image_url: `https://pictures.example/${pk}.jpg`, image_thumb_url: null }],
  friendship_status: { is_friend: pk % 2 === 0, can_request: true },
  tagline: 'Always up for a concert',
});

// Ids are scattered, as they are in an app that sees a part of the server's people.
const peoplePks = Array.from({ length: PEOPLE }, (_, index) => 1000 + index * 37);

/**
 * Its people come from peoplePks, and person gives the same fields for the same pk, so they match
 * what is stored; the plans, places and peep_plans are new to the store.
 */
const page = {
  results: Array.from({ length: FEED_RECORDS }, (_, index) => ({
    pk: 500_000 + index,
    _model_type: 'Plan',
    name: `Plan ${index}`,
    times: { lower: '2026-01-01T20:00:00.000Z', upper: '2026-01-01T23:00:00.000Z' },
    creator: person(peoplePks[index * 7]),
    place: { pk: 900 + index, _model_type: 'Place', name: 'The Harbour', place_types: ['bar'] },
    peep_plans: [1, 2].map(number => ({
      pk: 700_000 + index * 2 + number,
      _model_type: 'PeepPlan',
      plan: 500_000 + index,
      peep: person(peoplePks[index * 11 + number]),
    })),
  })),
};

const normalized = () => normalizeWithPeepMeta(page, Schemas.FEED_ITEMS, 'results');
const answerOf = (response: object) => ({ type: 'PAGE', payload: { response } });

const people = normalizeWithPeepMeta({ results: peoplePks.map(person) }, [Schemas.PEEP], 'results');
const full = entities(undefined, answerOf(people));
// A changed tagline for everybody on the page, so that the merge has to write.
const changed = normalized();
for (const pk in changed.entities.peeps) changed.entities.peeps[pk].tagline = 'Somewhere else tonight';

const merged = entities(full, answerOf(changed));
/**
 * Puts back the taglines that changed had replaced. Only the merge after this one has nothing left
 * to write, so again is compared with repeated and not with merged.
 */
const repeated = entities(merged, answerOf(normalized()));
const again = entities(repeated, answerOf(normalized()));
const kept = Object.keys(again).every(
  kind => again[kind as keyof typeof again] === repeated[kind as keyof typeof again],
);

const peeps = new schema.Entity('peeps', {}, { idAttribute: 'pk' });
const places = new schema.Entity('places', {}, { idAttribute: 'pk' });
const peepPlans = new schema.Entity('peepPlans', { peep: peeps }, { idAttribute: 'pk' });
const plans = new schema.Entity(
  'plans',
  { creator: peeps, place: places, peep_plans: [peepPlans] },
  { idAttribute: 'pk' },
);

type Tables = Record<string, Record<string, unknown>>;
/**
 * Objects are merged field by field into a copy; everything else, arrays and null included,
 * replaces what was there. {a: {x: 1}} and {a: {y: 2}} give {a: {x: 1, y: 2}}. The table of 20,000
 * people is copied whole on the way.
 */
function deepMerge(stored: unknown, incoming: unknown): unknown {
  if (typeof incoming !== 'object' || incoming === null || Array.isArray(incoming)) return incoming;
  const result: Record<string, unknown> = { ...(stored as object) };
  for (const [name, value] of Object.entries(incoming)) result[name] = deepMerge(result[name], value);
  return result;
}
const plainStore: Tables = { peeps: Object.fromEntries(peoplePks.map(pk => [pk, person(pk)])) };

const ours = measure(() => entities(full, answerOf(normalized())));
/**
 * Starts from full each time; if it went on from its own result, the second run would find the
 * taglines already changed.
 */
const writing = measure(() => entities(full, answerOf(changed)));
const plain = measure(() => deepMerge(plainStore, normalizrNormalize(page.results, [plans]).entities), {
  runs: 30,
});

report('Normalise a feed page and merge it into 20,000 people', ours, 2);
report('Merge a page that changes every person on it', writing, 2);
report('The same page with normalizr and a plain deep merge', plain);
console.log(`Ratio: ${(plain.medianMs / ours.medianMs).toFixed(0)} times as fast`);
console.log(`A repeated page leaves every table the same object: ${kept ? 'yes' : 'NO'}`);
if (!kept) process.exitCode = 1;
