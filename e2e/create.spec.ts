/*
 * These tests make posts, albums, group chats and events through the page, and then look for the
 * result in a list, on the screen or among what the server holds. The path is much the same in
 * most of them: a person signs in, a fault, a delay or a dropped answer is arranged, the form is
 * sent, and the test leaves or tries again. What matters is that the words typed last survive and
 * that a repeated attempt doesn't leave a second copy. Faults and routes have to be in place
 * before the press that sends the form, since they apply to requests made afterwards.
 */
import { expect } from '@playwright/test';

import { act, control, dropAnswer, requestsTo } from './control';
import { swipe } from './finger';
import { chooseFromLibrary } from './library';
import { signInQuietly } from './signIn';
import { test } from './visitors';

test('what one makes is found again among one’s own things', async ({ page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  // Gives the ISO time that lies so many hours ahead: `hour(3.1)` is three hours and six minutes
  // from now.
  const hour = (hours: number) => new Date(Date.now() + hours * 3600_000).toISOString();
  await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
  // The extra 0.1 leaves six minutes to reach the text. With exactly 3, less than three hours
  // would remain by the time the page shows them.
  await control(page, '/config', { PLAN_CREATION_START: hour(3.1), PLAN_CREATION_END: hour(30) });
  await page.goto('/profile');
  await button('Create').click();
  await expect(page.getByText('Plans open in 3 hours')).toBeVisible();
  await button('Post').click();
  for (const text of ['Lost: one glove', 'Lost: one left glove']) {
    await page.getByPlaceholder('Tap to write').fill(text);
    // The pattern ends with the path, so it catches the sending of a post but not the page
    // `/forum_threads/create`. Up to eight requests lose their answer, which leaves room for the
    // page to repeat itself before it gives up and shows the message.
    await page.route('**/forum_threads', dropAnswer, { times: 8 });
    await button('POST').click();
    await expect(page.getByText('Your post may not be sent yet: no answer came.')).toBeVisible();
  }
  // This loads the page anew, so the draft must have been kept somewhere that outlives it. What
  // comes back has to be the second wording, not the first.
  await page.goto('/forum_threads/create');
  await expect(page.getByPlaceholder('Tap to write')).toHaveValue('Lost: one left glove');
  await page.getByPlaceholder('Tap to write').fill('Lost: one left woollen glove');
  await button('POST').click();
  await expect(page.getByPlaceholder('Tap to write')).toBeHidden();
  await page.goto('/profile');

  await button('Settings').click();
  await page.getByText('My Stuff', { exact: true }).click();
  // A list given to `toHaveText` checks the number as well as the words. Three wordings were sent,
  // two of them without an answer, and exactly one post with the last wording may be left.
  await expect(page.getByText(/^Lost: one/).filter({ visible: true })).toHaveText([
    'Lost: one left woollen glove',
  ]);
  const albums = button('Your Album');
  await expect(albums).toHaveCount(1);
  await button('Create an album for any of your events').first().click();
  await expect(page.getByText('Choose an event to add to your album!')).toBeVisible();
  await page.getByText('Northern Echo').last().click();
  // Expects the panel with the photo button to be open already, which is why `Add` is pressed
  // before the later calls.
  const addPhoto = async () => {
    await button('Choose a photo or video').click();
    await chooseFromLibrary(page, 'server/seeds/media/events-01.jpg');
    await button('add to album').click();
  };
  await addPhoto();
  await expect(albums).toHaveCount(2);

  await albums.first().click();
  await button('Add').click();
  // Only the first upload is slowed, by 1.5 seconds. The panel is closed and opened again and a
  // second photo is added while the first may still be on its way. With the photo that started the
  // album, that makes three.
  await control(page, '/faults', { path: '/forum_threads', method: 'POST', delay_ms: 1500, times: 1 });
  await addPhoto();
  await button('Close').first().click();
  await button('Add').click();
  await addPhoto();
  await expect(page.getByRole('article', { name: 'Photo' })).toHaveCount(3);
  const sent = await requestsTo(page, 'POST', '/forum_threads');
  // The posts about the glove went to the same path, so only the last three requests are compared.
  // The values are the strings 'true', not booleans.
  expect(sent.slice(-3).map(({ body }) => body?.album_only)).toEqual(['true', 'true', 'true']);
});

test('a menu can be pulled down by the lower edge of its handle, too', async ({ page }) => {
  await signInQuietly(page, 'Theo');
  await page.getByRole('button', { name: 'Create', exact: true }).filter({ visible: true }).click();
  const title = page.getByRole('heading', { name: 'Create', exact: true });
  await expect(title).toBeInViewport({ ratio: 1 });
  // `boundingBox` doesn't wait for a moving element to come to rest, as a click would, so the menu
  // gets half a second before it is measured.
  await page.waitForTimeout(500);
  // The finger lands 4 pixels above the title. If the title begins at 120, it goes down at 116 and
  // is lifted at 416.
  await swipe(page, { x: 195, y: ((await title.boundingBox())?.y ?? 0) - 4 }, 0, 300);
  await expect(title).toBeHidden();
});

test('whoever leaves a form while it saves finds it again, until it is saved', async ({ page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  const name = page.getByLabel('Group Chat Name');
  const open = async () => {
    await button('Create').first().click();
    await button('Group Chat').click();
  };
  await signInQuietly(page, 'Mara');
  await open();
  await name.fill('Tuesday swimmers');
  await page.getByRole('radio', { name: 'Nothing' }).click();
  // The failure comes after half a second, so the step back happens while the request is still
  // open, and the message has to appear on the page beneath.
  await control(page, '/faults', { path: '/convos', method: 'POST', status: 500, delay_ms: 500, times: 1 });
  await button('CREATE').click();
  await page.goBack();
  await expect(page.getByText('Your group chat couldn’t be saved.')).toBeVisible();
  await open();
  await expect(name).toHaveValue('Tuesday swimmers');
  await button('CREATE').click();
  await expect(page.getByText('Tuesday swimmers').filter({ visible: true })).toBeVisible();
  await page.goBack();
  await open();
  // Once the chat is saved, the kept draft must be gone, or the next chat would begin with the old
  // name.
  await expect(name).toHaveValue('');

  await name.fill('Soup people');
  await page.getByRole('radio', { name: 'Question' }).click();
  await page.getByRole('textbox', { name: 'Question' }).fill('Tomato or lentil?');
  await button('CREATE').click();
  // The question typed in the form is now the label of the field for the answer.
  await page.getByRole('textbox', { name: 'Tomato or lentil?' }).fill('Lentil');
  await page.route('**/convos', dropAnswer, { times: 8 });
  await page.getByRole('button', { name: 'Join Group Chat' }).click();
  await expect(page.getByText('Your group chat may not be saved yet')).toBeVisible();
  // The first step back leaves the question, the second the form itself, so that `open` can start
  // from the `Create` button again.
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Join Group Chat' })).toBeHidden();
  await page.goBack();
  await open();
  // The name isn't typed again: the chat found below proves that the draft was kept. With
  // 'Nothing' chosen there is no question to answer before saving.
  await page.getByRole('radio', { name: 'Nothing' }).click();
  await button('CREATE').click();
  await expect(page.getByText('Soup people').filter({ visible: true })).toBeVisible();
  const { results } = await act(page, 'mara', '/peeps/{me}/convos?q=soup');
  const names = (results as { name: string }[]).map(chat => chat.name);
  // Had the unanswered attempt and this one each made a chat, the server would list two of the
  // same name.
  expect(names.filter(one => one === 'Soup people')).toHaveLength(1);

  await page.goBack();
  await open();
  await name.fill('Card players');
  await page.getByRole('radio', { name: 'Question' }).click();
  await page.getByRole('textbox', { name: 'Question' }).fill('Hearts or spades?');
  await button('CREATE').click();
  await page.getByRole('textbox', { name: 'Hearts or spades?' }).fill('Hearts');
  // No status is given here, only a delay of one second. The form is seen again with its name
  // while the chat is being saved, and closes when that is done.
  await control(page, '/faults', { path: '/convos', method: 'POST', delay_ms: 1000, times: 1 });
  await page.getByRole('button', { name: 'Join Group Chat' }).click();
  await page.goBack();
  await expect(name).toHaveValue('Card players');
  await expect(page.getByText('Your group chat is ready.')).toBeVisible();
  await expect(name).toBeHidden();
});

test('an event stands where and for whom it was made, and its maker may mute or leave it', async ({
  page,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  const create = async (action: string) => {
    // The wait begins before the click, since a quick answer could otherwise pass unheard.
    // `endsWith` keeps out requests to longer paths such as `/plans/7/join`.
    const answer = page.waitForResponse(
      response => response.request().method() === 'POST' && response.url().endsWith('/plans'),
    );
    await button(action).click();
    return (await answer).json();
  };
  // A negative number gives a time ahead: `hoursAgo(-20)` is twenty hours from now.
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
  const choosePlace = async () => {
    await button('Select Location').click();
    await page.getByText('The Listening Room').filter({ visible: true }).first().click();
  };
  await signInQuietly(page, 'Mara', {}, '/plans/create_live');
  await choosePlace();
  await page.getByRole('switch', { name: 'Friends Only' }).click();
  const live = await create("i'm here now");
  expect(live).toMatchObject({ visibility: 'FRIENDS' });
  const move = (lower: string, upper: string) =>
    control(page, '/act', {
      person: 'mara',
      method: 'PATCH',
      path: `/plans/${live.pk}`,
      body: { times: { lower, upper } },
    });
  await move(hoursAgo(3), hoursAgo(2));
  await page.goto(`/plans/${live.pk}`);
  await expect(page.getByText('ended 2 hours ago')).toBeVisible();
  // A moment after the move slightly less than twenty hours are left, which the page shows as 19h.
  await move(hoursAgo(-20), hoursAgo(-21));
  await page.goto(`/places/${live.place.pk}`);
  await expect(page.getByText('Mara, in 19h')).toBeVisible();

  await page.goto('/plans/create?bubble_id=7');
  await choosePlace();
  const name = page.getByRole('textbox', { name: 'Name' });
  await name.fill('Soup for some');
  // The first attempt gets no answer, and the name is changed before the second. The server must
  // end up with one event under the new name, which is why the search below accepts either.
  await page.route('**/plans', dropAnswer, { times: 8 });
  await button('create plan').click();
  await expect(page.getByText('Your event may not be saved yet')).toBeVisible();
  await name.fill('Soup for all');
  const event = await create('create plan');
  expect(event).toMatchObject({ bubble: 7 });
  await expect(page.getByText('Soup for all').filter({ visible: true }).first()).toBeVisible();
  const { results } = await act(page, 'mara', '/explore/events?limit=50');
  const names = (results as { name: string }[]).map(plan => plan.name);
  expect(names.filter(one => /^Soup for (some|all)/.test(one))).toEqual(['Soup for all']);

  await page.getByRole('tab', { name: 'People' }).click();
  await expect(page.getByText("That's everyone for now!")).toBeVisible();
  // Diego joins after the list of people was loaded. Going to the chat and back has to bring him
  // in without a new page load.
  await act(page, 'diego', `/plans/${event.pk}/join`, { active: 1 });
  await page.getByRole('tab', { name: 'Chat' }).click();
  await page.getByRole('tab', { name: 'People' }).click();
  await expect(page.getByText('@diego').filter({ visible: true })).toBeVisible();

  await button('More').last().click();
  await page.getByText('Notifications', { exact: true }).last().click();
  const isMuted = async () =>
    !(await act(page, 'mara', `/convos/${event.huddle_primary.pk}`)).notifications_enabled;
  // The switch may still be on its way to the server, so the question is repeated until the answer
  // is right.
  await expect.poll(isMuted).toBe(true);
  await page.getByText('Leave', { exact: true }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Leave' }).click();
  await expect(page.getByText(/^You just left Soup for all/)).toBeVisible();
});

test('a long description leaves the chat of an event on the screen', async ({ page }) => {
  await signInQuietly(page, 'Mara', {}, '/media/oko.jpg');
  // Thirty sentences of 49 characters and a last one of 13 make 1483. The last is different so
  // that the end of the text can be looked for.
  const description = `${'Doors open at eight, and the band plays at nine. '.repeat(30)}Bring a coat.`;
  await control(page, '/act', {
    person: 'camila',
    method: 'PATCH',
    path: '/plans/1',
    body: { description_public: description },
  });
  await page.goto('/plans/1');
  await page.getByRole('button', { name: 'more ▼' }).click();
  await expect(page.getByRole('tab', { name: 'Chat' })).toBeInViewport();
  // The text may not push the chat away, yet its end must still be within reach.
  await page.getByRole('button', { name: 'less ▲' }).scrollIntoViewIfNeeded();
  await expect(page.getByText('Bring a coat.')).toBeInViewport();
});

test('people to mention stand below a long post, and not behind the keyboard', async ({ page }) => {
  // The low window stands for the room that an open keyboard leaves.
  await page.setViewportSize({ width: 375, height: 407 });
  await signInQuietly(page, 'Mara', {}, '/forum_threads/create');
  const text = page.getByPlaceholder('Tap to write');
  await text.fill('What an evening. '.repeat(40));
  // `fill` puts in the text at once. The mention is typed key by key, as the suggestions are
  // expected to follow the typing.
  await text.pressSequentially('Thanks @the');
  await expect(page.getByRole('article', { name: 'Theo', exact: true })).toBeInViewport({ ratio: 1 });
});
