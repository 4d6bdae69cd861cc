import { expect, test, vi } from 'vitest';

import { settled, startWorkers } from '../../../test/workers';
import { push } from '../../platform/push';
import { logout } from '../../state/slices/user';
import { loginRootSaga } from './login';

vi.mock('../../platform/location', () => ({ location: {} }));

test('messages for whoever has signed out no longer reach their phone, though a service fails', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')));
  const endAddress = vi.spyOn(push, 'deleteToken');
  startWorkers(loginRootSaga).dispatch(logout());
  await settled();
  expect(endAddress).toHaveBeenCalledOnce();
});
