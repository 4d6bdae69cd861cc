/*
 * Times the app's state code without a browser: merging a feed page into a store full of people,
 * and selecting from a state in which a message has just arrived. The records come from small
 * builders that derive every field from an index, so each run works on the same data. Filling the
 * stores happens outside the timed functions. The feed timings start from one unchanging store,
 * while the chat timings share a state that grows with each message received.
 */
import { syncEntities, entities } from '../app/state/entities';
import { normalizeWithPeepMeta } from '../app/state/normalize';
import type { Convo, PrivateMessage } from '../app/state/records';
import rootReducer, { type RootState } from '../app/state/rootReducer';
import { Schemas } from '../app/state/schemas';
import { makeSelectConvoList } from '../app/state/selectors/chat';
import { makeSelectMessages } from '../app/state/selectors/messages';
import { showMoreMessages } from '../app/state/slices/privateMessages';
import { time } from './benchmark';

const PEOPLE = 20_000;
const FEED_RECORDS = 20;
const MESSAGES = 2000;
const CONVOS = 500;
const OWN_PK = 5;
const START_MS = Date.UTC(2026, 0, 1);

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
 * Plan 1 is created by `peoplePks[7]`, which is 1259, and joined by `peoplePks[12]` and `[13]`.
 * The highest index used is 19 * 11 + 2 = 211, so everybody on the page is already in the store.
 * The pks of `peep_plans` don't collide: plan 0 has 700,001 and 700,002, plan 1 goes on with
 * 700,003.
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

const answerOf = (response: object) => ({ type: 'PAGE', payload: { response } });
const normalized = () => normalizeWithPeepMeta(page, Schemas.FEED_ITEMS, 'results');

/** A feed page becomes records among 20,000 people. */
export function mergePages() {
  const people = normalizeWithPeepMeta({ results: peoplePks.map(person) }, [Schemas.PEEP], 'results');
  const full = entities(undefined, answerOf(people));
  const changed = normalized();
  // The tagline now differs from the stored one for every person on the page. Without this step
  // the page repeats what the store holds, only in new objects.
  for (const pk in changed.entities.peeps) changed.entities.peeps[pk].tagline = 'Somewhere else tonight';
  // Neither result is kept, so each run merges into the same `full`. The first timing includes
  // normalizing the page, the second does not.
  return {
    'a page, ms': time(() => entities(full, answerOf(normalized()))),
    'a page that changes everybody on it, ms': time(() => entities(full, answerOf(changed))),
  };
}

const message = (pk: number, convo = 1): PrivateMessage => ({
  pk,
  convo,
  peep: pk % 2 ? OWN_PK : 6,
  active: true,
  created_on: new Date(START_MS + pk * 60_000).toISOString(),
  message: `Message ${pk}`,
  reaction_summary: [['❤️', 2]],
});
/**
 * `minute` sets the chat's age apart from its pk: chat 2 starts at minute 2, and its first new
 * message moves it past chat 500.
 */
const convo = (pk: number, messages: number[], minute = pk): Convo => ({
  pk,
  _model_type: pk % 2 ? 'Match' : 'Huddle',
  is_member: true,
  updated_on: new Date(START_MS + minute * 60_000).toISOString(),
  messages,
});
const byPk = <R extends { pk: number }>(records: R[]) =>
  Object.fromEntries(records.map(record => [record.pk, record]));
const sync = (convos: Convo[], messages: PrivateMessage[]) =>
  syncEntities({ response: { entities: { convos: byPk(convos), privateMessages: byPk(messages) } } });

/** A message arrives in a chat of 2,000, or in one of 500 chats. */
export function receiveMessages() {
  const pks = Array.from({ length: MESSAGES }, (_, index) => index + 1);
  const chats = Array.from({ length: CONVOS }, (_, index) => convo(index + 1, index === 0 ? pks : []));
  const messages = pks.map(pk => message(pk));
  let state: RootState = rootReducer(undefined, sync(chats, messages));
  state = rootReducer(state, showMoreMessages({ convoPk: 1, numShown: MESSAGES, total: MESSAGES }));

  // Both timings draw on this counter and on `state`, so no message pk is used twice.
  let latestPk = MESSAGES;
  const receive = (convoPk: number) => () => {
    latestPk++;
    state = rootReducer(state, sync([convo(convoPk, [latestPk], latestPk)], [message(latestPk, convoPk)]));
    return state;
  };
  const [selectMessages, selectConvoList] = [makeSelectMessages(), makeSelectConvoList()];
  return {
    'rows of the chat, ms': time(current => selectMessages(current, { convoPk: 1 }), receive(1)),
    'list of chats, ms': time(current => selectConvoList(current, {}), receive(2)),
  };
}
