/*
 * Goes through the settings: notification switches, deletion of the account, a new email address,
 * the rating card, blocked people, the tutorial and logging out. Each test starts with
 * openSettings, which signs somebody in and ends on that screen. `fault` makes the server fail a
 * single request, so it is set shortly before the press that should meet it, and the same press
 * afterwards succeeds. What the server was sent is read back through sentSwitches, so the switches
 * are checked on the screen and in the requests.
 */
import { expect, type Page } from '@playwright/test';

import { act, control, requestsTo } from './control';
import { signInQuietly } from './signIn';
import { test } from './visitors';

/**
 * A day is 1440 of these, 86,400,000 ms; the 15 days of the rating test come to 1,296,000,000 ms.
 */
const MINUTE_MS = 60_000;
const DAY_MS = 1440 * MINUTE_MS;

test.beforeEach(async ({ context }) => {
  // A Chromium without windows refuses notices, whatever it is told to permit.
  await context.addInitScript(() => Object.defineProperty(Notification, 'permission', { value: 'granted' }));
});

/**
 * Slice name first, then the fields to change in it. signInQuietly merges them, so fields that
 * aren't named keep what the app had stored.
 */
type Slices = Record<string, Record<string, unknown>>;

/** Signs somebody in who has seen all hints and prompts, and opens their settings. */
async function openSettings(page: Page, person: string, slices: Slices = {}) {
  // Slices have to be handed over here: they are written to the storage while the app isn't
  // running, and it reads them when it starts.
  await signInQuietly(page, person, slices);
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await settings(page).click();
  await expect(row(page, 'Log Out')).toBeVisible();
}

/**
 * openSettings above uses these constants before they are declared in the text. That works because
 * it runs inside a test, when the whole module has been loaded.
 */
const settings = (page: Page) => page.getByRole('button', { name: 'Settings' });
/**
 * Without `exact`, Playwright accepts any name that contains the text, in upper or lower case. A
 * row whose name goes on after its title, such as the one for the email, therefore needs a pattern
 * instead.
 */
const row = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const back = (page: Page) => page.getByRole('button', { name: 'Back' });
const dialog = (page: Page) => page.getByRole('dialog');
/**
 * `data` is spread last, so a caller can replace the status or the number of times as well as name
 * the path.
 */
const fault = (page: Page, data: object) => control(page, '/faults', { status: 500, times: 1, ...data });

/** The switches that the profile was sent, one record a request. */
async function sentSwitches(page: Page) {
  // A body of `{ notifications_for_likes: false, other: 1 }` becomes `{ notifications_for_likes:
  // false }`. One without such a key, or no body at all, becomes `{}` and is dropped, so other
  // changes to the profile don't disturb the comparison.
  return (await requestsTo(page, 'PATCH', '/profile'))
    .map(({ body }) =>
      Object.fromEntries(Object.entries(body ?? {}).filter(([key]) => key.startsWith('notifications_for'))),
    )
    .filter(switches => Object.keys(switches).length > 0);
}

test('each notification switch is its own, and tells the truth at the next visit', async ({ page }) => {
  await openSettings(page, 'Mara');
  await row(page, 'Notifications').click();
  const flip = (name: string) => page.getByRole('switch', { name });
  await flip('Upvote Notifications').click();
  await flip('Trending Notifications').click();
  // The whole list is compared: two presses make two requests in that order, each with its own
  // field. A request that carried both switches, or one too many, would fail here.
  await expect
    .poll(() => sentSwitches(page))
    .toEqual([{ notifications_for_likes: false }, { notifications_for_trending: false }]);

  await fault(page, { path: '/profile', method: 'PATCH' });
  await flip('Group Chat Messages').click();
  await expect(page.getByText('That didn’t work. Please try again.')).toBeVisible();
  // The press was refused by the server, so the switch has to return to where it was.
  await expect(flip('Group Chat Messages')).toBeChecked();

  // Opening the screen anew shows what was really saved: two switches off, and the third still on
  // because its request failed.
  await back(page).click();
  await row(page, 'Notifications').click();
  await expect(flip('Upvote Notifications')).not.toBeChecked();
  await expect(flip('Trending Notifications')).not.toBeChecked();
  await expect(flip('Group Chat Messages')).toBeChecked();
});

test('an account is deleted only on purpose, and is never lost by a failure', async ({ page }) => {
  await openSettings(page, 'Mara');
  await row(page, 'Request Deletion').click();
  const send = row(page, 'Delete My Account');
  // The word counts in capitals only; the small letters leave the button disabled.
  await dialog(page).getByRole('textbox').fill('delete');
  await expect(send).toBeDisabled();
  await dialog(page).getByRole('textbox').fill('DELETE');
  await send.click();

  await expect(dialog(page)).toContainText('Submit feedback');
  await dialog(page).getByRole('textbox').fill('I am moving to the sea');
  await fault(page, { path: '/deletion_request' });
  await row(page, 'Submit').click();
  await expect(page.getByText('Your feedback couldn’t be sent')).toBeVisible();
  // The text survives the failure, so the second "Submit" sends it without typing it again.
  await expect(dialog(page).getByRole('textbox')).toHaveValue('I am moving to the sea');
  await row(page, 'Submit').click();
  await expect(dialog(page)).toBeHidden();

  // With a request pending, the same row now offers to withdraw it. That fails once too, and the
  // dialog has to stay open for the second press.
  await row(page, 'Request Deletion').click();
  await fault(page, { path: '/deletion_request' });
  await row(page, 'Dont delete my account').click();
  await expect(page.getByText('Your deletion request couldn’t be withdrawn')).toBeVisible();
  await row(page, 'Dont delete my account').click();
  await expect(dialog(page)).toBeHidden();
  await row(page, 'Request Deletion').click();
  // Back at the first question, which shows that the withdrawal has taken effect.
  await expect(dialog(page)).toContainText('Are you sure');
});

test('only the own account can renew a sign-in that is too old for a new address', async ({ page }) => {
  await openSettings(page, 'Sam');
  // Moves the server's clock by 600,000 ms, which makes the sign-in too old to change the address
  // without a new one.
  await control(page, '/clock', { ahead_ms: 10 * MINUTE_MS });
  await page.getByRole('button', { name: /^Email/ }).click();
  // Types nothing, so the second call also proves that the address is still in the field after the
  // wrong account was chosen.
  const update = async () => {
    await row(page, 'Update email').click();
    await row(page, 'Confirm').click();
  };
  await expect(row(page, 'Update email')).toBeDisabled();
  await dialog(page).getByRole('textbox').fill('sam@tacos.example');
  await update();
  await page.getByRole('button', { name: 'Theo' }).click();
  await expect(page.getByText('That is another account')).toBeVisible();
  await row(page, 'OK').click();
  await update();
  await page.getByRole('button', { name: 'Sam' }).click();
  await expect(page.getByText('Confirmation sent')).toBeVisible();
});

test('the rating card comes when it is due, and never after "Love it"', async ({ page }) => {
  await openSettings(page, 'Mara', {
    ratingPrompt: { actionScore: 3, hasRated: false, lastPromptedMs: Date.now() - 15 * DAY_MS },
  });
  await back(page).click();
  await expect(dialog(page)).toContainText('What do you think of Zephora?');
  // The card has to outlast this click, since "Love it" is pressed on it next.
  await page.mouse.click(200, 800);
  await row(page, 'Love it').click();
  await row(page, 'dismiss').click();
  // Repeats the way that brought the card up before. The settings button is awaited first, so that
  // the card is looked for on the screen where it would appear.
  await settings(page).click();
  await back(page).click();
  await expect(settings(page)).toBeVisible();
  await expect(dialog(page)).toBeHidden();
});

test('hints are replayed, a blocked person is forgiven, and one can leave', async ({ page }) => {
  await openSettings(page, 'Mara');
  // Blocks on the server before the list is opened, so that the list loads with somebody in it.
  await act(page, 'mara', '/peeps/7/block', {});
  await row(page, 'Block List').click();
  await row(page, 'unblock').click();
  await expect(page.getByText('no longer blocked')).toBeVisible();
  await row(page, 're-block').click();
  await row(page, 'unblock').click();
  // Pressing the message leads on to a screen with "More", hence the two steps back to the
  // settings.
  await page.getByText('no longer blocked').click();
  await expect(row(page, 'More')).toBeVisible();
  await back(page).click();
  await back(page).click();

  // Safari 16, the last one for some iPhones, lacks it.
  await page.evaluate(() => Reflect.deleteProperty(URL, 'canParse'));
  // No reload may come between the deletion above and this press: a new document would have
  // `canParse` again.
  await row(page, 'Frequently Asked Questions').click();
  await expect(page.getByRole('heading', { name: 'Questions & Answers' })).toBeVisible();
  await back(page).click();
  await row(page, 'Replay Tutorial').click();
  await expect(dialog(page)).toContainText('Tutorial Reset');
  await row(page, 'got it').click();
  // openSettings had marked the hints as seen, so their return is the work of the replay.
  await page.getByRole('tab', { name: /^Feed/ }).click();
  await expect(dialog(page)).toContainText('Welcome to Zephora!');
  await page.getByRole('button', { name: /^Local Events/ }).click();
  for (const hint of ['This is your Home Feed', 'Check out local next', 'Find events, festivals']) {
    // All three hints close with a button of the same name. Waiting for the text keeps a press
    // from landing on the one before.
    await expect(dialog(page)).toContainText(hint);
    await row(page, 'got it').click();
  }

  await page.goto('/settings');
  await row(page, 'Log Out').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Log Out' }).click();
  await expect(page.getByRole('button', { name: 'Sign in with Google' })).toBeVisible();
});
