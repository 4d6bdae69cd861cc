// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import { setClock } from '../../foundation/clock';
import { syncEntities } from '../../state/entities';
import type { Convo, Entities, FeedItemKey, FeedSection, ForumThread, Plan } from '../../state/records';
import rootReducer, { type RootState } from '../../state/rootReducer';
import type { AnyAction } from '../../state/slice';
import { setIsContactsAuthorized } from '../../state/slices/user';
import { FeedCell } from './feedCells';
import { isPulledForMore } from './useRowPull.native';

// The cells import the location module somewhere below them; an empty object takes its place, so
// none of its real code runs here.
vi.mock('../../platform/location', () => ({ location: {} }));
/**
 * Vitest lifts vi.mock above the imports, so its factory can run before an ordinary const has a
 * value. The hoisted mock exists by then. The other navigation helpers stay real, since the
 * factory spreads the original module first.
 */
const navigate = vi.hoisted(() => vi.fn());
vi.mock('../../navigation/helpers', async importOriginal => ({
  ...(await importOriginal<object>()),
  navigate,
}));

/**
 * The rows below write this day as “Wed 5/1” or “May 1, 2030”, so a change here has to be made in
 * the expected texts, too.
 */
const soon = '2030-05-01T20:00:00.000Z';
const later = '2030-05-01T23:00:00.000Z';
/**
 * Stored in each test unless it passes peeps of its own, which replace the whole list. The first
 * is the user who is signed in, by OWN_PK; Theo, with pk 2, is the author that thread and the
 * creator that plan point to.
 */
const peeps = [
  { pk: OWN_PK, _model_type: 'Peep', first_name: 'Ada', photos: [] },
  { pk: 2, _model_type: 'Peep', first_name: 'Theo', photos: [], num_friends: 1, num_mutual_friends: 2 },
];

/**
 * Both are filled anew for each test: actions by the reducer in show, lines by the spy on
 * console.info.
 */
let actions: AnyAction[];
let lines: string[];
beforeEach(() => {
  actions = [];
  lines = [];
  vi.spyOn(console, 'info').mockImplementation((line: string) => void lines.push(line));
});

/**
 * Renders one FeedCell for each key, over a real root reducer that starts with the given records.
 * A test may call it more than once: the earlier tree stays mounted, but text reads just the
 * container of its own call.
 */
function show(records: Parameters<typeof stateWith>[0], ...keys: FeedItemKey[]) {
  const store = createStore(
    (state: RootState | undefined, action: AnyAction) => {
      if (!action.type.startsWith('@@')) actions.push(action);
      return rootReducer(state, action);
    },
    stateWith({ peeps, ...records }),
  );
  const { container } = render(
    <Provider store={store}>
      {keys.map(key => (
        <FeedCell key={key.schema + key.id} feedItemKey={key} />
      ))}
    </Provider>,
  );
  // text is a function because the content changes after a click or a dispatch; a string taken
  // here would be out of date.
  return { container, store, text: () => container.textContent };
}

/**
 * getByRole throws if no button or more than one has this name, so a press also proves that there
 * is exactly one. A string has to match the whole name, a pattern may match a part.
 */
const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * The addresses in the order in which they were opened. Other actions become empty arrays, which
 * flatMap drops.
 */
const opened = () =>
  actions.flatMap(({ type, payload }) => (type === 'OPEN_URL' ? (payload as { url: string }).url : []));

// Two different reasons for drawing nothing: peep 9 and peepSpace 1 are not stored, while reaction
// 5 is stored but has no entry in the table of cells. Each reason has its own log line.
test('what is not there yet draws nothing, and appears once it has arrived', () => {
  const { store, text } = show(
    { reactions: [{ pk: 5, _model_type: 'Reaction' }] },
    { schema: 'peeps', id: 9 },
    { schema: 'reactions', id: 5 },
    { schema: 'peepSpaces', id: 1 },
  );
  expect(text()).toBe('');
  expect(lines.join()).toContain('No item stored in entities with key');
  expect(lines.join()).toContain('Trying to render unsupported item: Reaction 5');

  const noor = { pk: 9, _model_type: 'Peep', first_name: 'Noor', photos: [] };
  const entities = { peeps: { 9: noor } } as Partial<Entities>;
  // The cell of peep 9 has returned null so far but still listens to the store, so the new record
  // makes it draw without a second render call.
  act(() => void store.dispatch(syncEntities({ response: { entities } })));
  expect(text()).toBe('Noor');
});

/**
 * Fields come last in the spread, so a case can override the author or the type as well as add to
 * them.
 */
const thread = (fields: Partial<ForumThread>) => ({ pk: 7, _model_type: 'ForumThread', peep: 2, ...fields });
const aboutThreads = {
  bubbles: [{ pk: 3, _model_type: 'Bubble', display_name: 'Lanternfall' }],
  plans: [{ pk: 4, _model_type: 'Plan', name: 'Night swim' }],
};

// The case with both a plan and a bubble settles which one is named: the plan wins, and the text
// is “in Night swim”, not “to Lanternfall”.
test.each<[string, Partial<ForumThread>, string]>([
  ['in a community', { bubble: 3 }, 'to Lanternfall'],
  ['in the neighbourhood', {}, 'to Zephora Local'],
  ['in an event', { plan: 4, bubble: 3 }, 'in Night swim'],
  ['with one upvote and comment', { total_likes: 1, total_comments: 1 }, '1 upvote 1 comment'],
  ['with vouches', { is_marketplace: true, total_likes: 2 }, '2 vouches'],
  ['that asks for an event', { bubble_suggestion: { name: 'Moonhouse' } }, 'Requested by Theo'],
])('a post %s', (_, fields, expected) => {
  const { text } = show(
    { ...aboutThreads, forumThreads: [thread(fields)] },
    { schema: 'forumThreads', id: 7 },
  );
  expect(text()).toContain(expected);
});

// The text is compared with nothing at all, so neither a placeholder nor a stray name may remain
// for a record marked _inactive.
test('a removed post and somebody who is gone leave nothing behind', () => {
  const forumThreads = [thread({ message: 'Hello', _inactive: true })];
  const gone = [{ pk: 9, _model_type: 'Peep', first_name: 'Noor', _inactive: true }];
  const keys = [{ schema: 'forumThreads', id: 7 } as const, { schema: 'peeps', id: 9 } as const];
  expect(show({ forumThreads, peeps: [...peeps, ...gone] }, ...keys).text()).toBe('');
});

test('an event or a community that somebody has left is none that they joined', () => {
  const record = (_model_type: string, fields: object) => [{ pk: 6, _model_type, peep: 2, ...fields }];
  // Shows both memberships in one go. A PeepPlan tells by active whether it still holds, a
  // PeepBubble by its access_level, so both are given although each record reads its own.
  const joined = (active: boolean, access_level: string) => {
    const peepPlans = record('PeepPlan', { plan: 4, active });
    const peepBubbles = record('PeepBubble', { bubble: 3, access_level });
    const keys = [{ schema: 'peepPlans', id: 6 } as const, { schema: 'peepBubbles', id: 6 } as const];
    return show({ ...aboutThreads, peeps, peepPlans, peepBubbles }, ...keys).text();
  };
  // [^] matches any character, line breaks included. The event has to come before the community,
  // in the order of the keys.
  expect(joined(true, 'STANDARD')).toMatch(/Night swim[^]*Lanternfall/);
  expect(joined(false, 'UNJOINED')).toBe('');
});

test('a Super Hey that was just returned leads to the chat, and that of somebody blocked is gone', async () => {
  const [ada, theo] = peeps;
  const noor = { pk: 9, _model_type: 'Peep', first_name: 'Noor', photos: [], _inactive: true };
  // A crush gets the pk of the person it comes from, so that the keys below can be written with
  // noor.pk and theo.pk.
  const crushes = [theo, noor].map(({ pk }) => ({
    pk,
    _model_type: 'Crush',
    peep_from: pk,
    peep_to: ada.pk,
  }));
  const { text } = show(
    { crushes, peeps: [ada, { ...theo, match_id: 8 }, noor] },
    { schema: 'crushes', id: noor.pk },
    { schema: 'crushes', id: theo.pk },
  );
  // The cell for a Crush is loaded on demand, so the button has to be awaited; the long timeout
  // allows for the import. Noor's row comes first among the keys, yet by the time Theo's button is
  // there her name must not be.
  fireEvent.click(await screen.findByRole('button', { name: 'Open Chat' }, { timeout: 10_000 }));
  expect(opened()).toEqual(['zephora://convos/8']);
  expect(text()).not.toContain('Noor');
});

test('a removed picture is no album’s cover any longer', () => {
  const albums = [{ pk: 3, _model_type: 'Album', peep: 2, items: [{ schema: 'forumThreads', id: 7 }] }];
  const picture = thread({ image_full_url: 'https://photos.test/7.jpg' });
  // Counts the img elements of one album. The album itself is the same in both calls; what differs
  // is the post that its single item points to.
  const images = (forumThreads: ReturnType<typeof thread>[]) =>
    show({ albums, forumThreads }, { schema: 'albums', id: 3 }).container.querySelectorAll('img').length;
  expect(images([picture])).toBe(1);
  expect(images([{ ...picture, _inactive: true }])).toBe(0);
});

// Three presses lead to two actions: the second follows the first too quickly to count, and the
// third counts because the clock has moved on by a second.
test('an upvote lights up at once, stays after a double tap and can be taken back', () => {
  show({ forumThreads: [thread({})] }, { schema: 'forumThreads', id: 7 });
  press('Upvote');
  press('Upvote');
  expect(screen.getByRole('button', { name: 'Upvote', pressed: true })).toBeTruthy();
  setClock(() => Date.now() + 1000);
  press('Upvote');
  setClock();
  // toMatchObject compares the length of an array, too, so a third action from the double tap
  // would fail here.
  expect(actions).toMatchObject([{ isPositive: true }, { isPositive: false }]);
  // The button sits inside a post that can be opened itself; pressing it must not open that post
  // as well.
  expect(opened()).toEqual([]);
});

test('nobody vouches for themselves; others are asked first', () => {
  const forumThreads = [
    thread({ is_marketplace: true }),
    { ...thread({ is_marketplace: true, peep: OWN_PK }), pk: 8 },
  ];
  show({ forumThreads }, { schema: 'forumThreads', id: 7 }, { schema: 'forumThreads', id: 8 });
  // The buttons come in document order, which is the order of the keys: post 7 is by Theo, post 8
  // by the user.
  const [others, own] = screen.getAllByRole('button', { name: 'Vouch' });
  fireEvent.click(others);
  expect(navigate).toHaveBeenLastCalledWith('vouchModal', { forumThreadPk: 7 });
  fireEvent.click(own);
  // The user's own post answers with a message instead of the modal, so the last action is looked
  // at rather than navigate.
  expect(actions.at(-1)).toMatchObject({ payload: { text: "You can't vouch for yourself" } });
});

// The first case is the photo that qualifies: by the user, in community 3, with an image and in no
// album. Each further case changes one of these fields and so shows that this one alone is enough
// to take the button away.
test.each<[string, Partial<ForumThread>, boolean]>([
  ['one’s own photo', {}, true],
  ['a photo that is in an album', { album: 1 }, false],
  ['a text', { image_url: null }, false],
  ['a photo from the neighbourhood', { bubble: null }, false],
  ['somebody else’s photo', { peep: 2 }, false],
])('%s can be added to the album: %o, %s', (_, fields, canAdd) => {
  const own = thread({ peep: OWN_PK, bubble: 3, image_url: 'http://zephora.test/a.jpg', ...fields });
  show({ ...aboutThreads, forumThreads: [own] }, { schema: 'forumThreads', id: 7 });
  // queryByRole gives null where getByRole would throw, which is what the cases without a button
  // need.
  expect(!!screen.queryByRole('button', { name: 'Add' })).toBe(canAdd);
});

/**
 * An event by Theo that the user has not joined. huddle_primary is 6, so a test that wants the
 * chat's head count stores a convo with that pk.
 */
const plan = (fields: Partial<Plan>) => ({
  pk: 4,
  _model_type: 'Plan',
  name: 'Night swim',
  location_name: 'Pelican Beach',
  times: { lower: soon, upper: later },
  date_only: false,
  creator: 2,
  huddle_primary: 6,
  is_member: false,
  ...fields,
});

// The label needs a checked event with few members: four still get “Recently Added”, five do not.
// The last column is the end of the row as one string, so “4Recently Addedjoin” is the count, the
// label and the button without spaces between them.
test.each<[string, Partial<Plan>, number, string]>([
  ['is new', { verified: true }, 4, '4Recently Addedjoin'],
  ['is new, but nobody has checked it', {}, 4, '4join'],
  ['has five members', { verified: true }, 5, '5join'],
  ['the user goes to', { is_member: true }, 5, '5Joined'],
])('an event that %s', (_, fields, num_peeps, bottom) => {
  const convos = [{ pk: 6, _model_type: 'Huddle', num_peeps }];
  const { text } = show({ plans: [plan(fields)], convos }, { schema: 'plans', id: 4 });
  expect(text()).toBe(`Night swimWed 5/1 at Pelican Beach${bottom}`);
});

// Chat 6 names plan 4 in plan_primary, chat 7 names none. The final comparison covers the whole
// container, so the second row must add no text.
test('somebody in an event’s chat leads to the event; in any other chat there is nothing to tell', async () => {
  const convos = [
    { pk: 6, _model_type: 'Huddle', num_peeps: 5, plan_primary: 4 },
    { pk: 7, _model_type: 'Huddle' },
  ];
  const peepConvos = [6, 7].map(convo => ({ pk: convo, _model_type: 'PeepConvo', peep: 2, convo }));
  const { text } = show(
    { plans: [plan({})], convos, peepConvos },
    { schema: 'peepConvos', id: 6 },
    { schema: 'peepConvos', id: 7 },
  );
  // This cell is loaded on demand, too. The limit of 15 seconds for the test leaves room for the
  // 10 seconds that this may wait.
  fireEvent.click(await screen.findByRole('article', { name: 'Theo, Night swim' }, { timeout: 10_000 }));
  expect(opened()).toEqual(['zephora://plans/4']);
  expect(text()).toBe('TheoNight swim5Wed 5/1');
}, 15_000);

// With huddle_primary set to null the same plan draws another row: its creator, the date and the
// place, without its name.
test('a plan without a chat is about who is where', () => {
  const { text } = show({ plans: [plan({ huddle_primary: null })] }, { schema: 'plans', id: 4 });
  expect(text()).toBe('Theo, May 1, 2030Pelican Beach');
  press(/Theo/);
  expect(opened()).toEqual(['zephora://plans/4']);
});

// A link that leads somewhere wins over the content. One with nothing behind the scheme, one that
// cannot be parsed and one that is null fall back to the content. For a person nothing follows, so
// the last action is still the one that marks the notification as seen. The id “7” is a string and
// has to arrive as the number 7.
test.each<[string | null, FeedItemKey | null, object]>([
  ['{"url":"zephora://plans/4"}', { schema: 'bubbles', id: 3 }, { payload: { url: 'zephora://plans/4' } }],
  ['{"url":"zephora://"}', { schema: 'forumThreads', id: '7' }, { route: { params: { forumThreadPk: 7 } } }],
  ['not JSON', { schema: 'bubbles', id: 3 }, { route: { params: { bubbleId: 3 } } }],
  ['null', { schema: 'peeps', id: 2 }, { type: 'MARK_NOTE_SEEN_REQUEST' }],
])('a notification with the link %s and the content %j', (custom, content_link_object, last) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const notifications = [
    { pk: 1, _model_type: 'Notification', text_md: '**Theo** says hi', custom, content_link_object },
  ];
  show({ notifications }, { schema: 'notifications', id: 1 });
  // The text is stored with Markdown asterisks, and the button is found by its name without them.
  press(/Theo says hi/);
  // Marking as seen comes before the link is opened, whatever that link is.
  expect(actions[0]).toMatchObject({ type: 'MARK_NOTE_SEEN_REQUEST', payload: { pk: 1 } });
  expect(actions.at(-1)).toMatchObject(last);
});

const section = (fields: Partial<FeedSection>) => ({
  pk: 'soon',
  key: 'soon',
  _model_type: 'FeedSection',
  title: 'Happening soon',
  more_text: 'More',
  more_url: 'zephora://explore/events',
  items: [{ schema: 'plans', id: 4 }],
  ...fields,
});

test('a section leads to its full list, unless it has none', () => {
  // The second section gets a pk of its own, because records are looked up by it; its key stays
  // “soon”. Both hold the same plan, hence two cards but one “More”.
  const feedSections = [section({}), { ...section({ more_url: '' }), pk: 'now' }];
  show(
    { plans: [plan({})], feedSections },
    { schema: 'feedSections', id: 'soon' },
    { schema: 'feedSections', id: 'now' },
  );
  expect(screen.getAllByText('Night swim')).toHaveLength(2);
  expect(screen.getAllByText('More')).toHaveLength(1);
  fireEvent.click(screen.getByText('More'));
  expect(opened()).toEqual(['zephora://explore/events']);
});

test('a section of things that have no card shows no title either', () => {
  // A Reaction is stored, so the item is not missing; it just has no entry among the section
  // cards.
  const feedSections = [section({ items: [{ schema: 'reactions', id: 1 }] })];
  const reactions = [{ pk: 1, _model_type: 'Reaction' }];
  expect(show({ reactions, feedSections }, { schema: 'feedSections', id: 'soon' }).text()).toBe('');
});

test('a section asks for the contacts until it may read them', async () => {
  const feedSections = [section({ items: [], widget: { type: 'CONTACT_SYNC_PROMPT' } })];
  const { store, text } = show({ feedSections }, { schema: 'feedSections', id: 'soon' });
  // Its code comes with the first such section.
  fireEvent.click(await screen.findByRole('button', { name: 'Sync Contacts' }, { timeout: 10_000 }));
  expect(actions.at(-1)).toMatchObject({ type: 'REQUEST_CONTACT_PERMISSIONS' });
  // The prompt was all that this section had, as its items are empty. Once the contacts may be
  // read, the title has to go with it.
  act(() => void store.dispatch(setIsContactsAuthorized({ isContactsAuthorized: true })));
  expect(text()).toBe('');
}, 15_000);

test.each<[string, number, number, boolean, number?]>([
  ['lets go short of it', 5, 0, false],
  ['pulls far enough', 11, 0, true],
  ['flicks towards the end', 0, 0.1, true],
  ['flicks back', 11, -0.1, false],
  ['touches a row with room beside it', 0, 0, false, 200],
])('who %s', (_, pastEnd, velocity, opensMore, width = 1000) => {
  // For content of 200 the offset stays 0 instead of 200 - 390 = -190, as such a row cannot
  // scroll. Its distance past the end is then 0 + 390 - 390 = 0.
  const end = {
    contentOffset: { x: Math.max(0, width - 390) + pastEnd, y: 0 },
    contentSize: { width, height: 140 },
    layoutMeasurement: { width: 390, height: 140 },
    velocity: { x: velocity, y: 0 },
  };
  expect(isPulledForMore(end)).toBe(opensMore);
});

test('a person’s row counts friends, and leads friends to their chat', () => {
  // A copy of Theo under another pk, so both rows read the same and the expected text is simply
  // repeated. The friendship is the one difference, and it alone brings the “message” button: two
  // of them would make press throw.
  const friend = { ...peeps[1], pk: 3, friendship_status: { is_friend: true, match_id: 12 } };
  const { text } = show(
    { peeps: [...peeps, friend] },
    { schema: 'peeps', id: 2 },
    { schema: 'peeps', id: 3 },
  );
  expect(text()).toBe('Theo2 mutuals  1 friend'.repeat(2));
  press('message');
  expect(opened()).toEqual(['zephora://convos/12']);
});

/**
 * The index serves as the pk, so the first tag has pk 0.
 */
const tags = (...names: string[]) =>
  names.map((display_name, pk) => ({ pk, bubble: { pk, display_name, icon_url: null } }));

test.each<[string, Partial<Convo>, string]>([
  ['group chat', { _model_type: 'Huddle', num_peeps: 3 }, 'Soup3'],
  ['group chat of an event', { _model_type: 'Huddle', huddle_bubbles: tags('Moonhouse') }, 'Soup @Moonhouse'],
  ['group chat of many', { _model_type: 'Huddle', huddle_bubbles: tags('A', 'B', 'C') }, 'Soup @A +2'],
  [
    'gathering',
    { _model_type: 'Gathering', datetime_start: soon, location_name: 'Pier', is_member: true },
    'SoupWed 5/1PierJoined',
  ],
  ['crew', { _model_type: 'Gathering', is_crew: true }, ''],
])('a %s as a row', (_, fields, expected) => {
  const convos = [{ pk: 6, name: 'Soup', ...fields }];
  expect(show({ convos }, { schema: 'convos', id: 6 }).text()).toBe(expected);
});
