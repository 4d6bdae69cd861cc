/*
 * Checks how answers are merged into the tables of records, by calling the reducer directly
 * without a store. The helpers wrap a record as an answer and feed several of them in turn,
 * starting from the initial state. Besides the merged values, the tests compare object identity,
 * since an answer that brings nothing new must leave the same objects in place.
 */
import { expect, test } from 'vitest';

import { predefFeedSections } from '../foundation/feedSections';
import { entities, syncEntities } from './entities';
import type { Entities, EntityKind } from './records';
import { likeObjSuccess } from './slices/requestStatus';

const empty = entities(undefined, { type: '' });

/**
 * Every record gets the id 1, so successive answers meet in one record. The cast allows records
 * with just the fields that a case needs.
 */
const answer = (kind: EntityKind, record: object) => ({
  response: { entities: { [kind]: { 1: record } } as Partial<Entities>, result: 1 },
});
const after = (kind: EntityKind, ...records: object[]) =>
  records.reduce<typeof empty>((state, record) => entities(state, syncEntities(answer(kind, record))), empty);

const photos = (...names: string[]) => ({ photos: names.map(name => ({ image_url: name })) });

// Each case lists the answers in order, then what the record must hold. Known lists grow: [12, 5]
// and then [7, 100] give [5, 7, 12, 100]. Texts have no number to sort by, so they keep their
// order. Some lists are replaced instead, but a few of those only if the record has a
// `_model_type`; without one it counts as a part and adds to the list, as in the joined event.
test.each<[string, EntityKind, object[], object]>([
  ['a first list stays as sent', 'convos', [{ messages: [12, 5] }], { messages: [12, 5] }],
  [
    'lists grow by number',
    'convos',
    [{ messages: [12, 5] }, { messages: [7, 100] }],
    { messages: [5, 7, 12, 100] },
  ],
  [
    'texts keep their order',
    'places',
    [{ place_types: ['bar'] }, { place_types: ['cafe', 'bar'] }],
    { place_types: ['bar', 'cafe'] },
  ],
  ['photos are replaced', 'peeps', [photos('a', 'b', 'c'), photos('b', 'a')], photos('b', 'a')],
  [
    'a section empties',
    'feedSections',
    [{ items: [1] }, { _model_type: 'FeedSection', items: [] }],
    { items: [] },
  ],
  ['a list on the device grows', 'albums', [{ items: [1] }, { items: [2] }], { items: [1, 2] }],
  [
    'a plan loses its days',
    'plans',
    [{ child_plans: [1] }, { _model_type: 'Plan', child_plans: null }],
    { child_plans: null },
  ],
  [
    'somebody leaves an event',
    'peeps',
    [
      { _model_type: 'Peep', peep_plans: [1, 2] },
      { _model_type: 'Peep', peep_plans: [2] },
    ],
    { peep_plans: [2] },
  ],
  [
    'a joined event comes on top of the others',
    'peeps',
    [{ _model_type: 'Peep', peep_plans: [1, 2] }, { peep_plans: [3] }],
    { peep_plans: [1, 2, 3] },
  ],
  [
    'nested records fill up',
    'plans',
    [{ times: { lower: 1, upper: 2 } }, { times: { lower: 3 } }],
    { times: { lower: 3, upper: 2 } },
  ],
  [
    'what an answer leaves out stays',
    'peeps',
    [
      { tagline: 'Hi', age: 20 },
      { age: null, tagline: undefined },
    ],
    { tagline: 'Hi', age: null },
  ],
])('%s', (_, kind, records, expected) => {
  const state = after(kind, ...records);
  expect(state[kind]?.get(1)).toMatchObject(expected);
  // A copy has equal content but other objects, so the table stays the same only if the merge
  // compares by value.
  const last = structuredClone(records[records.length - 1]);
  expect(entities(state, syncEntities(answer(kind, last)))[kind]).toBe(state[kind]);
});

test('an answer repeated word for word changes no object, records in lists included', () => {
  const record = {
    stages: [{ name: 'Main' }],
    photos: [{ image_url: 'a' }],
    friendship_status: { is_friend: true },
  };
  const state = after('bubbles', record);
  const repeated = entities(state, syncEntities(answer('bubbles', structuredClone(record))));
  expect(repeated.bubbles).toBe(state.bubbles);
  expect(repeated.bubbles.get(1)).toEqual(record);
});

test('only the record that changes is new', () => {
  const peeps = { 1: { pk: 1, age: 20 }, 2: { pk: 2, age: 30 } } as unknown as Entities['peeps'];
  const state = entities(empty, syncEntities({ response: { entities: { peeps } } }));
  const older = entities(state, syncEntities(answer('peeps', { age: 21 })));
  expect(older.peeps.get(1)).toEqual({ pk: 1, age: 21 });
  // The earlier state still says 20: a merge copies the record and never writes into the stored
  // one.
  expect(state.peeps.get(1)).toEqual({ pk: 1, age: 20 });
  expect(older.peeps.get(2)).toBe(state.peeps.get(2));
  expect(older.plans).toBe(state.plans);
});

test('every action that carries an answer brings its records', () => {
  const { response } = answer('peeps', { pk: 1 });
  expect(entities(empty, { type: 'ANY', payload: { response } }).peeps.size).toBe(1);
  expect(entities(empty, likeObjSuccess(response, 'forumThreads')).peeps.size).toBe(1);
  // The action has a payload, so only that is searched. A `response` beside it goes unnoticed, and
  // the very same state comes back.
  expect(entities(empty, { type: 'ANY', payload: {}, response } as { type: string })).toBe(empty);
});

test('tables find a record by number or text, and list all by rising id', () => {
  // 7919 and 3001 share no factor, so the 3000 ids are all different: 0, 1917, 833 and so on. From
  // 0 to 3000 only 1084 is left out.
  const pks = Array.from({ length: 3000 }, (_, index) => (index * 7919) % 3001);
  const peeps = Object.fromEntries(pks.map(pk => [pk, { pk }])) as unknown as Entities['peeps'];
  const table = entities(empty, syncEntities({ response: { entities: { peeps } } })).peeps;
  expect([table.size, table.get(12), table.get('12' as unknown as number), table.get(null)]).toEqual([
    3000,
    { pk: 12 },
    { pk: 12 },
    undefined,
  ]);
  // The order is by number; as texts, 10 would come before 2.
  expect(table.all().map(({ pk }) => pk)).toEqual(pks.toSorted((a, b) => a - b));
});

test('the conversation list has its headings from the start', () => {
  // `toBe` asks for the predefined object itself, not a copy of it.
  expect(empty.feedSections.get('predefConvo1')).toBe(predefFeedSections.predefConvo1);
  expect(empty.feedSections.size).toBe(2);
});
