import { expect, type Locator, type Page } from '@playwright/test';
import { readFileSync } from 'node:fs';

import { act } from './control';
import { letServerLie } from './lying';
import { signInQuietly } from './signIn';
import { test } from './visitors';

interface Screen {
  name: string;
  /** Pressed one after the other to get there. */
  tabs?: (string | RegExp)[];
  /** Or the link that leads there, such as "/bubbles/4"; "Match", "Huddle" and "Gathering" stand for a chat of Mara's. */
  path?: string;
  /** What the screen shows of records that are in order. */
  shows: (page: Page) => Locator;
  /** What the app has stored. */
  slices?: Record<string, Record<string, unknown>>;
}

const articles = (page: Page) => page.getByRole('article');
const times = (page: Page) => page.getByText(/ ago$/);
const dated = (page: Page) => page.getByRole('button', { name: /20\d\d/ });
const wayBack = (page: Page) => page.getByRole('button', { name: 'Back' });
/** More than what the whole app offers once it has broken. */
const wayOn = (page: Page) =>
  page.getByRole('button', { name: /^(?!Try Again|Log Out)/ }).or(page.getByRole('tab'));

const screens: Screen[] = [
  { name: 'home', shows: articles },
  { name: 'local', tabs: ['Local'], shows: articles },
  { name: 'friends', tabs: ['Friends'], shows: articles },
  { name: 'chats', tabs: [/^Chats/], shows: times },
  { name: 'notifications', tabs: [/^Notifications/], shows: times },
  { name: 'profile', tabs: [/^Profile/], shows: page => page.getByRole('button', { name: 'Settings' }) },
  {
    name: 'the map',
    slices: { devSettings: { zadavIsVisible: true } },
    tabs: ['Map'],
    shows: page => page.getByText(/[1-9]\d* cached/),
  },
  {
    name: 'a city in the map’s sheet',
    slices: { devSettings: { zadavIsVisible: true }, user: { currentZadavPk: 13 } },
    tabs: ['Map'],
    shows: page => page.getByText(/mutual friend/),
  },
  { name: 'a forum', path: '/bubbles/7', shows: articles },
  { name: 'a post and its comments', path: '/forum_threads/1', shows: articles },
  { name: 'event requests', path: '/bubble_suggestions', shows: wayBack },
  { name: 'a person', path: '/peeps/12', shows: page => page.getByRole('tab', { name: 'Recent' }) },
  { name: 'one’s own activity', path: '/own_content', shows: wayBack },
  { name: 'their friends', path: '/peeps/12/friends', shows: articles },
  { name: 'friend requests', path: '/friend_requests', shows: wayBack },
  { name: 'phone contacts', path: '/friend_inviter', shows: articles },
  { name: 'events to look through', path: '/explore/events', shows: articles },
  { name: 'festivals to look through', path: '/explore/festivals', shows: dated },
  { name: 'gatherings', path: '/gatherings?bubblePk=1', shows: wayBack },
  { name: 'crews', path: '/crews?bubblePk=1', shows: wayBack },
  { name: 'a live room', path: '/spaces/1', shows: page => page.getByRole('button', { name: 'Leave' }) },
];

/** What the links of pages about a record lead to in the sample town. Where nothing stands, it is the first one. */
const sampleIds: Record<string, string | number> = {
  bubbleId: 5,
  peepId: 12,
  peepHandle: 'jonas',
  convoPk: 'Match',
  huddlePk: 'Huddle',
  huddleId: 'Huddle',
  gatheringPk: 'Gathering',
};

const WITHOUT_RECORDS = /create|verify|confirm|auth|settings|qr/;

/** Wherever else a link leads. Whatever the records say, there is a way back, or on. */
const linkedPages = [...readFileSync('app/navigation/links.ts', 'utf8').matchAll(/^ {2}'(\/.*)':/gm)]
  .filter(([, link]) => !WITHOUT_RECORDS.test(link))
  .map(([, link]): Screen => {
    const path = link.replaceAll(/:(\w+)/g, (_, name) => String(sampleIds[name] ?? 1));
    // A community's editor opens for those alone that the app knows by then.
    const isPage = link.includes(':') && !link.startsWith('/bubble_edit');
    return { name: link, path, shows: isPage ? wayBack : wayOn };
  })
  .filter(({ path }) => !screens.some(screen => screen.path === path));

interface Chat {
  pk: number;
  _model_type: string;
}

async function withChat(page: Page, path: string): Promise<string> {
  const { results } = (await act(page, 'mara', '/peeps/{me}/convos?limit=100')) as { results: Chat[] };
  return path.replace(/Match|Huddle|Gathering/, type =>
    String(results.find(({ _model_type }) => _model_type === type)?.pk),
  );
}

/** Opens the screen; the server lies, and `isTold` waits for all of it. */
async function see(page: Page, isTold: () => Promise<void>, { tabs = [], path = '/', shows }: Screen) {
  await page.goto(await withChat(page, path));
  for (const next of tabs) await page.getByRole('tab', { name: next }).click();
  const shown = expect(shows(page).filter({ visible: true }).first());
  await shown.toBeVisible({ timeout: 30_000 });
  // The way back is there before the record is.
  if (shows === wayBack || shows === wayOn) await isTold();
  await shown.toBeVisible({ timeout: 30_000 });
}

// The page may still be asking when everything has been seen.
test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

for (const screen of screens)
  test(`half of the records are nonsense, and there is still something to see: ${screen.name}`, async ({
    page,
  }) => {
    await signInQuietly(page, 'Mara', screen.slices, '/media/oko.jpg');
    await see(page, await letServerLie(page, 1), screen);
  });

// Signing in takes longer than looking at a page.
const SHARES = 8;
for (let share = 0; share < SHARES; share++)
  test(`half of the records are nonsense, and links still lead somewhere, ${share + 1} of ${SHARES}`, async ({
    page,
  }) => {
    test.slow();
    await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
    const isTold = await letServerLie(page, 1);
    for (const screen of linkedPages.filter((_, index) => index % SHARES === share))
      await test.step(screen.name, () => see(page, isTold, screen));
  });
