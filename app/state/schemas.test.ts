/*
 * Checks how answers of the server are taken apart into tables of records and keys that point to
 * them. The cases go from the lookup of a type name, through a mixed feed page with nested and
 * repeated records, to bare ids and friends without a pk. They compare whole results, so a field
 * that is renamed, lost or left over makes them fail.
 */
import { expect, test } from 'vitest';

import { normalizeWithPeepMeta } from './normalize';
import { kindOfModelType, normalize, Schemas } from './schemas';

// Three type names share the `convos` table, so a table's name can't be had from the type by
// spelling alone.
test.each([
  ['Peep', 'peeps'],
  ['PeepBubble', 'peepBubbles'],
  ['Crush', 'crushes'],
  ['Match', 'convos'],
  ['Huddle', 'convos'],
  ['Gathering', 'convos'],
])('a %s is kept under %s', (modelType, kind) => {
  expect(kindOfModelType(modelType)).toBe(kind);
});

test('a feed page becomes keys and tables, with the counters beside them', () => {
  // `parent_id` is expected back as `parent`, in the nested plans as well.
  const day = (pk: number) => ({ pk, parent_id: 7 });
  // No table takes an Artist from a feed, so the very record stays in the result, without a key.
  const artist = { pk: 4, _model_type: 'Artist' };
  const body = {
    results: [
      { pk: 7, _model_type: 'Plan', creator: { pk: 5, first_name: 'Ida' }, child_plans: [day(9), day(8)] },
      artist,
      {
        key: 'near',
        _model_type: 'FeedSection',
        items: [{ pk: 5, _model_type: 'Peep', tagline: 'Hi' }],
      },
    ],
    __peep_meta: { new_message_count: 2 },
  };
  // A copy from before the call, since the records are merged and rewritten while they are filed.
  const sent = structuredClone(body);

  // Peep 5 comes twice, first as the plan's creator with a name and then in the section with a
  // tagline. Both end up in one record, and both places keep only the id.
  expect(normalizeWithPeepMeta(body, Schemas.FEED_ITEMS, 'results')).toEqual({
    new_message_count: 2,
    result: [{ schema: 'plans', id: 7 }, artist, { schema: 'feedSections', id: 'near' }],
    entities: {
      plans: {
        7: { pk: 7, _model_type: 'Plan', creator: 5, child_plans: [9, 8] },
        8: { pk: 8, parent: 7 },
        9: { pk: 9, parent: 7 },
      },
      peeps: { 5: { pk: 5, first_name: 'Ida', _model_type: 'Peep', tagline: 'Hi' } },
      feedSections: {
        near: { key: 'near', _model_type: 'FeedSection', items: [{ schema: 'peeps', id: 5 }] },
      },
    },
  });
  expect(body).toEqual(sent);
});

test('relations that come as bare ids get their proper names, where the kind knows them', () => {
  // Message 2 has both the bare id and the nested chat. The nested one is filed, and `convo_id`
  // must still go.
  const messages = [
    { pk: 1, convo_id: 7 },
    { pk: 2, convo_id: 7, convo: { pk: 7, is_member: true } },
    { pk: 3, convo: { pk: 7, name: 'Boat trip' } },
  ];
  // Chat 7 gathers `is_member` from message 2 and `name` from message 3.
  expect(normalize(messages, { listOf: Schemas.PRIVATE_MESSAGE })).toEqual({
    result: [1, 2, 3],
    entities: {
      privateMessages: { 1: { pk: 1, convo: 7 }, 2: { pk: 2, convo: 7 }, 3: { pk: 3, convo: 7 } },
      convos: { 7: { pk: 7, is_member: true, name: 'Boat trip' } },
    },
  });
  // A forum comment doesn't fold this relation, so `parent_comment_id` keeps its name.
  const reply = { pk: 4, parent_comment_id: 3 };
  expect(normalize(reply, Schemas.FORUM_COMMENT).entities.forumComments).toEqual({ 4: reply });
});

test('mutual friends are people, or no more than a name', () => {
  // The choice hangs on `pk`: the second friend has none and is kept by its token.
  expect(normalize([{ pk: 5 }, { token: 'x1', first_name: 'Bo' }], Schemas.MUTUAL_FRIENDS).result).toEqual([
    { schema: 'peeps', id: 5 },
    { schema: 'limitedFriends', id: 'x1' },
  ]);
});
