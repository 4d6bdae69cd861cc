/*
 * Checks when device contacts are uploaded, what a failure tells the user, and how looks are kept
 * until the server has them. Platform contacts are mocked, so a test sets the permission and the
 * list itself. The clock can be moved, which lets one test pass through half a day. State carries
 * over between the steps of a test, so their order matters: whether a later upload goes out
 * depends on when the last one succeeded.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { settled, startWorkers } from '../../../test/workers';
import { now, setClock } from '../../foundation/clock';
import { CONTACT_UPLOAD_FREQUENCY_SECONDS } from '../../foundation/people';
import { contacts } from '../../platform/contacts';
import { getAndUploadSystemContactsConf } from '../../state/requestConfs';
import { requestContactPermissionsAction } from '../../state/slices/contacts';
import { recordLook, syncLooks, type LookRecord } from '../../state/slices/looks';
import { apiRoot } from '../apiRoot';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

vi.mock('../../platform/location', () => ({ location: {} }));
// Bare mocks answer undefined until a test gives them a value.
vi.mock('../../platform/contacts', () => ({
  contacts: { checkPermission: vi.fn(), requestPermission: vi.fn(), getAll: vi.fn() },
}));

let server: ReturnType<typeof fakeServer>;

beforeEach(() => {
  server = fakeServer();
});

// Without an argument, setClock drops the clock that a test has set.
afterEach(() => setClock());

const HOUR_MS = 3_600_000;
const ada = {
  recordID: 'a',
  givenName: 'Ada',
  familyName: '',
  phoneNumbers: [{ label: 'home', number: '5550101' }],
};
/**
 * Has no phone number, so numSystemContacts stays at 1, although the upload contains both
 * contacts.
 */
const withoutNumber = { recordID: 'b', givenName: 'Bakery', familyName: '', phoneNumbers: [] };
const upload = getAndUploadSystemContactsConf.requestAction;
/**
 * Carries a frequency, as when the app comes to the foreground; upload({}) carries none and stands
 * for someone who wants it now.
 */
const fromForeground = upload({ uploadFrequencySeconds: CONTACT_UPLOAD_FREQUENCY_SECONDS });

test('contacts go out every 12 hours, and at the next chance after a failure', async () => {
  vi.mocked(contacts.checkPermission).mockResolvedValue('authorized');
  vi.mocked(contacts.getAll).mockResolvedValue([ada, withoutNumber]);
  const app = startWorkers(apiRoot);
  const start = now();
  // Hours count from the start of the test, not from the previous step. The calls are emptied
  // first, so the result is for this step alone.
  const callsAfter = async (hours: number, action: { type: string }, status = 200) => {
    setClock(() => start + hours * HOUR_MS);
    server.calls.length = 0;
    server.answerWith({}, status);
    app.dispatch(action);
    await settled();
    return server.calls.length;
  };
  expect(await callsAfter(0, fromForeground, 500)).toBe(1);
  expect(app.state().contacts).toMatchObject({ isUploading: false, numSystemContacts: 1 });
  // Only whoever waits for them reads that they didn't arrive.
  const snacks = () => app.state().globalSnacks.snacks.map(({ text }) => text);
  expect(snacks()).toEqual([]);
  await callsAfter(0, upload({}), 500);
  expect(snacks()).toEqual(['Your contacts couldn’t be synced. We’ll try again next time.']);
  // Both tries at hour 0 failed, so no upload date holds this one back; it also withdraws the
  // snack.
  expect(await callsAfter(1, fromForeground)).toBe(1);
  expect(snacks()).toEqual([]);
  expect(server.calls[0].body).toEqual({ contacts: [ada, withoutNumber] });
  // The last success was at hour 1, so the 12 hours end at hour 13 and nothing is sent at hour 12.
  expect(await callsAfter(12, fromForeground)).toBe(0);
  expect(app.actions.at(-1)).toEqual({ type: 'GET_AND_UPLOAD_SYSTEM_CONTACTS_FAILURE' });
  // The same hour, but without a frequency the recent upload doesn't count.
  expect(await callsAfter(12, upload({}))).toBe(1);
});

test('whoever allows it finds their friends while the upload runs', async () => {
  // 'undefined' is a string here, one of the answers of the permission check, and counts as not
  // authorized.
  vi.mocked(contacts.checkPermission).mockResolvedValue('undefined');
  const app = startWorkers(apiRoot);
  app.dispatch(requestContactPermissionsAction({ navigateOnSuccess: true }));
  await settled();
  expect(app.state().user.isContactsAuthorized).toBe(false);
  expect([server.calls, app.ways()]).toEqual([[], []]);

  // The check changes its answer only once permission was requested, so the worker has to check
  // again afterwards.
  vi.mocked(contacts.requestPermission).mockImplementation(async () => {
    vi.mocked(contacts.checkPermission).mockResolvedValue('authorized');
    return 'authorized';
  });
  vi.mocked(contacts.getAll).mockResolvedValue([]);
  // The upload fails, yet the user still reaches their friends: the way there doesn't wait for the
  // server.
  server.answerWith({}, 500);
  app.dispatch(requestContactPermissionsAction({ navigateOnSuccess: true }));
  await settled();
  expect(app.state().user.isContactsAuthorized).toBe(true);
  expect(app.ways()).toEqual(['zephora://friend_inviter']);
});

test('looks wait until an upload has arrived', async () => {
  const look = (object_id: number): LookRecord => ({
    content_type: 'Plan',
    object_id,
    look_start: '2026-07-01T12:00:00.000Z',
    look_end: '2026-07-01T12:00:05.000Z',
  });
  const app = startWorkers(apiRoot);
  app.dispatch(recordLook({ look: look(1) }));
  await settled();
  expect(server.calls).toEqual([]);

  server.answerWith({}, 500);
  // The failed upload must drop neither look.
  app.dispatch(recordLook({ look: look(2), shouldSync: true }));
  await settled();
  expect(app.state().looks.cachedLooks).toHaveLength(2);

  server.answerWith({});
  app.dispatch(syncLooks());
  // Recorded while the upload runs: it is too late for that upload, and must not be cleared along
  // with the two that arrived.
  app.dispatch(recordLook({ look: look(3) }));
  await settled();
  expect(server.calls.at(-1)?.body).toMatchObject({ looks: [look(1), look(2)] });
  expect(app.state().looks.cachedLooks).toEqual([look(3)]);
});
