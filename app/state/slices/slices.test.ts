/*
 * Runs sequences of actions through the real root reducer and checks the state that comes out, so
 * the slices are tested together with the entities they share. Each sequence starts from the same
 * initial state, and nothing is dispatched to a store or sent to a server. Answers are built by
 * hand in the normalized shape of entities and result. Dates are fixed strings where their order
 * matters, and a check on a repeated or late action shows what must not change.
 */
import { expect, test } from 'vitest';

import { HttpError } from '../../foundation/errors';
import { syncEntities } from '../entities';
import type { Entities, Peep } from '../records';
import {
  blockPeepConf,
  crushPeepConf,
  deleteForumThreadConf,
  fetchConvosConf,
  fetchNotificationsConf,
  fetchPcrushesConf,
  fetchPotentialsConf,
  fetchRecommendedHuddlesConf,
  fetchScheduleConf,
  fetchSingleConvoConf,
  fetchSingleThreadConf,
  getAndUploadSystemContactsConf,
  joinPlanConf,
  patchForumThreadConf,
  postProfileEditConf,
  requestFriendConf,
} from '../requestConfs';
import rootReducer, { type RootState } from '../rootReducer';
import { systemContactsRetrieved } from './contacts';
import { hideChat, resetConvoBadgeCount, showChat } from './convos';
import { recordLook, syncLooksSuccess, type LookRecord } from './looks';
import { getFsqRecommended, setFsqRecommended, setRecommendedCities } from './place';
import {
  clearStagedMedia,
  postThreadFailure,
  postThreadRequest,
  postThreadSuccess,
  setLastThreadRoutePush,
  updateStagedData,
} from './postThread';
import { renewPotentialsSuccess, rewindPotential, toStackId } from './potentials';
import { showMoreMessages } from './privateMessages';
import {
  addFbPhoto,
  changedFacts,
  changeGender,
  deletePhoto,
  followProfile,
  photoFailuresSeen,
  postPhotoFailure,
  postPhotoRequest,
  postPhotoSuccess,
  startProfileEdit,
} from './profileEditing';
import { rateAccept, rateDeny, recordBubbleView } from './prompts';
import { likeObjRequest, likeObjSuccess } from './requestStatus';
import { rehydrationComplete, resetAll } from './statePersistence';
import { completeTutorial, resetTutorial, type TutorialKey } from './tutorial';

/**
 * An undefined state makes the slices fall back to their initial values. Tests compare with this
 * object instead of spelling the defaults out.
 */
const start = rootReducer(undefined, { type: '' });
/**
 * Folds the actions from the initial state in the order given. Each call begins anew, so two calls
 * in one test share nothing.
 */
const after = (...actions: { type: string }[]) => actions.reduce<RootState>(rootReducer, start);

/**
 * The cast lets a test give only the fields it needs, so the compiler does not check these records
 * for completeness.
 */
const answer = <R>(result: R, entities: object = {}) => ({
  response: { entities: entities as Partial<Entities>, result },
});

test('a chat counts once for each new activity', () => {
  const convos = {
    1: { pk: 1, is_member: true, updated_on: '2026-07-01' },
    2: { pk: 2, is_member: true, updated_on: '2026-07-03' },
    3: { pk: 3, is_member: false, updated_on: '2026-07-04' },
  };
  const first = fetchConvosConf.successAction(answer([1, 2, 3], { convos }));
  // Chats 1 and 2 count. Chat 3 has the latest date, but the user is no member, so it neither
  // counts nor moves the watermark to 2026-07-04.
  const seen = { badgeCount: 2, badgeUpdateHighWatermark: '2026-07-03', isFetching: false };
  expect(after(first).convos).toMatchObject(seen);
  // The same answer twice adds nothing, as no date in it lies beyond the watermark.
  expect(after(first, first).convos).toMatchObject(seen);
  // A reset clears the count but not the memory of what was counted; otherwise the repeated answer
  // would bring the badge back to 2.
  expect(after(first, resetConvoBadgeCount(), first).convos.badgeCount).toBe(0);

  // Chat 1 has been counted before, but 2026-07-05 is later than the watermark of 2026-07-03, so
  // it counts again: 2 + 1 = 3.
  const news = { 1: { pk: 1, is_member: true, updated_on: '2026-07-05' } };
  expect(after(first, syncEntities(answer(null, { convos: news }))).convos.badgeCount).toBe(3);
});

test('a chat that was read does not count, nor does the one on screen', () => {
  const convos = {
    1: { pk: 1, is_member: true, has_seen: true, updated_on: '2026-07-01' },
    2: { pk: 2, is_member: true, has_seen: false, updated_on: '2026-07-03' },
  };
  const news = syncEntities(answer(null, { convos }));
  // Only chat 2 counts, since chat 1 has already been seen.
  expect(after(news).convos.badgeCount).toBe(1);
  expect(after(showChat({ convoPk: 2 }), news).convos.badgeCount).toBe(0);
  // Hiding the chat ends the exemption, so the same news counts again.
  expect(after(showChat({ convoPk: 2 }), hideChat({ convoPk: 2 }), news).convos.badgeCount).toBe(1);
});

test('a chat that is read from a banner or on another device counts no more', () => {
  // Sends only the given fields of chat 2, as a partial update would; the rest has to come from
  // the record already held.
  const tell = (convo: object) => syncEntities(answer(null, { convos: { 2: { pk: 2, ...convo } } }));
  const wrote = (updated_on: string) => tell({ is_member: true, has_seen: false, updated_on });
  const first = fetchConvosConf.successAction(
    answer([1], { convos: { 1: { pk: 1, is_member: true, updated_on: '2026-07-01' } } }),
  );
  // Chat 1 brings the badge to 1, and the two messages in chat 2 bring it to 3. The cases below
  // differ in how many of these remain.
  const talk = [first, wrote('2026-07-02'), wrote('2026-07-03')];
  const badgeAfter = (...more: Parameters<typeof after>) => after(...talk, ...more).convos.badgeCount;
  // An update that says nothing about reading or activity leaves the count alone.
  expect(badgeAfter(tell({ notifications_enabled: false }))).toBe(3);
  // Reading chat 2 takes away both of its counts, 3 - 2 = 1, and leaves that of chat 1. The date
  // is unchanged, so the drop comes from `has_seen`.
  expect(badgeAfter(tell({ is_member: true, has_seen: true, updated_on: '2026-07-03' }))).toBe(1);
  // A chat that is no longer active gives up its counts in the same way.
  expect(badgeAfter(tell({ active: false }))).toBe(1);
});

test('only active notifications that nobody has read count', () => {
  const notifications = {
    1: { pk: 1, active: true, updated_on: '2026-07-01' },
    2: { pk: 2, active: false, updated_on: '2026-07-02' },
    3: { pk: 3, active: true, updated_on: '2026-07-03', seen_on: '2026-07-03' },
  };
  const state = after(fetchNotificationsConf.successAction(answer([1, 2, 3], { notifications })));
  // The watermark stays at the one notification that counts, although the inactive and the seen
  // one are both later.
  expect(state.notifications).toMatchObject({ badgeCount: 1, badgeUpdateHighWatermark: '2026-07-01' });
});

test('a restart ends what was under way when the app was closed', () => {
  // Each action starts something that only a later action would end; none of those later actions
  // follows.
  const busy = after(
    fetchConvosConf.requestAction(),
    fetchSingleConvoConf.requestAction({ convoPk: 1 }),
    fetchNotificationsConf.requestAction({ limit: 3 }),
    getAndUploadSystemContactsConf.requestAction({}),
    joinPlanConf.requestAction({ planId: 7, active: true }),
    { type: 'PATCH_PROFILE_REQUEST' },
    postThreadRequest({}),
    showMoreMessages({ convoPk: 1, numShown: 20, total: 25 }),
  );
  // Narrows the comparison to the slices in question, so that a change elsewhere in the state
  // cannot decide the test.
  const busySlices = ({
    convos,
    notifications,
    contacts,
    plans,
    user,
    postThread,
    privateMessages,
  }: RootState) => ({
    postThread,
    privateMessages,
    convos,
    notifications,
    contacts,
    plans,
    user,
  });
  // Guards the next check: if the actions had changed nothing, equality with the start would prove
  // nothing. It holds as soon as one of the slices differs.
  expect(busySlices(busy)).not.toEqual(busySlices(start));
  expect(busySlices(rootReducer(busy, rehydrationComplete(true)))).toEqual(busySlices(start));
});

test('contacts that were read are uploaded only when they have arrived', () => {
  const read = systemContactsRetrieved({ contacts: [], nowDateISO: '2026-07-01T12:00:00.000Z' });
  const failed = after(read, getAndUploadSystemContactsConf.failureAction(new Error()));
  // A failed upload keeps the time of reading but records no time of upload.
  expect(failed.contacts).toMatchObject({
    lastReadDateISO: '2026-07-01T12:00:00.000Z',
    lastUploadDateISO: '',
  });
  // The success carries no date, so the upload takes the time at which the contacts were read.
  // Contacts added during the upload are then not mistaken for uploaded ones.
  const arrived = after(read, getAndUploadSystemContactsConf.successAction({ response: null }));
  expect(arrived.contacts.lastUploadDateISO).toBe('2026-07-01T12:00:00.000Z');
});

test('an upload takes away the looks that it carried', () => {
  const look = (object_id: number): LookRecord => ({
    content_type: 'Plan',
    object_id,
    look_start: '',
    look_end: '',
  });
  // The second look is recorded before the answer arrives but is not part of it, so it has to stay
  // for the next upload.
  const [sent, later] = [look(1), look(2)];
  const state = after(
    recordLook({ look: sent }),
    recordLook({ look: later }),
    syncLooksSuccess({ lastSyncOn: '2026-07-01', looks: [sent] }),
  );
  expect(state.looks).toEqual({ cachedLooks: [later], lastSyncOn: '2026-07-01' });
  // The looks also reach the shared entities: plan 1 has a `seen_on` although no answer brought a
  // record of it.
  expect(state.entities.plans.get(1)?.seen_on).toBeTruthy();
});

test('a draft ends when it is posted, and outlives a suggestion', () => {
  // The third update must leave the thumbnail of the second in place, as `staged` below expects.
  // The request comes last, so every case starts with a post under way.
  const draft = [
    updateStagedData({ text: 'Two tickets', isMarketplace: true, showOnTimeline: false }),
    updateStagedData({
      imageUrl: 'file:thumb.jpg',
      movieUrl: 'file:video.mov',
      movieType: 'video/quicktime',
    }),
    updateStagedData({ imageUrl: '', width: 0 }),
    setLastThreadRoutePush(5),
    postThreadRequest({ bubbleId: 3 }),
  ];
  const staged = { stagedText: 'Two tickets', stagedImageUrl: 'file:thumb.jpg', isMarketplace: true };
  expect(after(...draft).postThread).toMatchObject({ ...staged, isPosting: true });
  // A failure ends the posting and keeps the draft, so the user can try again.
  expect(after(...draft, postThreadFailure(new Error())).postThread).toMatchObject({
    ...staged,
    isPosting: false,
  });

  // A change to an existing post has a flag of its own and does not look like a new post being
  // sent.
  const patched = after(patchForumThreadConf.requestAction({ forumThreadPk: 1 })).postThread;
  expect(patched).toMatchObject({ isPosting: false, isPatching: true });

  // Success returns the draft to its starting values, while the route push and the facts about the
  // new post remain. The local thumbnail is filed under the new key, 42.
  const posted = after(...draft, postThreadSuccess(answer(42))).postThread;
  expect(posted).toMatchObject({
    ...start.postThread,
    lastRoutePushOn: 5,
    lastPostPks: [42],
    // The post shows it until the server's own has arrived.
    ownPhotos: { 42: 'file:thumb.jpg' },
    lastPostOnMs: expect.any(Number),
  });

  // These options are set after the request, so they belong to the next draft: the answer clears
  // the old text but must not undo them.
  const openNext = updateStagedData({ isMarketplace: true, showOnTimeline: true, notifyOnCreate: true });
  const next = after(...draft, openNext, postThreadSuccess(answer(42))).postThread;
  expect(next).toMatchObject({ stagedText: '', isMarketplace: true, notifyOnCreate: true });

  // With `keepDraft` the new key is noted and the posting ends, but the staged text and picture
  // survive.
  const suggested = after(...draft, postThreadSuccess({ ...answer(43), keepDraft: true })).postThread;
  expect(suggested).toMatchObject({ ...staged, isPosting: false, lastPostPks: [43] });
  // Clearing the media takes both picture and film and leaves the text.
  expect(after(...draft, clearStagedMedia()).postThread).toMatchObject({
    stagedText: 'Two tickets',
    stagedImageUrl: null,
    stagedMovieUrl: null,
  });
});

test('a card stack fills, loses whom the user decided on, and goes back one step', () => {
  // A bubble goes before a huddle, 0 counts as no bubble, and without either the stack is the
  // global one.
  expect([toStackId(5, 9), toStackId(0, 9), toStackId()]).toEqual(['Bubble|5', 'Huddle|9', 'Global']);
  const peeps = { 2: { crew_photo_urls: ['a'], num_crew_members: 1 } };
  // The requested first person is on the stack before the answer comes. The answer then adds 1 and
  // 2, skips 3, which is there already, and skips the second 2, giving [3, 1, 2].
  const filled = [
    fetchPotentialsConf.requestAction({ bubbleId: 5, initialPeepId: 3 }),
    fetchPotentialsConf.successAction({ ...answer([1, 2, 3, 2], { peeps }), bubbleId: 5 }),
  ];
  const cards = (...actions: { type: string }[]) =>
    after(...filled, ...actions).potentials.idsByStack['Bubble|5'];
  expect(cards()).toEqual([3, 1, 2]);
  // What the answer says of a person within this stack is kept beside the order of the cards.
  expect(after(...filled).potentials.extraDataByStackByPeep['Bubble|5'][2]).toEqual(peeps[2]);

  const decide = crushPeepConf.requestAction({ peepId: 1, isPositive: true, bubbleId: 5 });
  const rewind = rewindPotential({ bubbleId: 5 });
  expect(cards(decide)).toEqual([3, 2]);
  // Person 1 returns to the front, not to the old place in the middle. The second rewind finds
  // nothing more to bring back.
  expect(cards(decide, rewind, rewind)).toEqual([1, 3, 2]);
  // A decision that names no bubble still takes the person out of the bubble's stack.
  expect(cards(crushPeepConf.requestAction({ peepId: 1, isPositive: true }))).toEqual([3, 2]);
  const block = blockPeepConf.requestAction({ peepId: 1 });
  expect(cards(block)).toEqual([3, 2]);
  // Blocking also removes the person from what a rewind could restore, so 1 does not come back.
  expect(cards(decide, block, rewind)).toEqual([3, 2]);

  // After an absence: who was decided on elsewhere has gone, and who is in sight stays there.
  const renew = (inSight: number, ...proposed: number[]) =>
    renewPotentialsSuccess({ ...answer(proposed), bubbleId: 5, inSight });
  // Person 3 is in sight and still proposed, so the card stays in front; 4 joins, and 1 has gone
  // because the server no longer proposes it.
  expect(cards(renew(3, 4, 3, 2))).toEqual([3, 4, 2]);
  // Being in sight does not save a card that is no longer proposed, so 3 goes.
  expect(cards(renew(3, 4, 2))).toEqual([4, 2]);
  // The user decides on 3 while the renewal is on its way. The answer was meant for a stack with 3
  // in front, so it is passed over and [1, 2] stays.
  const goOn = crushPeepConf.requestAction({ peepId: 3, isPositive: true, bubbleId: 5 });
  expect(cards(goOn, renew(3, 4, 3, 2))).toEqual([1, 2]);
});

test('a friend request and a joined plan are followed one by one', () => {
  const state = after(
    requestFriendConf.requestAction({ peepId: 1 }),
    requestFriendConf.requestAction({ peepId: 2 }),
    requestFriendConf.failureAction({ peepId: 2, error: new Error() }),
    joinPlanConf.requestAction({ planId: 7, active: true }),
    joinPlanConf.successAction({ ...answer(7), planId: 7 }),
  );
  // The failure names its person, so request 1 stays open while request 2 is marked as failed.
  expect(state.peeps.requestingFriendPeepIds).toEqual({ 1: 'REQUESTING', 2: 'FAILED' });
  expect(state.plans.requestingJoinPlanIds).toEqual({ 7: 'SUCCESS' });
});

test('recommended group chats grow without repeats, received Heys page by page', () => {
  // `reset` tells whether the answer replaces the list or extends it; `onlyFeatured` also directs
  // it to the safe list.
  const huddles = (result: number[], reset: boolean, onlyFeatured = false) =>
    fetchRecommendedHuddlesConf.successAction({ ...answer(result), reset, onlyFeatured });
  // The second page repeats 7, which is added once: [4, 7] and [7, 9] give [4, 7, 9].
  const grown = after(huddles([4, 7], true), huddles([7, 9], false)).huddles;
  expect(grown).toMatchObject({ recommendedHuddles: [4, 7, 9], recommendedSafeHuddles: [] });
  expect(after(huddles([4], true), huddles([7, 9], true, true)).huddles).toMatchObject({
    recommendedHuddles: [7, 9],
    recommendedSafeHuddles: [7, 9],
  });

  const page = { limit: 2, offset: 0, reset: false, clearOnRequest: true };
  const heys = fetchPcrushesConf.successAction({
    response: { ...answer([1, 2]).response, count: 4 },
    ...page,
  });
  // Unlike the group chats, these pages are appended as they come, repeats included.
  expect(after(heys, heys).diruva).toMatchObject({ pcrushes: [1, 2, 1, 2], totalCount: 4 });
  // With `clearOnRequest` the list is emptied when the request starts, before any answer.
  expect(after(heys, fetchPcrushesConf.requestAction(page)).diruva.pcrushes).toEqual([]);
});

test('flags follow their own request', () => {
  // The thread fetch is never answered, so its flag must outlast the failed deletion. The upvotes
  // share the key 1 but differ in type, so the answer for the post must not end the one for the
  // comment.
  const state = after(
    fetchSingleThreadConf.requestAction({ forumThreadPk: 1 }),
    deleteForumThreadConf.requestAction({ forumThreadPk: 1 }),
    deleteForumThreadConf.failureAction(new Error()),
    likeObjRequest(1, 'forumComments', true),
    likeObjSuccess(answer(1).response, 'forumThreads'),
  );
  expect(state.forumThreads).toEqual({ requestedSingle: true, requestedDelete: false });
  expect(state.likeForumObj).toMatchObject({ requestedLikeThread: false, requestedLikeComment: true });
  // Built by hand because the action lacks `bubbleId`, which a success of this request has to
  // carry; the reducer throws instead of storing half an answer.
  const incomplete = { type: fetchScheduleConf.successActionType, payload: answer(1) };
  expect(() => after(incomplete)).toThrow('Action requires props: response,bubbleId');
  expect(rootReducer(state, resetAll()).forumThreads).toEqual(start.forumThreads);
});

test('photos go up side by side; one that fails is remembered until it is seen', () => {
  const [first, second] = ['file:a.jpg', 'file:b.jpg'].map(imageUrl => postPhotoRequest({ imageUrl }));
  const arrived = postPhotoSuccess({ responseData: { pk: 1, image_url: 'a.jpg' } });
  const failed = postPhotoFailure({ error: new Error(), imageUrl: 'file:b.jpg' });
  const editing = (...actions: { type: string }[]) => after(...actions).profileEditing;
  // One of two uploads has arrived, so posting goes on until the other has ended as well.
  expect(editing(first, second, arrived)).toMatchObject({ isPostingPhoto: true, failedPhotoUrls: [] });
  // Opening the editor again does not count as having seen the failure, so the address stays in
  // the list.
  const seen = editing(first, second, arrived, failed, startProfileEdit({}));
  expect(seen).toMatchObject({ isPostingPhoto: false, failedPhotoUrls: ['file:b.jpg'] });
  // A new attempt with the same picture takes back its earlier failure.
  expect(editing(second, failed, second).failedPhotoUrls).toEqual([]);
  expect(editing(second, failed, photoFailuresSeen()).failedPhotoUrls).toEqual([]);
});

test('the profile is edited in a copy', () => {
  const photo = (pk: number) => ({ pk, image_url: `${pk}.jpg` });
  const peep = {
    pk: 5,
    first_name: 'Ida',
    photos: [photo(1), photo(2)],
    shows_age: true,
    birthday: '1999-12-31',
  };
  const state = after(
    startProfileEdit({ peep }),
    deletePhoto({ index: 0 }),
    postPhotoSuccess({ responseData: photo(3) }),
    addFbPhoto({ url: 'wide.jpg', width: 1200, height: 800 }),
  ).profileEditing;
  // Facts that the profile lacks get a definite value: null for the gender, false for the
  // location. The birthday is midnight UTC, and month 11 is December because `Date.UTC` counts
  // months from 0.
  expect(state).toMatchObject({
    gender: null,
    showsAge: true,
    showsLocation: false,
    birthdayMs: Date.UTC(1999, 11, 31),
  });
  // Photo 1 was deleted and photo 3 added at the end. The wide picture is cropped to a centred
  // square of 800: the horizontal scale is 800 / 1200 = 2/3, and (1200 - 800) / 2 = 200 is cut off
  // on the left.
  expect(state.photos).toEqual([
    photo(2),
    photo(3),
    { url: 'wide.jpg', scale_x: 2 / 3, scale_y: 1, origin_x: 200, origin_y: 0 },
  ]);
  // Without a profile the editor opens with empty values instead of failing.
  expect(after(startProfileEdit({})).profileEditing).toMatchObject({ birthdayMs: null, photos: [] });
});

test('an untouched part of the profile follows a change elsewhere; what was sent stays until it is saved', () => {
  const peep: Peep = { pk: 5, gender: 'f', photos: [{ pk: 1, image_url: '1.jpg' }] };
  // Only the gender is touched by the user. The profile then changes elsewhere and loses its
  // photo, while its gender is still `f`.
  const edited = [
    startProfileEdit({ peep }),
    changeGender('o'),
    followProfile({ peep: { ...peep, photos: [] } }),
  ];
  const { profileEditing } = after(...edited);
  expect(profileEditing).toMatchObject({ gender: 'o', photos: [] });
  // The photos follow the profile, so they are no change to send; the gender differs from it and
  // is.
  expect(changedFacts(profileEditing)).toEqual({ gender: 'o' });

  // Opens the editor again with the old profile, so the result shows whether the edit was kept or
  // dropped.
  const reopened = (...answers: { type: string }[]) =>
    after(...edited, ...answers, startProfileEdit({ peep })).profileEditing.gender;
  const sent = postProfileEditConf.requestAction({ gender: 'o' });
  // An edit that was never sent is dropped when the editor opens again.
  expect(reopened()).toBe('f');
  // A plain error does not settle whether the change was saved, so the edit is kept. The 403 in
  // the next case is the server's refusal, and the edit is dropped.
  expect(reopened(sent, postProfileEditConf.failureAction(new Error()))).toBe('o');
  expect(reopened(sent, postProfileEditConf.failureAction(new HttpError('No.', 403)))).toBe('f');
  expect(reopened(sent, postProfileEditConf.successAction(answer(5)))).toBe('f');
});

test('nearby places go at once, the city stays', () => {
  // Asking for places again empties the old list at once, before new ones are set.
  const state = after(
    setFsqRecommended({ fsqPlaces: [{ name: 'Café', categories: [] }] }),
    setRecommendedCities({ recommendedCities: [] }),
    getFsqRecommended(),
  );
  expect(state.place.recommendedFsqPlaces).toEqual([]);
});

test('prompts remember what the user did', () => {
  // The later answer wins: denying after accepting sets `hasRated` back to false and moves the
  // time to 2.
  expect(after(rateAccept({ timeMs: 1 }), rateDeny({ timeMs: 2 })).ratingPrompt).toMatchObject({
    hasRated: false,
    lastPromptedMs: 2,
  });
  expect(after(recordBubbleView({ bubbleId: 3 }), recordBubbleView({ bubbleId: 3 })).viewCounts).toEqual({
    bubbleViewCount: { 3: 2 },
  });
  // The upvote gives 1 point and the new thread 3.
  expect(
    after(likeObjSuccess(answer(1).response, 'forumThreads'), postThreadSuccess(answer(1))).ratingPrompt
      .actionScore,
  ).toBe(4);

  const learned = after(completeTutorial({ key: 'HomeFeed' }));
  expect(learned.tutorial.HomeFeed).toBe(true);
  expect(rootReducer(learned, resetTutorial()).tutorial).toEqual(start.tutorial);
  // The cast gets past the compiler to reach the check at run time. `toThrow` with a string looks
  // for a part of the message, so the list of names may go on after the comma.
  expect(() => after(completeTutorial({ key: 'Unknown' as TutorialKey }))).toThrow(
    'Type for tutorial must be one of: FirstEncounter,ExploreFeed,',
  );
});

// Each row holds the words for the title, the texts typed after the failure, and the form key
// expected at the end. In the first row each text keeps a piece of the one before, so the post is
// still the same one even at `Iced tea`. In the last row, typing again after emptying does not
// bring the link back.
test.each([
  [
    'changed bit by bit, until nothing of it is left',
    ['Soup tonight', 'Soup to', 'Soup tea', 'S tea', ' tea', 'Iced tea'],
    'first',
  ],
  ['replaced by another one', ['Who has a spare ticket?'], undefined],
  ['emptied', ['', 'Soup?'], undefined],
])('the text of a post that got no answer is %s', (_, texts, formKey) => {
  const sent = [updateStagedData({ text: 'Soup tonight?' }), postThreadRequest({ formKey: 'first' })];
  // Every text becomes an action of its own, because the outcome depends on the steps between and
  // not only on the last text.
  const changes = texts.map(text => updateStagedData({ text }));
  const { unanswered } = after(...sent, postThreadFailure(new Error()), ...changes).postThread;
  // Once the link is lost there may be no `unanswered` at all, hence the optional access; the
  // expected key is then undefined.
  expect(unanswered?.formKey).toBe(formKey);
});
