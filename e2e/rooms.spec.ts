/*
 * Leads people through rooms under `/spaces/` and checks what they see when a room opens, when
 * others walk and talk, when a picture is placed, and when they come back from elsewhere. Where
 * two people meet, `goTo` gives each a browser context of their own, and what one does is checked
 * on the other's page. A visible floor means that someone is inside; a text beginning with "Starts
 * in" means that the room is still shut.
 */
import { expect as expectSoon, type Page } from '@playwright/test';

import { prepareSleep } from './away';
import { control } from './control';
import { swipe } from './finger';
import { signInQuietly } from './signIn';
import { haveRoomsAlone, test, type OpenBrowser } from './visitors';

// Two browsers share one machine here.
const expect = expectSoon.configure({ timeout: 60_000 });
// Four times the limit of one expectation, so that a slow one can fail by itself before the whole
// test runs out.
test.describe.configure({ timeout: 240_000 });

const LISTENING_ROOM = 1;
const LANTERN_NIGHT = 3;

/**
 * Signs the person in on a fresh context and hands back the page, already sent to the room. Two
 * people on one context would share cookies and storage.
 */
async function goTo(openBrowser: OpenBrowser, person: string, room: number) {
  const context = await openBrowser();
  const page = await context.newPage();
  await signInQuietly(page, person, {}, `/spaces/${room}`);
  return page;
}

/**
 * `exact` counts for strings only; a pattern such as `/^Palm/` is matched as it stands.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const floor = (page: Page) => page.getByTestId('floor');

test('a room opens at its time; its people see one another walk and hear their words', async ({
  openBrowser,
}) => {
  const mara = await goTo(openBrowser, 'Mara', LANTERN_NIGHT);
  const countdown = mara.getByText(/^Starts in \d\d:\d\d/);
  await expect(countdown).toBeVisible();
  // By the clock of this device it would have begun.
  await mara.clock.setSystemTime(Date.now() + 28 * 3_600_000);
  // The new load makes the page work out the countdown with its clock 28 hours ahead.
  await mara.goto(`/spaces/${LANTERN_NIGHT}`);
  await expect(countdown).toBeVisible();
  await button(mara, 'rsvp').click();
  await button(mara, 'ok').click();
  await expect(button(mara, 'rsvped')).toBeVisible();

  // This time comes from the test's own process, so the clock moved ahead in Mara's page doesn't
  // touch it.
  const open_period = { lower: new Date().toISOString(), upper: '2999-01-01T00:00:00.000Z' };
  const data = { space: LANTERN_NIGHT, changes: { open_period } };
  await mara.request.post('/control/space', { data });
  // What was open from the beginning has no entrance.
  const theo = await goTo(openBrowser, 'Theo', LANTERN_NIGHT);
  await expect(floor(theo)).toBeVisible();
  await mara.goto(`/spaces/${LANTERN_NIGHT}`);
  await expect(floor(mara)).toBeVisible();

  await button(mara, 'chat').click();
  await mara.getByRole('textbox', { name: 'Say something' }).fill('A lantern for everybody');
  await mara.keyboard.press('Enter');
  await expect(theo.getByText('A lantern for everybody')).toBeVisible();

  // Mara's place is measured on Theo's page, before she taps on hers. If she stood at 150 there,
  // she must get past 250.
  const before = await button(theo, 'Mara').boundingBox();
  await mara.touchscreen.tap(340, 640);
  await expect
    .poll(async () => (await button(theo, 'Mara').boundingBox())?.x)
    .toBeGreaterThan((before?.x ?? 0) + 100);

  await button(mara, 'Leave').click();
  await expect(button(theo, 'Mara')).toHaveCount(0);
});

test('staff place a picture in a room and take it away again, and return from a closed one beside it', async ({
  openBrowser,
}) => {
  const sam = await goTo(openBrowser, 'Sam', LANTERN_NIGHT - 1);
  await expect(floor(sam)).toBeVisible();
  const palms = floor(sam).locator('img[src*="graphics-02"]');
  await button(sam, 'Decorate').click();
  // The test only needs the chooser to open; no file is given to it.
  const picker = sam.waitForEvent('filechooser');
  await sam.getByText('Choose your own photo').click();
  await picker;
  await button(sam, /^Palm/).click();
  // A finger that misses the picture while it pinches places nothing.
  await swipe(sam, { x: 360, y: 620 }, -60, -60);
  await expect(sam.getByText('Tap in Space to place, pinch to resize')).toBeVisible();
  await sam.getByRole('img', { name: 'Picture to place' }).tap();
  // Exactly one also rules out that the swipe had placed a picture before the tap.
  await expect(palms).toHaveCount(1);

  // A press held for 900 ms, not a short tap, brings up the choice to remove.
  await palms.click({ delay: 900 });
  await button(sam, 'remove').click();
  await expect(palms).toHaveCount(0);

  const portal = floor(sam).getByText('Lantern Night Online');
  // The first steps only lead there.
  await expect(async () => {
    // The box is read anew on every try, because the portal's place on the screen can change with
    // each step.
    const { x = 0, y = 0, width = 0, height = 0 } = (await portal.boundingBox()) ?? {};
    // A portal whose middle lies at 540 is tapped at 380, which leads towards it.
    await sam.touchscreen.tap(Math.min(x + width / 2, 380), y + height / 2);
    // The short limit replaces the 60 seconds, so the next step follows soon.
    await expect(sam.getByText(/^Starts in/)).toBeVisible({ timeout: 2000 });
  }).toPass();
  await button(sam, 'back').click();
  await expect(floor(sam)).toBeVisible();
});

test('after a phone has slept, a room goes on though its line was lost without a word', async ({
  page,
  context,
}) => {
  // Has to be set up before signing in, so that it is there when the page opens its lines.
  const sleep = await prepareSleep(context, /\/(push|ws\/)/);
  await signInQuietly(page, 'Mara', {}, `/spaces/${LISTENING_ROOM}`);
  await expect(button(page, 'chat')).toBeVisible();
  await sleep(page);
  await expect(async () => {
    // The line is said again on every try, since one said while the connection is dead may never
    // arrive. Several can therefore show up, hence `first()` below.
    await control(page, '/space', { space: LISTENING_ROOM, line: 'The next record is on' });
    await expect(page.getByText('The next record is on').first()).toBeVisible({ timeout: 1000 });
  }).toPass({ timeout: 30_000 });
});

test('back from a page that somebody’s card has led to shows the card again', async ({ openBrowser }) => {
  const mara = await goTo(openBrowser, 'Mara', LANTERN_NIGHT - 1);
  await button(mara, 'Ayla').click();
  await button(mara, 'Early Swimmer').click();
  await button(mara, 'go to community').click();
  await expect(mara.getByRole('tab', { name: 'Forum' })).toBeInViewport();
  // The first step back brings the card, the second closes it and leaves the room.
  await mara.goBack();
  await expect(mara.getByRole('dialog', { name: 'Profile' })).toBeInViewport();
  await mara.goBack();
  await expect(mara.getByRole('dialog', { name: 'Profile' })).toBeHidden();
  await expect(floor(mara)).toBeVisible();
});

test('the app that is rooms alone opens its sheet again after a restart, and follows links to other rooms', async ({
  page,
}) => {
  // Comes before signing in, so that the app already starts in this form.
  await haveRoomsAlone(page);
  await signInQuietly(page, 'Mara');
  await button(page, 'Mara’s Space').click();
  const search = page.getByRole('searchbox', { name: 'Search Spaces and Users' });
  await expect(search).toBeInViewport();
  await page.reload();
  await expect(search).toBeInViewport();

  await page.goto(`/spaces/${LANTERN_NIGHT}`);
  await expect(page.getByText(/^Starts in/)).toBeInViewport();
  await page.goBack();
  await expect(button(page, 'Mara’s Space')).toBeInViewport();

  // Here "Leave" asks about logging out, and "Cancel" keeps Mara signed in for the rest of the
  // test.
  await button(page, 'Leave').click();
  await expect(page.getByText('Are you sure you want to log out?')).toBeVisible();
  await button(page, 'Cancel').click();
  await page.goto('/convos');
  await page.getByRole('button', { name: /Sunrise Swim & Soup/ }).click();
  await expect(page.getByRole('textbox', { name: 'Send a message' })).toBeInViewport();
  await button(page, 'Close').click();
  // The restart comes after the conversation was closed, and the sheet must still open from the
  // room.
  await page.reload();
  await button(page, 'Mara’s Space').click();
  await expect(search).toBeInViewport();

  // What are tabs elsewhere are pages here.
  await page.goto('/potentials');
  await page.getByRole('tab', { name: 'Local' }).click();
  await expect(page.getByText('to Zephora Local').first()).toBeInViewport();
  await button(page, 'Back').click();
  await expect(search).toBeInViewport();
});
