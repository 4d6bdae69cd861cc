/*
 * These tests follow how people become friends, are invited or tagged, and drop out again, from
 * the address book to crews, stories and blocked or ended friendships. `row` finds a person in a
 * list and `button` a control, both only among what is visible, and the tests then check that
 * counts and choices agree with what was pressed. Where timing matters, a route changes or holds
 * back an answer, and it is set up before the press that asks for it.
 */
import { expect, type Page } from '@playwright/test';

import { leaveAndReturn } from './away';
import { openNotice } from './control';
import { tapJustBelow } from './finger';
import { signInQuietly } from './signIn';
import { test } from './visitors';

/**
 * The exact name keeps a longer one that contains it from matching. The filter leaves out copies
 * that are in the document but not shown.
 */
const row = (page: Page, name: string) =>
  page.getByRole('article', { name, exact: true }).filter({ visible: true });
/**
 * `exact` matters for strings only: Playwright ignores it when the name is a regular expression.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

test('the address book finds people to ask, and others who can be invited', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/friend_inviter');
  await button(page, 'Sync Contacts').click();
  // Not among the contacts that the server knew before.
  await tapJustBelow(row(page, 'Amara Obi').getByRole('button', { name: 'add friend' }));
  await expect(row(page, 'Amara Obi').getByRole('button', { name: 'requested' })).toBeVisible();
  await page.getByPlaceholder('Search Your Contacts').fill('gus');
  await expect(row(page, 'Amara Obi')).toHaveCount(0);
  await expect(row(page, 'Gus Piano').getByRole('button', { name: 'invite' })).toBeEnabled();
});

test('somebody whose number one has just saved is there when one returns', async ({ page }) => {
  // A tall window gives a long list room, so that the rows can be seen without scrolling.
  await page.setViewportSize({ width: 390, height: 3000 });
  await signInQuietly(page, 'Mara', {}, '/friend_inviter');
  await button(page, 'Sync Contacts').click();
  await expect(row(page, 'Gus Piano')).toBeVisible();
  const newcomer = {
    recordID: 'new',
    givenName: 'Zed',
    familyName: 'Newcomer',
    phoneNumbers: [{ number: '+15550199' }],
  };
  // The route is added only while the page is left. The first sync has therefore seen the list
  // without the newcomer, and only a second reading on return can bring him.
  await leaveAndReturn(page, () =>
    page.route('**/device/contacts', async route => {
      const response = await route.fetch();
      await route.fulfill({ response, json: [...(await response.json()), newcomer] });
    }),
  );
  await expect(row(page, 'Zed Newcomer')).toBeVisible();
});

test('the inbox counts down as requests are answered, and only when they are', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/friend_inviter');
  await button(page, 'Friend requests, 2').click();
  // Just the first answer fails. The row must still offer `accept` afterwards, and the second
  // press reaches the server.
  await page.route('**/friend_requests/*', route => route.fulfill({ status: 503, json: {} }), { times: 1 });
  const accept = row(page, 'Fatima').getByRole('button', { name: 'accept' });
  await accept.click();
  await expect(page.getByRole('status').filter({ visible: true })).toBeVisible();
  await accept.click();
  await expect(row(page, 'Fatima').getByText('ACCEPTED')).toBeVisible();
  await row(page, 'Noa').getByRole('button', { name: 'ignore' }).click();
  await expect(row(page, 'Noa').getByText('IGNORED')).toBeVisible();
  await page.getByText('Outgoing', { exact: true }).click();
  await expect(row(page, 'Walter').getByText('PENDING')).toBeVisible();
  await button(page, 'Back').click();
  // An exact name without a number means that nothing is left to count: of two requests one was
  // accepted and one ignored.
  await expect(button(page, 'Friend requests')).toBeVisible();
});

test('a crew is filled from contacts and matches, everybody once', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/crews');
  await page.getByRole('button', { name: /Tent number nine/ }).click();
  await button(page, 'Invite').click();
  await button(page, 'Sync Contacts').click();
  await row(page, 'Amara Obi').getByRole('button', { name: 'Add' }).click();
  // The second press may neither add her twice nor take her out. With Juno the count is 2; it
  // would be 3 or 1 otherwise.
  await row(page, 'Amara Obi').getByRole('button', { name: 'Add' }).click();
  await page.getByRole('tab', { name: 'Matches' }).click();
  await row(page, 'Juno').getByRole('button', { name: 'Add' }).click();
  await expect(button(page, 'clear (2)')).toBeVisible();
  const invited: number[] = [];
  await page.route('**/create_crew', async route => {
    invited.push(route.request().postDataJSON().peep_ids.length);
    // Somebody else comes to mind while the first invitations are on their way.
    if (invited.length === 1) await row(page, 'Zola').getByRole('button', { name: 'Add' }).click();
    await route.continue();
  });
  await button(page, 'Send Invites').click();
  // Only those who were in the request may be cleared. Zola stays, and the second request carries
  // her alone, hence `[2, 1]`.
  await expect(button(page, 'clear (1)')).toBeVisible();
  await button(page, 'Send Invites').click();
  await expect(button(page, 'Send Invites')).toHaveCount(0);
  expect(invited).toEqual([2, 1]);
  await expect(page.getByPlaceholder('Send a message')).toBeVisible();
});

test('friends and contacts are tagged on a story, which never offers who is there already', async ({
  page,
}) => {
  await signInQuietly(page, 'Juno', {}, '/plans/create_story');
  await button(page, 'NEXT').click();
  await page.getByText('Tag Friends').click();
  const chooser = page.getByRole('dialog', { name: 'Tag friends' });
  const choice = (name: string) => chooser.getByRole('checkbox', { name, exact: true });
  // Presses far to the right in the row, 320 pixels from its left edge, so the whole row has to
  // react and not just its beginning.
  const atItsEnd = { position: { x: 320, y: 20 } };
  await choice('Noor').click(atItsEnd);
  await choice('Vera').click(atItsEnd);
  // A second press takes Noor out again. Vera alone brings no `will notify`; Gus, who comes from
  // the contacts, does.
  await choice('Noor').click(atItsEnd);
  await expect(chooser.getByText('will notify')).toHaveCount(0);
  await chooser.getByPlaceholder('Search Friends and Contacts').fill('gus');
  await choice('Gus Piano').click(atItsEnd);
  await expect(chooser.getByText('will notify')).toBeVisible();
  await button(page, 'Add to Plan').click();
  await expect(button(page, 'Remove Vera')).toBeVisible();
  await expect(button(page, 'Remove Gus')).toBeVisible();
  await expect(button(page, 'Remove Noor')).toHaveCount(0);

  await page.getByText('Tag Friends').click();
  // Whoever was taken out is offered again, while Vera, who is tagged, is not.
  await expect(choice('Noor')).toBeVisible();
  await expect(choice('Vera')).toHaveCount(0);
});

test('a menu closes when a notice leads away from what it is about', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/peeps/2');
  await button(page, 'More').click();
  await expect(button(page, 'Block Theo')).toBeVisible();
  await openNotice(page, 'mara', 'zephora://plans/19');
  await expect(button(page, 'Block Theo')).toHaveCount(0);
  // The menu must not be waiting on the page one comes back to, either.
  await button(page, 'Back').click();
  await expect(button(page, 'Open Chat')).toBeVisible();
});

test('whoever is a friend no more leaves the friends’ weekly stories', async ({ page }) => {
  await signInQuietly(page, 'Mara');
  await page.getByRole('tab', { name: 'Friends' }).click();
  const stories = page.getByRole('button', { name: /’s week$/ }).filter({ visible: true });
  // `hasText` ignores case, so 'theo' is found however it is written.
  await expect(stories.filter({ hasText: 'theo' })).toBeVisible();
  await openNotice(page, 'mara', 'zephora://peeps/2');
  await button(page, 'More').click();
  await button(page, 'Unfriend Theo').click();
  await button(page, 'Yes').click();
  await expect(button(page, 'add friend')).toBeVisible();
  await button(page, 'Back').click();
  // Ines is looked for first. A row that isn't drawn yet has no Theo in it, either, and the next
  // check would pass too early.
  await expect(stories.filter({ hasText: 'ines' })).toBeVisible();
  await expect(stories.filter({ hasText: 'theo' })).toHaveCount(0);
});
