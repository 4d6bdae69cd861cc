/*
 * Sends room messages through the real root reducer and checks what remains in the state. Each
 * message is normalized first and goes in as a spaceSync action, marked as either a piece of news
 * or the whole room. Their order matters, since every message is applied to the state the former
 * ones left.
 */
import { expect, test } from 'vitest';

import rootReducer from './rootReducer';
import { normalize, Schemas } from './schemas';
import { getActiveCircle, getOtherPeepSpaceIds } from './selectors/spaces';
import { changeRoomPosition, spaceSync } from './slices/spaces';

const ME = 10;
const me = { pk: 1, peep_id: ME, location: { x: 5, y: 6 }, active_circle_id: null };
const noor = { pk: 2, peep_id: 20, location: { x: 7, y: 8 }, last_emote: { text: 'Hi', created_on: '1' } };
const circle = { pk: 9, center: { x: 0, y: 0 }, radius: 100, host_ps: 1 };

type Message = Record<string, unknown>;
const sync = (message: Message, isWhole = false) =>
  spaceSync(normalize({ pk: 3, ...message }, Schemas.SPACE), ME, isWhole);
const whole = (message: Message) => sync(message, true);
/**
 * Starts from a fresh state whose room position is 'movable', so that a later 'hidden' can only
 * come from the messages.
 */
const after = (...messages: ReturnType<typeof sync>[]) =>
  messages.reduce(rootReducer, rootReducer(undefined, changeRoomPosition('movable')));

/**
 * The room that most tests begin with: two people, one circle and one zone. Nobody is in the
 * circle yet.
 */
const full = whole({ peep_spaces: [me, noor], circles: [circle], space_zones: [{ pk: 4, width: 5 }] });

// The merge reaches into nested objects: x becomes 70 while y stays 8, and the emote keeps its
// text under a new created_on.
test('a piece of news changes what it names, and nothing else', () => {
  const before = after(full);
  const { spaces } = after(
    full,
    sync({ peep_spaces: [{ pk: 2, location: { x: 70 }, last_emote: { created_on: '2' } }] }),
  );
  expect(spaces.peepSpaces).toEqual({
    1: me,
    2: { ...noor, location: { x: 70, y: 8 }, last_emote: { text: 'Hi', created_on: '2' } },
  });
  expect(spaces.peepSpaces[1]).toEqual(before.spaces.peepSpaces[1]);
  expect(spaces.selfPeepSpaceId).toBe(1);
});

test('the whole room replaces people and circles; an empty list of people or zones says nothing', () => {
  const { spaces } = after(full, whole({ peep_spaces: [], circles: [], space_zones: [] }));
  expect([spaces.peepSpaces, spaces.circles, spaces.spaceZones].map(Object.keys)).toEqual([
    ['1', '2'],
    [],
    ['4'],
  ]);
});

// Person 2 is both listed and removed in one message, so the removal has to win over the merge.
test('what is gone is gone, though the same message still shows it', () => {
  const state = after(
    full,
    sync({ peep_spaces: [noor], removed_peep_space_ids: [2], removed_space_zone_ids: [4] }),
  );
  expect(getOtherPeepSpaceIds(state)).toEqual([]);
  expect(state.spaces.spaceZones).toEqual({});
});

const inCircle = (active_circle_id: number | null) => sync({ peep_spaces: [{ pk: 1, active_circle_id }] });

// Going from 9 to 8 keeps the position although circle 8 is unknown: only the change to null, or
// one's own removal, hides it.
test.each<[string, ReturnType<typeof sync>[], string]>([
  ['whoever leaves a circle sees its people no more', [full, inCircle(9), inCircle(null)], 'hidden'],
  ['whoever is sent home neither', [full, inCircle(9), sync({ removed_peep_space_ids: [1] })], 'hidden'],
  ['from one circle to the next they stay', [full, inCircle(9), inCircle(8)], 'movable'],
  ['before the whole room is known nobody has left anything', [inCircle(9), inCircle(null)], 'movable'],
])('%s', (_, messages, position) => {
  expect(after(...messages).spaces.roomPosition).toBe(position);
});

// The id alone is not enough: 8 has no entry among the circles, while 9 came with the whole room.
test('a circle that nobody has told of yet is none', () => {
  expect(getActiveCircle(after(full, inCircle(8)))).toBeUndefined();
  expect(getActiveCircle(after(full, inCircle(9)))).toEqual(circle);
});
