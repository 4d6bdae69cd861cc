/*
 * Checks sign-in, sessions, phone numbers and e-mail changes by sending requests to a world that
 * is made anew for each test. The identity routes hand out an ID token, which `enter` turns into a
 * client for the API; sample people come in by their key through `as`. Failures of the identity
 * routes show as a `code` in the answer, refusals of the API as a status. Where time matters, a
 * test moves the world's clock instead of waiting.
 */
import { beforeEach, expect, test } from 'vitest';

import { TestWorld } from '../testClient';
import { CODE } from './routes';

let world: TestWorld;
// Linked numbers, ended sessions and a clock set ahead would otherwise leak from one test into the
// next.
beforeEach(() => {
  world = new TestWorld();
});

const HOUR_MS = 3600_000;

/**
 * Starts a phone check and returns the payload that confirms it, with the right code already
 * filled in.
 */
async function verification(phone_number: string) {
  const { body } = await world.identity('phone/start', { phone_number });
  return { verification_id: body.verification_id, code: CODE };
}

test('a new person gets an inactive profile with the names they gave, and the same one next time', async () => {
  const newPerson = { given_name: 'Ada', family_name: 'Moss', email: 'ada@moss.example' };
  const first = await world.identity('sign-in', { provider: 'apple', newPerson });
  const ada = await world.enter(String(first.body.id_token));
  expect((await ada.get('/peeps/{me}/profile')).body).toMatchObject({
    first_name: 'Ada',
    last_name: 'Moss',
    active: false,
  });
  // The second sign-in comes through another provider and carries no key, so the e-mail address
  // alone leads back to the first account.
  const again = await world.identity('sign-in', { provider: 'google', newPerson });
  expect((await world.enter(String(again.body.id_token))).pk).toBe(ada.pk);
});

test('whoever signed up here can be chosen in the next sign-in window, and their room has their name', async () => {
  // Without any names the account has no display name, so the list further down has to take the
  // name from the profile.
  const session = await world.identity('sign-in', { provider: 'google', newPerson: {} });
  const ada = await world.enter(String(session.body.id_token));
  await ada.post('/peeps', { firebase_id_token: ada.idToken, __app_name: 'spaces' });
  const names = async () => {
    const { body } = await world.send('GET', '/identity/people');
    return (body as unknown as { name: string }[]).map(({ name }) => name);
  };
  // Ada's profile is not active yet, and the list leaves out such people.
  expect((await names())[0]).toBe('Mara Quill');
  const photos = [{ url: 'http://localhost:80/media/people-01.jpg' }];
  const saved = await ada.post('/peeps/{me}/profile', {
    first_name: 'Ada',
    handle: 'ada',
    photos,
    activate: true,
  });
  expect(saved.status).toBe(200);
  // Activating the profile brings her in, and accounts that signed up here are sorted before the
  // sample ones.
  expect((await names())[0]).toBe('Ada');
  const { space } = (await ada.get('/peeps/{me}/profile')).body;
  const room = async () => (await ada.get(`/spaces/${space}/join_info`)).body.name;
  expect(await room()).toBe('Ada’s Space');
  await ada.post('/peeps/{me}/profile', { first_name: 'Adele' });
  // The room was there before the change, so its name has to follow the first name.
  expect(await room()).toBe('Adele’s Space');
});

test('whoever hosts an evening in a room has another one of their own', async () => {
  const noor = await world.as('noor');
  await noor.post('/peeps', { firebase_id_token: noor.idToken, __app_name: 'spaces' });
  const { space } = (await noor.get('/peeps/{me}/profile')).body;
  expect((await noor.get(`/spaces/${space}/join_info`)).body.name).toBe('Noor’s Space');
});

test('an ID token ends after an hour of the world’s clock', async () => {
  const mara = await world.as('mara');
  // 59 minutes ahead: the token is still good.
  await world.control('clock', { ahead_ms: HOUR_MS - 60_000 });
  expect((await mara.get('/app_config')).status).toBe(200);
  await world.control('clock', { ahead_ms: HOUR_MS });
  expect((await mara.get('/app_config')).status).toBe(403);
});

test('a sign-out ends the session, however often it was renewed', async () => {
  const first = await world.identity('sign-in', { provider: 'google', personKey: 'mara' });
  // The token goes in the body, which the route prefers to the cookie.
  const refresh = ({ body }: typeof first) =>
    world.identity('refresh', { refresh_token: body.refresh_token as string });
  const renewed = await refresh(await refresh(first));
  const cookieOf = ({ body }: typeof first) => `${world.cookie}; identity=${String(body.refresh_token)}`;
  // Needs both headers: the ID token tells who is signed in, the cookie which session is to be
  // carried on.
  const last = await world.send(
    'POST',
    '/identity/reauthenticate',
    { provider: 'google', personKey: 'mara' },
    { cookie: cookieOf(renewed), authorization: `Bearer ${String(renewed.body.id_token)}` },
  );
  const cookie = cookieOf(last);
  await world.send('POST', '/identity/sign-out', {}, { cookie });
  // Only the last cookie was signed out. The first session fails too because renewing and
  // reauthenticating kept the same refresh token.
  expect((await refresh(first)).status).toBe(400);
  expect((await refresh(last)).status).toBe(400);
});

test('a social token stands for the person who signed in with it, and for nobody in another world', async () => {
  const session = await world.identity('sign-in', { provider: 'facebook', personKey: 'theo' });
  const signIn = { firebase_id_token: session.body.id_token, access_token: '{"key":"social"}' };
  const theo = await world.send('POST', '/api/v4_7/peeps', signIn);
  // No ID token goes along here; the social token from the sign-in above is the only proof of who
  // is asking.
  const headers = { authentication: 'FB_ACCESS_TOKEN token={"key":"social"}' };
  const path = `/api/v4_7/peeps/${theo.body.pk}/profile`;
  expect((await world.send('GET', path, undefined, headers)).body.first_name).toBe('Theo');
  expect((await new TestWorld().send('GET', path, undefined, headers)).status).toBe(403);
});

test('a suspended account is turned away', async () => {
  const session = await world.identity('sign-in', { provider: 'google', personKey: 'rex' });
  const answer = await world.send('POST', '/api/v4_7/peeps', { firebase_id_token: session.body.id_token });
  // The refusal comes from the API, since the identity routes answer their failures with 400.
  expect(answer.status).toBe(403);
});

test.each([
  ['no number', '', 'auth/missing-phone-number'],
  ['a number without country', '555 0100', 'auth/invalid-phone-number'],
  ['the number for floods', '+12025550190', 'auth/too-many-requests'],
  ['the number for closed windows', '+12025550191', 'auth/popup-closed-by-user'],
])('%s fails with its code', async (_, phone_number, code) => {
  // The last two numbers are well formed and fail only because the routes list them as provoking
  // an error.
  expect((await world.identity('phone/start', { phone_number })).body.code).toBe(code);
});

test('a phone number is linked once, replaced when asked, and never taken from somebody else', async () => {
  const theo = await world.as('theo');
  const link = async (number: string, more: object = {}) => {
    // `more` is spread last, so a case can replace the right code with a wrong one.
    const payload = { ...(await verification(number)), ...more };
    const { body } = await world.identity('link-phone', payload, theo.idToken);
    return body.code ?? body.user;
  };
  // This number belongs to another account from the start.
  expect(await link('+12025550101')).toBe('auth/credential-already-in-use');
  expect(await link('+12025550170', { code: '000000' })).toBe('auth/invalid-verification-code');
  expect(await link('+12025550170')).toMatchObject({ phone_number: '+12025550170' });
  // Depends on the line before: Theo has a number now, and a second one needs `replace`.
  expect(await link('+12025550171')).toBe('auth/provider-already-linked');
  expect(await link('+12025550171', { replace: true })).toMatchObject({ phone_number: '+12025550171' });
});

test('an e-mail address changes only after a fresh sign-in and when it is free', async () => {
  const mara = await world.as('mara');
  // A successful request answers with an empty object, hence the word for a missing code.
  const change = async (email: string) =>
    (await world.identity('change-email', { email }, mara.idToken)).body.code ?? 'sent';
  expect(await change('theo@zephora.example')).toBe('auth/email-already-in-use');
  expect(await change('mara@new.example')).toBe('sent');
  // Ten minutes exceed the five that count as recent, but not the hour of the ID token, so the
  // failure is about the sign-in's age.
  await world.control('clock', { ahead_ms: 10 * 60_000 });
  expect(await change('mara@new.example')).toBe('auth/requires-recent-login');
});
