/*
 * Calls the endpoint functions of the app against a server built in this process. A replaced
 * global fetch hands each request to the server by inject, and keeps the cookies in a jar as a
 * browser would. One sign-in before the tests gives the requester that they all pass along. The
 * tests share that server, its data and the jar, so what one of them writes is still there for the
 * next.
 */
import type { FastifyInstance, InjectOptions } from 'fastify';
import { randomUUID } from 'node:crypto';
import { rm } from 'node:fs/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';

import { zephoraJsonGet } from '../app/api/client';
import * as bubbles from '../app/api/endpoints/bubbles';
import * as chat from '../app/api/endpoints/chat';
import * as forum from '../app/api/endpoints/forum';
import * as friends from '../app/api/endpoints/friends';
import * as gatherings from '../app/api/endpoints/gatherings';
import * as people from '../app/api/endpoints/people';
import * as plans from '../app/api/endpoints/plans';
import * as spaces from '../app/api/endpoints/spaces';
import { identity } from '../app/platform/identity';
import type { Requester } from '../app/state/selectors/core';
import { buildServer } from './app';

/**
 * Hoisted code runs before the imports are evaluated, so a module that reads the variable while
 * loading finds it set. The process id keeps runs side by side out of each other's folder, and the
 * returned path is what afterAll removes.
 */
const uploads = vi.hoisted(() => {
  process.env.UPLOADS_FOLDER = `${process.env.TMPDIR ?? '/tmp'}/zephora-uploads-${process.pid}`;
  return process.env.UPLOADS_FOLDER;
});
vi.mock('../app/platform/location', () => ({
  location: { getPosition: async () => ({ lat: 52.5, lng: 13.4 }) },
}));

// The app's own client speaks with this server: whatever the app can ask for has to be answered.

let app: FastifyInstance;
let mara: Requester;
/**
 * The random part gives each run a world name of its own. Cookies from answers are added here, or
 * replace those of the same name.
 */
const cookies = new Map([['world', `sample.${randomUUID()}`]]);

/**
 * Stands in for the global fetch: translates the call into an inject and its answer back into a
 * Response. The address has to be absolute, since URL gets no base here.
 */
async function fetchFromServer(input: string | URL | Request, init: RequestInit = {}): Promise<Response> {
  const url = new URL(String(input));
  // A data address holds its content itself, so no server is asked for it.
  if (url.protocol === 'data:') return realFetch(input, init);
  const headers = Object.fromEntries(new Headers(init.headers));
  headers.cookie = [...cookies].map(pair => pair.join('=')).join('; ');
  // Without this, inject would name a default host of its own instead of the one in the address.
  headers.host = url.host;
  const payload = init.body as InjectOptions['payload'];
  const answer = await app.inject({
    method: init.method as 'GET',
    url: url.pathname + url.search,
    headers,
    payload,
  });
  for (const { name, value } of answer.cookies) cookies.set(name, value);
  return new Response(answer.body, {
    status: answer.statusCode,
    headers: answer.headers as Record<string, string>,
  });
}
/**
 * Taken while the module loads, before beforeAll puts the stub in place. Taken later, it would be
 * fetchFromServer itself, and a data address would call it without end.
 */
const realFetch = globalThis.fetch;

// The order matters: the stub needs a server to pass requests to, and signing in already goes
// through the client. The tokens from the sign-in are then exchanged for the key that marks the
// requester.
beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  app = await buildServer();
  vi.stubGlobal('fetch', fetchFromServer);
  // The id token is plain JSON that names the person, so no sign-in window is needed.
  const signIn = await identity.signInWithCredential({
    providerId: 'google.com',
    idToken: JSON.stringify({ personKey: 'mara' }),
  });
  const peep = await people.getOrCreatePeep({
    firebase_id_token: signIn.idToken,
    firebase_auth_provider: signIn.providerId,
    firebase_refresh_token: signIn.refreshToken,
  });
  mara = { vxPk: peep.result, fbToken: null };
});
// The server closes before its folder goes, so that it no longer works with files there. With
// force, a folder that was never made is no error.
afterAll(async () => {
  vi.unstubAllGlobals();
  await app.close();
  await rm(uploads, { recursive: true, force: true });
});

// The reads run at the same time, and a single rejected one fails the test. The ids belong to
// entries that the world has from its beginning, as nothing has been written yet.
test('all reads', async () => {
  const lanternfall = { bubbleId: 1 };
  const answers = await Promise.all([
    people.fetchPeep(mara, { peepId: 1 }),
    people.fetchPeep(mara, { peepId: 2 }),
    people.fetchPeepByHandle(mara, 'theo'),
    people.fetchPeepMeta(mara, { fields: ['num_friend_request_pending'] }),
    people.getAppConfig(mara, undefined),
    friends.fetchMutualFriends(mara, { peepId: 2 }),
    friends.fetchPotentials(mara, { ...lanternfall, gender: '', ageRange: [18, 40], milesAway: 250 }),
    friends.fetchPcrushes(mara, { limit: 5, offset: 0 }),
    friends.fetchOkoMatch(mara, undefined),
    chat.fetchConvoActivity(mara, undefined),
    chat.fetchRecommendedHuddles(mara, { limit: 5, offset: 0, onlyFeatured: true }),
    chat.fetchNotifications(mara, undefined),
    bubbles.fetchBubbleSingle(mara, { ...lanternfall, includeFriends: true, markSeen: true }),
    bubbles.getBubbleMods(mara, 1),
    bubbles.fetchArtistBubbles(mara, lanternfall),
    bubbles.fetchSubble(mara, { pk: 1 }),
    forum.fetchSingleThread(mara, { forumThreadPk: 1 }),
    forum.fetchThreadLikes(mara, { pk: 1, offset: 0 }),
    forum.fetchComments(mara, { forumThreadPk: 1, offset: 0 }),
    forum.fetchAlbum(mara, { albumId: 1 }),
    plans.fetchPlan(mara, { planId: 1 }),
    plans.fetchPlace(mara, { placeId: 1 }),
    plans.fetchPulse(mara, { pk: 1 }),
    gatherings.fetchRecommendedGatherings(mara, {
      limit: 5,
      offset: 0,
      excludeUnverified: false,
      bubbleId: 7,
    }),
    gatherings.fetchInvitableGatherings(mara, { peepId: 2 }),
    spaces.fetchSpaces(mara),
    spaces.fetchSpaceJoinInfo(mara, 1),
  ]);
  for (const answer of answers) expect(answer).toBeTruthy();
  // The handle is taken: the reads above look up a person by it.
  expect(await people.validatePeepHandle(mara, 'theo')).toMatchObject({ valid: false });
  const { entities } = await bubbles.fetchSchedule(mara, lanternfall);
  expect(entities.bubbles?.[1]).toMatchObject({ subbles: expect.any(Array), scheduleDays: [1, 2, 3] });
});

/**
 * The eight bytes that open every PNG, filled up with zeros to 64. It has the signature but no
 * image data. Latin1 keeps \x89 a single byte, where UTF-8 would make two of it and spoil the
 * signature.
 */
const picture = `data:image/png;base64,${Buffer.from('\x89PNG\r\n\x1a\n'.padEnd(64, '\0'), 'latin1').toString('base64')}`;

test('a chat with a photo, from its making to its end', async () => {
  const form = { name: 'Soup', description: '', isPrivate: false, joinReqText: '', bubbleIds: [1] };
  const { result: convoPk } = await chat.createHuddle(mara, {
    ...form,
    joinReqType: 'PHOTO',
    joinReqInputImage: picture,
  });
  // The sender sets the time, and the message has to come back with exactly this one.
  const createdOn = new Date().toISOString();
  const sent = await chat.postPrivateMessage(mara, { convoPk, createdOn, imageUri: picture });
  const message = sent.entities.privateMessages?.[sent.result];
  expect(message).toMatchObject({
    convo: convoPk,
    created_on: createdOn,
    image_url: expect.stringMatching('^http://zephora.test/media/'),
  });
  // Only one message was posted here, so the other has been there since the chat was made.
  expect(sent.entities.convos?.[convoPk]).toMatchObject({ num_privatemessages: 2 });
  await chat.reactToPrivateMessage(mara, { privateMessagePk: sent.result, emoji: 'HEART', active: true });
  await chat.deactivateHuddleMessage(mara, { convoPk, messagePk: sent.result });
  await chat.patchHuddle(mara, { ...form, convoPk, name: 'Soup club', joinReqType: 'NONE' });
  await chat.changeHuddleSettings(mara, { convoPk, notificationsEnabled: false });
  const page = await chat.fetchPrivateMessages(mara, { convoPk, limit: 20, offset: 0 });
  // Of the two messages the deactivated one is no longer listed, which leaves one.
  expect(page.result).toHaveLength(1);
  const left = await chat.leaveHuddle(mara, { convoPk });
  expect(left.entities.convos?.[convoPk]).toMatchObject({ name: 'Soup club', is_member: false });
});

// Each post reaches the server, but at first its answer is withheld, so the client believes that
// it failed. All three share one formKey, while text and bubble change between them. Only the last
// version may remain.
test('a post that got through unseen gives way to what its author writes then', async () => {
  const flags = { isMarketplace: false, notifyOnCreate: false, showOnTimeline: true };
  const post = (text: string, bubbleId: number) =>
    forum.postThread(mara, { ...flags, text, bubbleId, formKey: 'post' });
  let isLost = true;
  // The pauses between two tries take no time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // The clock jumps to the next timer by itself, so nobody has to advance it while the client
  // waits between tries.
  vi.setTimerTickMode('nextTimerAsync');
  vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
    // The server answers before the error is thrown. Thrown first, the post would never arrive,
    // and there would be nothing to give way.
    const answer = await fetchFromServer(...request);
    if (isLost) throw new TypeError('Failed to fetch');
    return answer;
  });
  await expect(post('Lost: a glove', 1)).rejects.toThrow();
  await expect(post('Lost: a red glove', 1)).rejects.toThrow();
  isLost = false;
  const { entities, result } = await post('Lost: a red glove', 7);
  expect(entities.forumThreads?.[result]).toMatchObject({ bubble: 7, message: 'Lost: a red glove' });
  // Real timers and the plain stub come back before the lists are read.
  vi.useRealTimers();
  vi.stubGlobal('fetch', fetchFromServer);
  const lost = async (bubble_id: number) => {
    const { results } = await zephoraJsonGet<{ results: { message?: string }[] }>(
      '/forum_threads',
      { bubble_id },
      mara,
    );
    // An empty array drops an entry from the result, so other posts in the bubble, and those
    // without a message, don't count.
    return results.flatMap(({ message }) => (message?.startsWith('Lost: a') ? message : []));
  };
  // Bubble 1 received both early versions and must show neither; bubble 7 shows the last one,
  // once.
  expect([await lost(1), await lost(7)]).toEqual([[], ['Lost: a red glove']]);
});

test('a post, its comment, and what becomes of them', async () => {
  const flags = { isMarketplace: false, notifyOnCreate: false, showOnTimeline: true };
  const thread = await forum.postThread(mara, { ...flags, text: 'Hello', bubbleId: 1, imageUrl: picture });
  const forumThreadPk = thread.result;
  const comment = await forum.postComment(mara, { forumThreadPk, text: 'First!' });
  expect(comment.entities.forumThreads?.[forumThreadPk]).toMatchObject({ comments: [comment.result] });
  await forum.likeForumComment(comment.result, true, mara);
  const liked = await forum.likeForumThread(forumThreadPk, true, mara);
  expect(liked.entities.forumThreads?.[forumThreadPk]).toMatchObject({ has_liked: true, total_comments: 1 });
  const inAlbum = await forum.patchThread(mara, { forumThreadPk, inAlbum: true });
  expect(inAlbum.entities.forumThreads?.[forumThreadPk].album).toBeTruthy();
  await forum.postPeepForumThread(mara, { forumThreadPk, notificationsEnabled: false });
  await forum.deleteForumComment(mara, { forumCommentPk: comment.result });
  await forum.deleteForumThread(mara, { forumThreadPk });
  // A deleted thread can still be fetched; it comes back marked as inactive instead of causing an
  // error.
  const gone = await forum.fetchSingleThread(mara, { forumThreadPk });
  expect(gone.entities.forumThreads?.[forumThreadPk]).toMatchObject({ _inactive: true });
  await bubbles.postBubbleSuggestion(mara, { name: 'Soupfest' });
});

// Results are handed on: the photo becomes the cover of the bubble, and the bubble gets the crew.
test('the other things that people send', async () => {
  const photo = await people.postPhoto(mara, { imageUrl: picture });
  const bubble = await bubbles.saveBubble(mara, {
    name: 'Soup lovers',
    info: 'Hot',
    coverPhotoInfo: { photo },
    iconInfo: null,
    communityGuidelines: '',
    tagsText: '',
  });
  await bubbles.changeBubbleStatus(mara, { bubbleId: bubble.result, notificationsEnabled: false });
  const crew = await gatherings.createCrew(mara, { bubbleId: bubble.result });
  // The same call with a crewId addresses the crew just made, here with two people. The id is
  // turned into a number first.
  await gatherings.createCrew(mara, { crewId: Number(crew.result.id), peepIds: [2, 3] });

  const pulse = await plans.savePulse(mara, { peep: 1, text: 'Soup?' });
  await plans.expirePulse(mara, { pk: pulse.result });
  await plans.respondToPulse(mara, { pulsePk: 1, text: 'Yes' });
  await friends.flagContent(mara, { flagType: 'SPAM', entityIdType: 'peep_id', entityId: 60 });
  await friends.crushPeep(mara, { peepId: 40, isPositive: true, isSuper: false, superText: '' });
  const friend = await friends.requestFriend(mara, { peepId: 50 });
  expect(friend.entities.peeps?.[50].friendship_status).toMatchObject({ has_outgoing_request: true });

  await people.patchProfile(mara, { notifyForCrushes: false, fcmToken: 'browser' });
  await people.postAccountDeletion(mara, { requestedDeletionOn: new Date().toISOString() });
  // Null takes the request back. The answer holds it under peep 1, the id that mara's pulse above
  // uses too.
  const kept = await people.postAccountDeletion(mara, { requestedDeletionOn: null });
  expect(kept.entities.peeps?.[1].requested_deletion_on).toBeNull();
  await people.instagramDisconnect(mara, undefined);
  await people.uploadContacts(mara, { contacts: [] });
  await people.sendOkovent(mara, { name: 'app_start' });
  await people.postOkoGameScore(mara, { score: 37 });
  const time = new Date().toISOString();
  await people.postLooks(mara, {
    looks: [{ content_type: 'Peep', object_id: 2, look_start: time, look_end: time }],
  });
});
