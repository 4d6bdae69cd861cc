/*
 * Exercises the log in its remote mode against a mocked crash reporter and a fake fetch. The log
 * keeps its buffer for the life of the module, so the tests share it: before each one, whatever is
 * left is uploaded, and only then are the calls and breadcrumbs forgotten. The log is imported
 * after the mocks are set up, because it reads its mode as it loads.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { EMPTY_ARRAY } from './frozen';

/**
 * Hoisted together with the vi.mock factories below, which run before ordinary constants of this
 * module exist.
 */
const breadcrumbs = vi.hoisted(() => [] as [string, boolean][]);
const recorded = vi.hoisted(() => [] as string[]);

vi.mock('../platform/config', () => ({
  config: {
    VX_LOG_CONFIG: 'remote',
    VX_LOG_COLLECTOR_URL: 'http://logs.test',
    VX_LOG_COLLECTOR_KEY: 'key',
    ZEPHORA_API_URL: 'http://zephora.test',
  },
}));
vi.mock('../platform/crashReports', () => ({
  crashReports: {
    leaveBreadcrumb: (message: string, isError: boolean) => breadcrumbs.push([message, isError]),
    recordError: (error: Error) => recorded.push(error.message),
    setGoogleUserId: async () => {},
    setUser: async () => {},
  },
}));

const { log, logError, pp, rlog, safeMaybeLogglyUpload, setUserId } = await import('./log');
const server = vi.fn<typeof fetch>();
/**
 * One list of messages for each upload, in the order of the calls.
 */
const sentMessages = () =>
  server.mock.calls.map(([, init]) =>
    String(init?.body)
      .split('\n')
      .filter(Boolean)
      .map(line => (JSON.parse(line) as { msg: string }).msg),
  );

beforeEach(async () => {
  vi.stubGlobal('fetch', server.mockResolvedValue(new Response()));
  await safeMaybeLogglyUpload();
  server.mockClear();
  breadcrumbs.length = 0;
});

test('lines are kept, left as breadcrumbs and sent together', async () => {
  await setUserId(7);
  rlog.debug('too small');
  log('one');
  rlog.error('two', { a: 1 });
  await safeMaybeLogglyUpload();

  expect(breadcrumbs).toEqual([
    ['one', false],
    ['two {\n\t"a": 1\n}', true],
  ]);
  const [url, init] = server.mock.calls[0];
  expect(url).toBe('http://logs.test/bulk/key/tag/zephora-js');
  const lines = String(init?.body).split('\n');
  expect(lines).toHaveLength(2);
  expect(Object.keys(JSON.parse(lines[0]) as object)).toEqual([
    'msg',
    'platform',
    'ZEPHORA_API_URL',
    'userId',
    'createdOn',
    'level',
  ]);
  expect(JSON.parse(lines[0])).toMatchObject({ msg: 'one', userId: 7, level: { severity: 1 } });
});

test('a line written during an upload goes with the next one', async () => {
  // Writes while the request is under way, then answers 500: an answer of any status counts as
  // delivered, so 'early' isn't sent again.
  server.mockImplementationOnce(async () => {
    log('late');
    return new Response(null, { status: 500 });
  });
  log('early');
  await safeMaybeLogglyUpload();
  await safeMaybeLogglyUpload();
  expect(sentMessages()).toEqual([['early'], ['late']]);
});

test('without a network nothing is lost', async () => {
  server.mockRejectedValueOnce(new Error('offline'));
  log('kept');
  await safeMaybeLogglyUpload();
  await safeMaybeLogglyUpload();
  // The failed upload had called fetch too, so the kept line is looked for in the second call,
  // followed by the warning about the failure.
  expect(sentMessages()[1]).toEqual(['kept', 'Failed to upload to loggly: offline']);
});

test('network trouble is logged but not recorded as an error of the app', () => {
  logError(new Error('Network request failed'));
  // Only the whole message 'Timeout' is exempt, so one that merely begins with it is recorded.
  logError(new Error('Timeout of the parser'));
  expect(recorded).toEqual(['Timeout of the parser']);
  expect(breadcrumbs[0][0]).toMatch(/^Error with name=Error message="Network request failed\nStack:/);
});

test('pp writes each record once', () => {
  const child = { pk: 1 };
  expect(pp({ a: child, b: child, c: EMPTY_ARRAY, d: EMPTY_ARRAY })).toBe(
    '{\n\t"a": {\n\t\t"pk": 1\n\t},\n\t"b": "REPLACED CIRCULAR REF",\n\t"c": [],\n\t"d": []\n}',
  );
  expect(pp(new Set([1, 2]))).toBe('Set<[\n\t1,\n\t2\n]>');
  expect(pp({ last_latitude: 52.5, at: { lng: 13.4 }, name: 'Soup' })).not.toMatch(/52|13/);
  expect(pp(new TypeError('no'))).toBe('Error with Name:TypeError\nMessage: no');
});
