// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';

import { dialogs } from '../foundation/alert';
import { shareService } from '../platform/share';
import { shortLinks } from '../platform/shortLinks';
import { createStore, type AppStore } from '../state/createStore';
import { syncEntities } from '../state/entities';
import { shareEntity, type ShareEntityType } from '../state/navigationActions';
import type { Bubble, Entities, Peep } from '../state/records';
import { fetchPeepConf } from '../state/requestConfs';
import { genPeepLink, openBubbleShare, openGeneralShare, openPeepShare, shareSingle } from './sharing';
import { sharingSagas } from './sharingWorker';

vi.mock('../platform/config', async importActual => {
  const { config } = await importActual<typeof import('../platform/config')>();
  return { config: { ...config, ZEPHORA_WEB_URL: 'https://zephora.test' } };
});

const sheet = vi.spyOn(shareService, 'open');
const sms = vi.spyOn(shareService, 'sms');
const makeLink = vi.spyOn(shortLinks, 'create');

beforeEach(() => {
  vi.clearAllMocks();
  for (let dialog = dialogs.current(); dialog; dialog = dialogs.current()) dialogs.close(dialog);
  sheet.mockResolvedValue(true);
  sms.mockResolvedValue();
  makeLink.mockResolvedValue('https://z.test/1');
});

const ada = { pk: 12, first_name: 'Ada', photos: [] } as unknown as Peep;
const jazz: Bubble = { pk: 3, display_name: 'Jazz', num_active_peeps: 100 };

const entities = {
  peeps: { 12: ada },
  bubbles: { 3: jazz },
  plans: {
    21: { pk: 21, name: 'Picnic', num_peeps: 10 },
    22: { pk: 22, name: 'x'.repeat(80), num_peeps: 11 },
    23: { pk: 23, is_container: true, creator: 12 },
    24: { pk: 24, is_container: true, description_public: 'Out all week' },
  },
  convos: { 14: { pk: 14, name: 'Boat trip', huddle_bubbles: [{ bubble: { icon_url: 'boat.png' } }] } },
  albums: {
    7: { pk: 7, peep: 12, bubble: 3, items: [{ schema: 'forumThreads', id: 41 }] },
    8: { pk: 8, name: 'Summer' },
  },
  forumThreads: { 41: { pk: 41, image_full_url: 'photo.jpg' } },
} as unknown as Partial<Entities>;

function openStore(): AppStore {
  const store = createStore(sharingSagas);
  store.dispatch(syncEntities({ response: { result: null, entities } }));
  return store;
}

test.each<[ShareEntityType, number, object]>([
  ['Plan', 21, { title: 'Picnic', description: 'Join everyone in the Zephora group chat 🙌' }],
  ['Plan', 22, { title: `${'x'.repeat(70)}... `, description: expect.stringContaining('11 people going') }],
  ['Plan', 23, { title: "Ada's plan", description: "Ada's plan" }],
  ['Plan', 24, { title: "this week's plan", description: 'Out all week' }],
  ['Gathering', 14, { title: 'Boat trip', imageUrl: 'boat.png', params: { $deeplink_path: 'convos/14' } }],
  ['Album', 7, { title: "Ada's Jazz Album", imageUrl: 'photo.jpg', feature: 'album' }],
  ['Album', 8, { title: 'Summer', fallbackUrl: undefined }],
  ['Bubble', 3, { title: 'Jazz on Zephora', fallbackUrl: 'https://zephora.test/bubbles/3' }],
  ['Peep', 12, { title: 'Ada on Zephora', fallbackUrl: 'https://zephora.test/peeps/12' }],
])('%s %i is shared', async (entityType, pk, link) => {
  openStore().dispatch(shareEntity({ entityType, pk }));
  await vi.waitFor(() => expect(sheet).toHaveBeenCalled());
  expect(makeLink).toHaveBeenCalledWith(expect.objectContaining(link));
});

test('a plan goes to one phone number without the share sheet', async () => {
  openStore().dispatch(shareEntity({ entityType: 'Plan', pk: 21, toPhoneNumber: '+1303' }));
  await vi.waitFor(() => expect(sms).toHaveBeenCalledWith(['+1303'], 'Picnic on Zephora https://z.test/1'));
  expect(sheet).not.toHaveBeenCalled();
});

test('a person who is not in the store is fetched first', async () => {
  const store = openStore();
  store.dispatch(shareEntity({ entityType: 'Peep', pk: 13, autoFriend: true }));
  expect(makeLink).not.toHaveBeenCalled();
  const bo = { pk: 13, first_name: 'Bo', handle: 'bo.b', photos: [] } as unknown as Peep;
  store.dispatch(fetchPeepConf.successAction({ response: { result: 13, entities: { peeps: { 13: bo } } } }));
  await vi.waitFor(() =>
    expect(sheet).toHaveBeenCalledWith({
      title: 'Share Profile',
      message: 'bo.b on Zephora https://z.test/1',
      dialogTitle: 'Share bo.b',
    }),
  );
});

test('the link that adds a friend says so', async () => {
  await genPeepLink(ada, true);
  expect(makeLink).toHaveBeenCalledWith(
    expect.objectContaining({
      title: 'Tap this link to add me',
      params: { $deeplink_path: 'peeps/12?can_friend_peep=1' },
      fallbackUrl: 'https://zephora.test/peeps/12?can_friend_peep=1',
    }),
  );
});

test('sharing tells whether it happened', async () => {
  expect(await openGeneralShare()).toBe(true);
  expect(makeLink).toHaveBeenCalledWith(expect.objectContaining({ id: '', params: {} }));
  sheet.mockResolvedValue(false);
  expect(await openBubbleShare(jazz)).toBe(false);
  expect(makeLink.mock.lastCall?.[0].description).toBe('Join everyone in Jazz on Zephora');
  expect(dialogs.current()).toBeUndefined();
  makeLink.mockRejectedValue(new Error('offline'));
  expect(await openBubbleShare({ ...jazz, num_active_peeps: 101 })).toBe(false);
  expect(makeLink.mock.lastCall?.[0].description).toBe('Join 101 in Jazz on Zephora');
  expect(dialogs.current()?.text).toMatch('try again');
});

test('of two presses the newer one opens its share sheet', async () => {
  expect(await Promise.all([openBubbleShare(jazz), openPeepShare(ada)])).toEqual([false, true]);
  expect(sheet).toHaveBeenCalledOnce();
  expect(sheet).toHaveBeenCalledWith(expect.objectContaining({ title: 'Share Profile' }));
});

test('whoever lacks the app of a social network learns that they need it', async () => {
  vi.spyOn(shareService, 'canShareTo').mockResolvedValueOnce(false);
  const handOver = vi.spyOn(shareService, 'shareSingle');
  await shareSingle({ social: 'instagram', url: 'data:image/png;base64,' });
  expect(dialogs.current()?.title).toBe('You don’t have Instagram');
  expect(handOver).not.toHaveBeenCalled();
});
