/*
 * Takes a pulse through its life from both sides: Mara answers one that Ines has, and Juno sets,
 * reads and ends her own. The browser plays the person signed in, while `act` sends requests under
 * a given name and brings the keys that addresses need. Both tests let a POST fail once and then
 * find the typed text still there.
 */
import { expect, type Page, type Route } from '@playwright/test';

import { act, control } from './control';
import { signInQuietly } from './signIn';
import { test } from './visitors';

/**
 * Just the next POST to this path fails. It belongs right before the click that should meet it,
 * and the second try then goes through.
 */
const failOnce = (page: Page, path: string) =>
  control(page, '/faults', { path, method: 'POST', status: 500, times: 1 });

test('a pulse is answered once; only its owner can end it', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
  const ines = await act(page, 'ines', '/peeps/{me}/profile');
  await page.goto(`/peeps/${ines.pk}`);
  const pulse = page.getByRole('button', { name: 'Up for a night swim' });
  await pulse.click();
  const send = page.getByRole('button', { name: 'send' });
  const answer = page.getByPlaceholder('Add your response here');
  await answer.fill('   ');
  await expect(send).toBeDisabled();
  await answer.fill('Me! Where?');
  await failOnce(page, '/responses');
  await send.click();
  await page.getByRole('button', { name: 'CLOSE' }).click();
  await expect(page.getByText('Your response couldn’t be sent. What you wrote is kept.')).toBeVisible();
  await pulse.click();
  await expect(answer).toHaveValue('Me! Where?');
  await send.click();
  await expect(page.getByText(/^You responded to Ines's Pulse/)).toBeVisible();
  await page.getByRole('button', { name: 'got it' }).click();
  await pulse.click();
  await expect(page.getByText("You've already responded to this Pulse.")).toBeVisible();
  await expect(answer).toBeHidden();

  await page.goto(`/pulses/${ines.pulse.pk}`);
  // This also proves that the page has loaded; the check for the missing button below would pass
  // on an empty page.
  await expect(page.getByText(/^Expires in \d\d:\d\d:\d\d$/)).toBeVisible();
  await expect(page.getByText('Me! Where?')).toBeVisible();
  await expect(page.getByRole('button', { name: 'expire pulse' })).toBeHidden();
});

test('a pulse that could not be set keeps its text; its answers outlive it', async ({ page }) => {
  await signInQuietly(page, 'Juno');
  await page.getByRole('tab', { name: /^Profile/ }).click();
  await page.getByRole('button', { name: 'Set your pulse' }).click();
  const text = page.getByRole('textbox', { name: 'Write Your Pulse' });
  const set = page.getByRole('button', { name: 'Set Pulse' });
  await expect(set).toBeDisabled();
  await text.fill('New here, who shows me the bay?');
  // The text has 31 characters, so 9 fits a count of what is left of 40.
  await expect(page.getByText('9', { exact: true })).toBeVisible();
  await failOnce(page, '/pulses');
  await set.click();
  await expect(page.getByText(/^Your Pulse couldn’t be set/)).toBeVisible();

  // It will show itself to whoever looked at another tab of their page, too.
  await page.getByRole('tab', { name: /Post/ }).click({ force: true });
  await page.getByRole('tab', { name: 'Feed' }).click();
  await page.getByRole('tab', { name: 'People' }).click();
  await page.getByRole('button', { name: 'Your pulse', exact: true }).click();
  await expect(text).toHaveValue('New here, who shows me the bay?');
  // The page below asks before the pulse is set, and hears of it afterwards.
  await control(page, '/faults', { path: '/pulses', method: 'POST', delay_ms: 500 });
  // Fetches the profile at once but hands it over only after the answer to the new pulse, so the
  // page gets an outdated profile last. The delay of 500 ms matters here: an answer that came
  // before the wait began would be missed.
  const hold = async (route: Route) => {
    const response = await route.fetch();
    await page.waitForResponse(/pulses$/);
    await route.fulfill({ response });
  };
  // Only the first profile request is held; later ones pass untouched.
  await page.route('**/profile?*', hold, { times: 1 });
  await set.click();
  const own = page.getByRole('button', { name: 'New here, who shows me the bay?' });
  // The outdated profile must not push the new pulse off the page.
  await expect(own).toBeVisible();
  // The key is read only after the pulse has shown itself, since the answers are addressed by it.
  const { pulse } = await act(page, 'juno', '/peeps/{me}/profile');
  await act(page, 'theo', `/pulses/${pulse.pk}/responses`, { text: 'I have a boat' });

  await own.click();
  await expect(page.getByText('I have a boat', { exact: true })).toBeVisible();
  await expect(page.getByText('1 Response', { exact: true })).toBeVisible();
  // This answer arrives while the page is open, so list and count must follow without a load.
  await act(page, 'vera', `/pulses/${pulse.pk}/responses`, { text: 'And I have the oars' });
  await expect(page.getByText('And I have the oars', { exact: true })).toBeVisible();
  await expect(page.getByText('2 Responses', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'expire pulse' }).click();
  // Without `exact`, the name would match "expire pulse" as well.
  await page.getByRole('button', { name: 'Expire', exact: true }).click();
  await expect(page.getByText('Expired', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: 'expire pulse' })).toBeDisabled();
  await expect(page.getByText('I have a boat', { exact: true })).toBeVisible();
});
