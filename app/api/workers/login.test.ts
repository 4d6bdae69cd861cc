/*
 * Checks what signing in and out leaves behind. Each test starts the login saga with spies on the
 * platform services, dispatches a plain action and waits until the workers have settled before it
 * looks at the calls, the dialogs or the state.
 */
import { expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers, takeDialogs } from '../../../test/workers';
import { identity } from '../../platform/identity';
import { push } from '../../platform/push';
import { socialLogin } from '../../platform/socialLogin';
import { loginRequest, logout } from '../../state/slices/user';
import { loginRootSaga } from './login';

vi.mock('../../platform/location', () => ({ location: {} }));

test('messages for whoever has signed out no longer reach their phone, though a service fails', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // Every request fails from here on. The address must be given up all the same, because leave
  // catches what its services throw and then goes on.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')));
  const endAddress = vi.spyOn(push, 'deleteToken');
  startWorkers(loginRootSaga).dispatch(logout());
  await settled();
  expect(endAddress).toHaveBeenCalledOnce();
});

test('whoever signs out is signed out of Facebook and Google, too: the next person must not come in as them', async () => {
  vi.spyOn(identity, 'ready').mockResolvedValue();
  vi.spyOn(socialLogin, 'isSignedInToFacebook').mockResolvedValue(true);
  vi.spyOn(socialLogin, 'isSignedInToGoogle').mockReturnValue(true);
  // These spies replace nothing, so the calls are counted while the methods still run.
  const leaves = [vi.spyOn(socialLogin, 'signOutOfFacebook'), vi.spyOn(socialLogin, 'signOutOfGoogle')];
  startWorkers(loginRootSaga).dispatch(logout());
  await settled();
  expect(leaves.map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test('Apple tells a name once: whoever got no further then has it at their next try', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(identity, 'signInWithCredential').mockResolvedValue({
    user: { uid: 'ada' },
    idToken: 'identity',
    providerId: 'apple.com',
  } as never);
  const answer = { identityToken: 'apple', nonce: '1', givenName: null, familyName: null };
  // The once-value is used up first, so the first try gets Ada Moss and each later one the answer
  // with null for both names.
  vi.spyOn(socialLogin, 'signInWithApple')
    .mockResolvedValue(answer)
    .mockResolvedValueOnce({ ...answer, givenName: 'Ada', familyName: 'Moss' });
  const server = fakeServer();
  const app = startWorkers(loginRootSaga);
  const signIn = async () => {
    app.dispatch(loginRequest({ method: 'apple' }));
    await settled();
    return server.calls.at(-1)?.body;
  };
  // The 403 strikes after Apple has told the name, which is how somebody gets no further.
  server.answerWith({}, 403);
  expect(await signIn()).toMatchObject({ first_name: 'Ada', last_name: 'Moss' });
  expect(takeDialogs()).toEqual([expect.stringContaining('suspended')]);
  server.answerWith({ pk: 8, _model_type: 'Peep', active: false });
  // Apple gave null this time, so the name in the body can only have been kept from the first try.
  expect(await signIn()).toMatchObject({ first_name: 'Ada', last_name: 'Moss' });
  expect(app.state().user.vxPk).toBe(8);
});
