// @vitest-environment jsdom
import { readdirSync, readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../test/fakeServer';
import { mountNavigator, OWN_PK } from '../../test/navigator';
import { identity } from '../platform/identity';
import { pushRoute } from '../state/navigationActions';
import type { Entities } from '../state/records';
import { links } from './links';
import { createRecognizer } from './recognize';

// Vitest lifts this call above the imports, so the routes module is already replaced when the
// navigator first loads it. The helper is imported inside the factory because the bindings of
// ordinary imports cannot be relied on that early. It receives importOriginal and can therefore
// start from the real module.
vi.mock('../shell/routes', async importOriginal =>
  (await import('../../test/screens')).withPlainScreens(importOriginal),
);

/**
 * Builds the shape in which the store keeps records, an object keyed by pk. Two records with the
 * same pk would leave just the later one, so the numbers within one table must differ.
 */
const table = <R extends { pk: number }>(...records: R[]) =>
  Object.fromEntries(records.map(record => [record.pk, record]));

// The user is 1: admin of community 3, member of 4, a stranger to 5.
const entities = {
  peeps: table(
    { pk: OWN_PK, first_name: 'Ada', photos: [], pulse: 61 },
    { pk: 5, first_name: 'Bo', photos: [] },
  ),
  pulses: table({ pk: 61, active: true, expiration: '2999-01-01T00:00:00.000Z' }),
  bubbles: table(
    { pk: 3, display_name: 'Jazz' },
    { pk: 4, display_name: 'Films' },
    { pk: 5, display_name: 'Chess' },
  ),
  peepBubbles: table(
    { pk: 31, peep: OWN_PK, bubble: 3, access_level: 'ADMIN' },
    { pk: 32, peep: OWN_PK, bubble: 4, access_level: 'STANDARD' },
  ),
  convos: table(
    { pk: 11, _model_type: 'Match', is_member: true },
    { pk: 12, _model_type: 'Huddle', is_member: true, plan_primary: 21 },
    { pk: 13, _model_type: 'Huddle', is_member: false },
    { pk: 14, _model_type: 'Gathering', is_member: false },
    { pk: 15, _model_type: 'Match', is_member: false },
  ),
  plans: table({ pk: 21, name: 'Picnic' }, { pk: 22, is_container: true }),
} as unknown as Partial<Entities>;

/**
 * The pattern is a key of `links`, and the path is what gets opened, written without scheme or
 * leading slash. Leaving out the fourth member means that the parameters are not compared, whereas
 * `{}` does compare them. The screen is optional because the rows built from the app's real state
 * share this type, and there may be no current route.
 */
type Row = [pattern: string, path: string, screen?: string, params?: object];

/**
 * A pattern has several rows where its outcome depends on the entities above or on the query.
 * Community 4 opens its forum because the user is a member, community 5 gets a modal, and
 * `bubbles/4?pk=5` shows that a pk in the query wins over the one in the path. Parameters that
 * come out undefined may be left out of a row, as toEqual ignores them: `/explore/events` says
 * nothing of dateStart. The values also pin the parsing, such as `no` becoming false, `1` becoming
 * true and `a%20b` becoming `a b`.
 */
const rows: Row[] = [
  ['/create', 'create', 'contentCreationSheet'],
  ['/potentials', 'potentials?local=1', 'globalPotentials', { local: true }],
  ['/potentials', 'potentials', 'globalPotentials', { local: false }],
  ['/feed', 'feed', 'homeFeed'],
  [
    '/zephora_local',
    'zephora_local?initialForumthreadId=8',
    'zephoraLocal',
    { marketplaceSelected: false, initialForumthreadId: 8 },
  ],
  ['/zephora_local/diruva', 'zephora_local/diruva', 'diruva', { bubbleId: null }],
  ['/superheys', 'superheys', 'superHeyList'],
  ['/own_content', 'own_content', 'ownContent'],
  ['/bubbles', 'bubbles?search_text=jazz', 'exploreAll'],
  ['/bubbles/:bubbleId', 'bubbles/4', 'bubbleForum'],
  ['/bubbles/:bubbleId', 'bubbles/5', 'bubbleModal', { bubbleId: 5 }],
  ['/bubbles/:bubbleId', 'bubbles/4?pk=5', 'bubbleModal', { bubbleId: 5 }],
  ['/bubbles/:bubbleId/albums', 'bubbles/3/albums', 'albumList', { bubbleId: 3 }],
  ['/bubbles/:bubbleId/plans', 'bubbles/3/plans', 'bubblePlanList', { bubbleId: 3 }],
  [
    '/bubbles/:bubbleId/potentials',
    'bubbles/3/potentials?initial_peep_id=9',
    'bubblePotentials',
    { bubbleId: 3, initialPeepId: 9 },
  ],
  ['/bubble_edit', 'bubble_edit', 'bubbleEdit', {}],
  ['/bubble_edit/:bubbleId', 'bubble_edit/3', 'bubbleEdit', { bubbleId: 3 }],
  ['/bubble_edit/:bubbleId', 'bubble_edit/4', 'homeFeed'],
  ['/bubble_suggestions', 'bubble_suggestions', 'bubbleSuggestionList'],
  ['/albums/:albumId', 'albums/7', 'albumDetail', { albumId: 7 }],
  ['/peep_bubbles/:peepBubblePk', 'peep_bubbles/31', 'peepBubbleDetail', { peepBubblePk: 31 }],
  ['/profile', 'profile', 'peepDetailTabAll'],
  ['/profile_edit', 'profile_edit', 'profileEdit'],
  ['/settings', 'settings', 'settingsHome'],
  ['/notifications', 'notifications', 'notifications'],
  ['/phone_verify', 'phone_verify', 'phoneVerifyModal'],
  ['/email_confirm', 'email_confirm', 'emailConfirmationModal'],
  ['/qr', 'qr', 'qrCodeViewer'],
  ['/instagram_auth/success', 'instagram_auth/success?instagram_username=ada', 'homeFeed'],
  ['/instagram_auth/failure', 'instagram_auth/failure', 'homeFeed'],
  ['/search', 'search', 'exploreAll'],
  ['/explore', 'explore', 'exploreAll'],
  [
    '/explore/events',
    'explore/events?bubble_id=3&date_preset=TODAY&ordered_chrono=no&nearby_selected=1',
    'exploreEvents',
    { bubbleId: 3, datePreset: 'TODAY', orderedChrono: false, nearbySelected: true },
  ],
  ['/explore/festivals', 'explore/festivals', 'exploreFestivals'],
  ['/explore/groups', 'explore/groups', 'exploreGroups'],
  ['/explore/peeps', 'explore/peeps', 'explorePeeps'],
  ['/events', 'events?tense=past&search_text=a%20b', 'eventList', { tense: 'past', searchText: 'a b' }],
  ['/convos', 'convos?filter_key=PEOPLE', 'convos', { filterKey: 'PEOPLE' }],
  ['/convos/:convoPk', 'convos/11', 'messaging', { convoPk: 11 }],
  ['/convos/:convoPk', 'convos/12', 'planMessaging'],
  ['/convos/:convoPk', 'convos/13', 'huddleModal', { convoPk: 13 }],
  ['/convos/:convoPk', 'convos/14', 'gatheringPreview', { gatheringPk: 14 }],
  ['/convos/:convoPk', 'convos/15', 'homeFeed'],
  ['/convos/:convoPk', 'convos/x', 'homeFeed'],
  [
    '/convos/:convoPk/applications',
    'convos/14/applications',
    'gatheringApplicationViewer',
    { gatheringPk: 14 },
  ],
  ['/huddles', 'huddles', 'eventList', { entityType: 'huddles' }],
  ['/huddles/create', 'huddles/create?bubblePk=3', 'huddleEdit', { convoPk: null, bubbleId: 3 }],
  ['/huddles/:huddlePk/edit', 'huddles/12/edit', 'huddleEdit', { convoPk: 12 }],
  ['/huddles/:huddleId/members', 'huddles/12/members', 'huddleMembers', { huddleId: 12 }],
  ['/gatherings', 'gatherings?bubblePk=3', 'gatheringList', { bubbleId: 3 }],
  ['/gatherings/create', 'gatherings/create?bubbleId=3', 'gatheringEdit', { bubbleId: 3 }],
  ['/gatherings/:gatheringPk/edit', 'gatherings/14/edit', 'gatheringEdit', { gatheringPk: 14 }],
  ['/crews', 'crews?bubblePk=3', 'crewList', { bubbleId: 3 }],
  ['/friends_feed', 'friends_feed', 'friendsFeed'],
  ['/friend_requests', 'friend_requests', 'friendRequests'],
  ['/friend_inviter', 'friend_inviter', 'friendInviter'],
  ['/friend_sharing', 'friend_sharing?toPeepId=5', 'friendSharing', { toPeepId: 5 }],
  ['/peeps/handle/:peepHandle', 'peeps/handle/bo.b', 'peepDetailTabAll'],
  ['/peeps/:peepId', 'peeps/5', 'peepDetailTabAll'],
  ['/peeps/:peepId/friends', 'peeps/5/friends', 'peepFriendsList', { peepId: 5 }],
  [
    '/peeps/:peepId/events',
    'peeps/5/events?date_preset=ALL',
    'peepEventList',
    { peepId: 5, datePreset: 'ALL' },
  ],
  ['/peeps/:peepId/events_tab', 'peeps/5/events_tab', 'peepDetailTabEvents'],
  ['/peeps/:peepId/posts', 'peeps/1/posts', 'peepDetailTabPosts'],
  ['/own_pulse', 'own_pulse', 'pulseViewer', { pulsePk: 61 }],
  ['/pulses/:pulsePk', 'pulses/61', 'pulseViewer', { pulsePk: 61 }],
  ['/pulses/:pulsePk', 'pulses/0', 'pulseInfo'],
  ['/spaces/:spacePk', 'spaces/51', 'space', { spaceId: 51, actionsVisible: true }],
  ['/spaces/:spacePk', 'spaces/mangled', 'space', { spaceId: 0 }],
  [
    '/forum_threads/create',
    'forum_threads/create?bubbleId=3&marketplaceSelected=1',
    'forumThreadCreate',
    { destination: { bubbleId: 3 } },
  ],
  ['/forum_threads/album_create', 'forum_threads/album_create?bubbleId=3', 'createAlbumFt', { bubbleId: 3 }],
  ['/forum_threads/:forumThreadPk', 'forum_threads/41', 'threadDetail', { forumThreadPk: 41 }],
  [
    '/forum_threads/:forumThreadPk/likes',
    'forum_threads/41/likes',
    'likes',
    { likableObjType: 'forumThreads', likableObjPk: 41 },
  ],
  [
    '/forum_comments/:forumCommentPk/likes',
    'forum_comments/42/likes',
    'likes',
    { likableObjType: 'forumComments', likableObjPk: 42 },
  ],
  ['/plans/:planId', 'plans/21', 'planMessaging', { planId: 21 }],
  ['/plans/:planId', 'plans/21?potentials=1', 'planPotentials', { planId: 21 }],
  ['/plans/:planId', 'plans/22', 'planStoryViewer', { planIds: [22] }],
  ['/plans/create', 'plans/create?bubble_id=3', 'planCreator', { bubbleId: 3 }],
  ['/plans/create_live', 'plans/create_live', 'livePlanCreator', {}],
  ['/plans/create_story', 'plans/create_story', 'planStoryCreatorInitial'],
  ['/plans/:planId/edit', 'plans/21/edit', 'planCreator', { existingPlanId: 21 }],
  ['/places/:placePk', 'places/71', 'placeDetail', { placeId: 71 }],
];

// The folders are read relative to the working directory, so this has to run from the directory
// that holds both `app` and `server`. Test files are left out, which lets them mention links that
// do not exist.
test('every link that the app or its server writes is known', () => {
  const recognize = createRecognizer(links);
  const isKnown = (text: string) => !!recognize(text.slice('zephora://'.length));
  const texts = ['app', 'server'].flatMap(folder =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(file => /\.tsx?$/.test(file) && !file.includes('.test.'))
      .map(file => readFileSync(`${folder}/${file}`, 'utf8').replaceAll(/\$\{[^}]*\}/g, '1'))
      .flatMap(source => source.match(/zephora:\/\/[a-z][\w/]*/g) ?? []),
  );
  // Proves that the scan found something. With an empty list the next expectation would pass
  // without having checked a single link.
  expect(texts).toContain('zephora://peeps/1');
  // Comparing the leftovers with an empty list makes a failure print the unknown links themselves.
  expect(texts.filter(text => !isKnown(text))).toEqual([]);
});

// Answers the token request at once with null. Setting it before each test also undoes the pending
// promise that the test of the slow handle puts in its place.
beforeEach(() => {
  vi.spyOn(identity, 'getIdToken').mockResolvedValue(null);
});

test('links open their screens', async () => {
  // None of the entities carries a handle, so the row `peeps/handle/bo.b` needs this answer to
  // find its person.
  fakeServer().answerWith({ pk: 5, _model_type: 'Peep', first_name: 'Bo', photos: [] });
  const app = await mountNavigator(entities);
  const opened: Row[] = [];
  // All rows run through one mounted app, so each link is followed from wherever the row before it
  // ended. This also tries links from many different places, but it makes the order of the rows
  // part of the test.
  for (const [pattern, path, screen, params] of rows) {
    // Some links open nothing, which shows only where they are followed from a known place.
    if (screen === 'homeFeed') await app.open('feed');
    await app.open(path);
    const route = app.current();
    // The parameters are added just where the row states them. A tuple with a fourth member would
    // otherwise never equal a row of three.
    opened.push(params ? [pattern, path, route?.name, route?.params] : [pattern, path, route?.name]);
  }
  // Comparing the whole list at the end shows every row that went wrong in one run, where an
  // expectation inside the loop would stop at the first.
  expect(opened).toEqual(rows);
});

// Huddle 12 has plan_primary 21, so both links lead to the same plan. The first leaves it on
// planPotentials, and the second has to switch to the chat although the plan's page is already
// open.
test('the chat of an event comes to the front of its open page', async () => {
  const app = await mountNavigator(entities);
  await app.open('plans/21?potentials=1');
  await app.open('convos/12');
  expect(app.current()?.name).toBe('planMessaging');
});

test('a handle that is looked up slowly leads nobody away from where they have gone meanwhile', async () => {
  fakeServer().answerWith({ pk: 5, _model_type: 'Peep', first_name: 'Bo', photos: [] });
  const app = await mountNavigator(entities);
  // The promise runs its callback immediately, so goOn is the real release by the time it is
  // called. The empty function merely gives the variable a value for the type checker.
  let goOn = () => {};
  const wait = new Promise<null>(resolve => {
    goOn = () => resolve(null);
  });
  // Holds the lookup at the point where it asks for the token, until goOn is called. The open
  // below has to return while the lookup is still pending, or the test would never get as far as
  // releasing it.
  vi.mocked(identity.getIdToken).mockReturnValue(wait);
  await app.open('peeps/handle/bo');
  await app.dispatch(pushRoute('notifications'));
  goOn();
  // The snack is the sign that the lookup has run to its end. Without waiting for it, the last
  // expectation would pass before the lookup had any chance to navigate.
  await vi.waitFor(() => expect(app.store.getState().globalSnacks.snacks).toHaveLength(1));
  expect(app.current()?.name).toBe('notifications');
});

test('a link without a row here opens the page of what it names', async () => {
  const known = new Set(rows.map(([pattern]) => pattern));
  // Catches a row whose pattern is misspelled or was dropped from `links`. Such a pattern would
  // otherwise go unnoticed here, since the loop walks the keys of `links`.
  expect(Object.keys(links)).toEqual(expect.arrayContaining([...known]));
  const app = await mountNavigator(entities);
  for (const pattern of Object.keys(links).filter(link => !known.has(link))) {
    await app.open('feed');
    // Turns a pattern into a link by dropping the leading slash and putting 7 for each parameter:
    // `/subbles/:subblePk` becomes `subbles/7`.
    await app.open(pattern.slice(1).replaceAll(/:\w+/g, '7'));
    const { name, params } = app.current() ?? {};
    // Every round starts from the feed, so still being on homeFeed means that the link opened
    // nothing. The second argument of expect names the pattern in the failure.
    expect(name, pattern).not.toBe('homeFeed');
    // Looks at the values alone, since the parameter's name differs from screen to screen. It must
    // be the number 7, as toContain does not accept the string.
    if (pattern.includes(':')) expect(Object.values(params ?? {}), pattern).toContain(7);
  }
});
