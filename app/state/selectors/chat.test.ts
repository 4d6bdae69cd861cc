/*
 * Runs the chat selectors on small hand-made states and checks which chats they pick, in what
 * order, and what a gathering's button says. The states come from `stateWith`, whose signed-in
 * user is the one with `OWN_PK`. Besides the values, the first case checks that a list keeps its
 * identity when a change doesn't touch its keys.
 */
import { expect, test } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { syncEntities } from '../entities';
import type { Convo, GatheringRequest } from '../records';
import rootReducer from '../rootReducer';
import { makeSelectConvoList, selectGatheringModalActionConfig, selectHuddlePreviewMembers } from './chat';

/**
 * All times fall on one day, so the clock time alone decides the order.
 */
const today = (time: string) => `2026-07-20T${time}:00.000Z`;

test('the conversation list holds the chats that its filter names, latest first', () => {
  const convos = [
    { pk: 1, _model_type: 'Match', is_member: true, is_friend: true, updated_on: today('10:00') },
    { pk: 2, _model_type: 'Match', is_member: true, is_friend: false, updated_on: today('12:00') },
    { pk: 3, _model_type: 'Huddle', is_member: true, plan_primary: 7, updated_on: today('11:00') },
    { pk: 4, _model_type: 'Gathering', is_member: false, updated_on: today('13:00') },
  ];
  const state = stateWith({ convos });
  const select = makeSelectConvoList();
  const pksOf = (filter: Parameters<typeof select>[1]) => select(state, filter).map(({ id }) => id);
  // Chat 4 is the latest, but the user isn't a member of it. The others follow by time: 12:00,
  // 11:00, 10:00.
  expect(pksOf({})).toEqual([2, 3, 1]);
  expect(pksOf({ modelTypeStr: 'Match', isFriend: true })).toEqual([1]);
  expect(pksOf({ modelTypeStr: 'Huddle,Gathering' })).toEqual([3]);
  // Chat 3 has plan 7 as its primary; the matches have no such field, which counts as having none.
  expect(pksOf({ hasPlanPrimary: false })).toEqual([2, 1]);
  expect(pksOf({ modelTypeStr: '' })).toEqual([]);

  const selectAll = makeSelectConvoList();
  const list = selectAll(state, {});
  const renamed = syncEntities({
    response: { entities: { convos: { 1: { ...convos[0], name: 'New' } as Convo } } },
  });
  // The new name makes a new `convos` table, so the list is computed again. Its keys are still 2,
  // 3 and 1, and the former array must be handed back, or whatever shows the list would redraw for
  // nothing.
  expect(selectAll(rootReducer(state, renamed), {})).toBe(list);
});

test('a group chat previews the faces of its active members', () => {
  const state = stateWith({
    peepConvos: [
      { pk: 1, peep: 6, active: true },
      { pk: 2, peep: 7, active: false },
      { pk: 3, peep: 8, active: true },
      { pk: 4, peep: 7, active: true },
    ],
    peeps: [
      { pk: 6, photos: [{ image_thumb_url: '', image_url: '6.jpg' }] },
      { pk: 7, photos: [{ image_thumb_url: '7s.jpg', image_url: '7.jpg' }] },
      { pk: 8, photos: [] },
    ],
  });
  // Membership 2 is inactive, the peep of 3 has no photos and 99 isn't in the state, so 1 and 4
  // remain. Peep 7 shows up through membership 4 although its membership 2 is dropped.
  expect(selectHuddlePreviewMembers(state, { peepConvoIds: [1, 2, 3, 4, 99] })).toEqual([
    { pcId: 1, url: '6.jpg', isFriend: false },
    { pcId: 4, url: '7s.jpg', isFriend: false },
  ]);
  expect(selectHuddlePreviewMembers(state, { peepConvoIds: [1, 4], count: 1 })).toHaveLength(1);
});

// A row holds the name, what differs from a plain gathering, its requests, the expected text and
// whether one can join. In the row with both an application and an invitation the application
// comes first, so taking simply the first request would fail there.
test.each<[string, Partial<Convo>, Partial<GatheringRequest>[], string, boolean]>([
  ['open to all', {}, [], 'JOIN', true],
  ['by request', { invite_required: true, owner: 6 }, [], 'Request to Join', false],
  ['of one’s own', { invite_required: true, owner: OWN_PK }, [], 'JOIN', true],
  [
    'with an invitation',
    { invite_required: true },
    [{ request_type: 'INVITATION', status: 'PENDING', peep_to: OWN_PK }],
    "You're Invited JOIN",
    true,
  ],
  [
    'applied for',
    {},
    [{ request_type: 'APPLICATION', status: 'IGNORED', peep_from: OWN_PK }],
    "You've Requested to Join",
    false,
  ],
  [
    'applied for, with an invitation since',
    {},
    [
      { request_type: 'APPLICATION', status: 'PENDING', peep_from: OWN_PK },
      { request_type: 'INVITATION', status: 'PENDING', peep_to: OWN_PK },
    ],
    "You're Invited JOIN",
    true,
  ],
  [
    'accepted',
    {},
    [{ request_type: 'APPLICATION', status: 'ACCEPTED', peep_from: OWN_PK }],
    'Your request was accepted JOIN',
    true,
  ],
  [
    'that has declined',
    { invite_required: true, owner: 6 },
    [{ request_type: 'APPLICATION', status: 'DECLINED', peep_from: OWN_PK }],
    'Request to Join',
    false,
  ],
  [
    'that others applied for',
    {},
    [{ request_type: 'APPLICATION', status: 'PENDING', peep_from: 6 }],
    'JOIN',
    true,
  ],
])('a gathering %s', (_, convo, gatheringRequests, text, canJoin) => {
  // The requests in the rows have no pk. The gathering names them by position, 1 for the first,
  // and they must be found in the state under the same numbers.
  const gathering = {
    pk: 1,
    _model_type: 'Gathering',
    gathering_requests: gatheringRequests.map((__, index) => index + 1),
  };
  // The row's fields are spread last, so they win over those of the plain gathering.
  const state = stateWith({ convos: [{ ...gathering, ...convo }], gatheringRequests });
  const action = selectGatheringModalActionConfig(state, { gatheringPk: 1 });
  // Both texts are compared as one string; trimming removes the space that is left when there is
  // no upper text.
  expect([`${action?.upperText} ${action?.buttonText}`.trim(), action?.canJoin]).toEqual([text, canJoin]);
});
