/*
 * Follows people back from the photo service and checks that a state from instagram_connect links
 * an account once, while a guessed or used one leads to the failure page. The outcome is read from
 * the redirect's path and from the profile.
 */
import { expect, test } from 'vitest';

import { app, TestWorld } from '../testClient';

test('who comes back from the photo service is known by a value that counts once', async () => {
  const world = new TestWorld();
  const mara = await world.as('mara');
  const username = async () => (await mara.get('/peeps/{me}')).body.instagram_username;
  const comeBack = async (query: string) => {
    // Sent through `app` because TestWorld.send returns no headers. Only the world's cookie goes
    // along, so it is the state that has to tell whose account this is.
    const url = `/api/v4_7/peeps/instagram_auth?${query}`;
    const { headers } = await app.inject({ url, headers: { cookie: world.cookie } });
    return new URL(String(headers.location)).pathname;
  };

  expect(await comeBack('code=mallory&state=guessed')).toBe('/instagram_auth/failure');
  const { state } = (await mara.post('/peeps/{me}/instagram_connect')).body;
  expect(await comeBack(`code=mara.snaps&state=${state}`)).toBe('/instagram_auth/success');
  expect(await username()).toBe('mara.snaps');
  expect(await comeBack(`code=mallory&state=${state}`)).toBe('/instagram_auth/failure');

  const second = (await mara.post('/peeps/{me}/instagram_connect')).body;
  // A fresh state doesn't help when the service reports an error, and the name linked before
  // stays.
  expect(await comeBack(`error=access_denied&state=${second.state}`)).toBe('/instagram_auth/failure');
  expect(await username()).toBe('mara.snaps');
});
