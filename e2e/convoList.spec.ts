/*
 * Browser tests for the list of chats: its filters and search, the place it is scrolled to, unread
 * marks, recent matches, failures, and group chats from founding to removal. Each test reaches the
 * list through `openChats`. Most changes then come from `act`, as another person or the same
 * person on another device, and the open page has to follow. `findChat` supplies the ids for this,
 * looked up from one person's side, where a chat between two bears the other's name. Before
 * something is expected to vanish, the tests mostly wait until it shows, since a row that never
 * came would count as hidden too.
 */
import { expect, type Page } from '@playwright/test';

import { leaveAndReturn } from './away';
import { act, control, findChat } from './control';
import { putFinger } from './finger';
import { signInQuietly } from './signIn';
import { test } from './visitors';

/**
 * A string matches part of the name, regardless of case.
 */
const chip = (page: Page, name: string) => page.getByRole('checkbox', { name });
/** A chat's row; the row of recent matches above it holds the same people. */
const row = (page: Page, text: string | RegExp) => page.getByRole('button', { name: text });

/**
 * The tab's name can go on after 'Chats', as in 'Chats, 1 new', so only its start is compared.
 * 'All convos' heads the list without filters; waiting for it gives the tests the same starting
 * point.
 */
async function openChats(page: Page, person: string) {
  await signInQuietly(page, person);
  // A key has no place on the screen, unlike all other presses here.
  await page.getByRole('tab', { name: /^Chats/ }).press('Enter');
  await expect(page.getByText('All convos')).toBeVisible();
}

test('the chats narrow to kinds, names, places and people nearby, and widen again', async ({ page }) => {
  await openChats(page, 'Mara');
  await chip(page, 'Event Chats').click();
  // The row that stays is checked first: it shows that there is a list at all before the other is
  // expected to be gone. A second press on the chip lifts the filter again.
  await expect(row(page, /Sunrise Swim & Soup/)).toBeVisible();
  await expect(row(page, /Lanternfall first-timers/)).toBeHidden();
  await chip(page, 'Event Chats').click();
  await expect(row(page, /Lanternfall first-timers/)).toBeVisible();

  const search = page.getByRole('searchbox', { name: 'Your Convos' });
  await search.fill('nobody at all');
  await expect(page.getByText('No results for "nobody at all" in your Convos')).toBeVisible();
  await search.fill('nina');
  await expect(page.getByText('All Results for "nina" (1)')).toBeVisible();
  // Nina ends the match while the search for her is on the screen, so its one result has to go
  // without a new search.
  await act(page, 'nina', '/peeps/{me}/unmatch', { match_id: await findChat(page, 'mara', 'Nina') });
  await expect(page.getByText('No results for "nina" in your Convos')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(search).toHaveValue('');

  await page.getByRole('button', { name: 'Filter' }).click();
  const distance = page.getByRole('slider', { name: 'Distance' });
  // 'Home' takes the slider to its lowest value, and one step up from there is 3 miles. This
  // doesn't depend on where it stood.
  await distance.press('Home');
  await distance.press('ArrowRight');
  await expect(page.getByText('within 3 miles')).toBeVisible();
  await page.getByRole('searchbox', { name: 'Search your events & communities' }).fill('lantern');
  await page.getByRole('button', { name: /^Lanternfall/ }).click();
  // The heading names both filters together. The number is left open, as it depends on who is in
  // the data.
  await expect(page.getByText(/^All Results in Lanternfall within 3 miles \(\d+\)$/)).toBeVisible();

  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('button', { name: 'clear filters' }).click();
  await expect(page.getByText('All convos')).toBeVisible();

  // A group that one leaves on another device is gone here, too.
  await expect(row(page, /Lanternfall first-timers/)).toBeVisible();
  // The id is fetched before leaving, while the group is still among Mara's chats.
  const left = await findChat(page, 'mara', 'Lanternfall first-timers');
  await act(page, 'mara', `/convos/${left}/leave`, {});
  await expect(row(page, /Lanternfall first-timers/)).toBeHidden();
  // One that begins there is here.
  await act(page, 'mara', '/convos', { name: 'Kayak people', join_req_type: 'NONE' });
  await expect(row(page, /Kayak people/)).toBeVisible();
});

// The list may have moved for a moment or for good, and checks that retry would pass before a late
// jump. That is why fixed pauses stand before the positions are read here.
test('whoever has read on keeps their place when they come back to the chats or to the app', async ({
  page,
}) => {
  await openChats(page, 'Mara');
  const last = page.getByText('PEOPLE HEYED YOU NEARBY');
  // One turn of the wheel may not reach the end, so turning and looking are repeated together
  // until it does. The wheel acts on what lies under the pointer, which is therefore put over the
  // list first. The short timeout keeps each round brief.
  await expect(async () => {
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, 3000);
    await expect(last).toBeInViewport({ timeout: 500 });
  }).toPass();
  // A double tap on the tab opens it, and doesn’t lead to its top.
  await page.getByRole('tab', { name: 'Feed' }).click();
  await page.getByRole('tab', { name: 'Chats' }).dblclick();
  await page.waitForTimeout(500);
  await expect(last).toBeInViewport();

  // The waiting starts before the app is left, so that the refresh on return can't slip by.
  // Nothing happens while it is away: the list alone reloads, and must stay where it was.
  const refreshed = page.waitForResponse(/\/peeps\/\d+\/convos\?/);
  await leaveAndReturn(page, () => Promise.resolve());
  await refreshed;
  await page.waitForTimeout(500);
  await expect(last).toBeInViewport();

  // Nor does a chat that rises to the top move the others, nor the filters, whether the recent chat that gives way to it
  // goes to above or below them.
  for (const [read, writer, byY] of [
    [row(page, /Tent number nine/), 'Ruth', -500],
    [row(page, /Soup for Six/), 'Priya', -700],
  ] as const) {
    await page.mouse.wheel(0, byY);
    await expect(read).toBeInViewport();
    // The scrolling has to come to rest first, or the row would still be moving when its position
    // is taken.
    await page.waitForTimeout(500);
    const { y } = (await read.boundingBox()) ?? {};
    const chat = await findChat(page, 'mara', writer);
    await act(page, writer.toLowerCase(), '/peeps/{me}/messages', { convo_id: chat, message: 'Who is up?' });
    // Time for the message to arrive and for the writer's chat to rise. The position is then
    // compared once and exactly, so a shift by a single pixel fails.
    await page.waitForTimeout(1500);
    expect((await read.boundingBox())?.y).toBe(y);
    await expect(page.getByText('Event Chats', { exact: true })).toBeInViewport();
  }

  // Nor when it rises while another page hides the list.
  const read = row(page, /Soup for Six/);
  const { y } = (await read.boundingBox()) ?? {};
  await read.click();
  // The list must be out of sight before Theo writes, or this would repeat the case above.
  await expect(page.getByText('Event Chats', { exact: true })).toBeHidden();
  const chat = await findChat(page, 'mara', 'Theo');
  await act(page, 'theo', '/peeps/{me}/messages', { convo_id: chat, message: 'I am' });
  await page.waitForTimeout(500);
  await page.goBack();
  await page.waitForTimeout(500);
  expect((await read.boundingBox())?.y).toBe(y);

  await page.mouse.wheel(0, -5000);
  // Ruth's chat near the top proves that the messages did reorder the list. Without this, the
  // unchanged positions above would also hold for a list that had heard of nothing.
  await expect(row(page, /@ruth.*Who is up\?/)).toBeInViewport({ timeout: 1000 });
});

test('another kind of chats begins with its first row', async ({ page }) => {
  // Safari before 26.2 has no such event.
  await page.addInitScript(() => addEventListener('scrollend', event => event.stopPropagation(), true));
  // An init script runs in pages loaded after it was added, so it stands before the sign-in.
  // Listening on the window in the capture phase, it stops the event before it gets to listeners
  // further down, and the list has to notice the end of scrolling in some other way.
  await openChats(page, 'Mara');
  const latest = row(page, /Lanternfall first-timers/);
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 1500);
  await expect(latest).not.toBeInViewport();
  // A finger on a list that still moves takes it further along.
  const findPlaces = () =>
    page.evaluate(() => Array.from(document.querySelectorAll('*'), node => node.scrollTop));
  // Two readings of every element's scroll position, half a second apart, must be equal before the
  // finger goes down. If anything moved in between, both are taken again.
  await expect(async () => {
    const before = await findPlaces();
    await page.waitForTimeout(500);
    expect(await findPlaces()).toEqual(before);
  }).toPass();
  const finger = await putFinger(page, 200, 400);
  await finger.move(0, 40);
  await page.waitForTimeout(500);
  // With a ratio of 1 the whole chip must be in view, so the negation also holds for one that
  // shows in part. While the finger rests there, the chips must stay as they are; lifting it
  // brings them in completely.
  await expect(chip(page, 'Group Chats')).not.toBeInViewport({ ratio: 1 });
  // More than half of the chips: the rest follows.
  await finger.lift();
  await expect(chip(page, 'Group Chats')).toBeInViewport({ ratio: 1 });
  await chip(page, 'Group Chats').click();
  // The list was scrolled far down before. Its first row in view means that the new kind didn't
  // take over the old position.
  await expect(latest).toBeInViewport();
});

test('what somebody wrote meanwhile stands on top, with a badge on the tab', async ({ page }) => {
  await openChats(page, 'Mara');
  const chat = await findChat(page, 'juno', 'Mara');
  await page.getByRole('tab', { name: 'Feed' }).click();
  const message = { convo_id: chat, message: 'Save me a seat!', created_on: new Date().toISOString() };
  // Juno's message goes out while Mara's app is away, so the badge and the new order have to come
  // from what the app does on its return.
  await leaveAndReturn(page, () => act(page, 'juno', '/peeps/{me}/messages', message));
  await page.getByRole('tab', { name: 'Chats, 1 new' }).click();
  // The name has to hold the mark, the sender and the text in this order. Once the chat is read,
  // the same row goes without 'Unread': this locator finds nothing, while the one without the mark
  // still does.
  const unread = row(page, /Unread.*@juno.*Save me a seat!/);
  await unread.click();
  await expect(page.getByRole('log').getByText('Save me a seat!')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(row(page, /@juno.*Save me a seat!/)).toBeVisible();
  await expect(unread).toBeHidden();
  // What is read on another device isn't news here either.
  await act(page, 'juno', '/peeps/{me}/messages', { convo_id: chat, message: 'It starts!' });
  const next = row(page, /Unread.*@juno.*It starts!/);
  // The row must have arrived as unread before it is marked as seen, or its absence would prove
  // nothing.
  await expect(next).toBeVisible();
  // Without a body `act` sends a GET, and here the query does the marking.
  await act(page, 'mara', `/convos/${chat}?mark_seen=1`);
  await expect(next).toBeHidden();
  // What one writes there shows here, and goes when it is removed there.
  const { pk: sent } = await act(page, 'mara', '/peeps/{me}/messages', {
    convo_id: chat,
    message: 'On my way',
  });
  await expect(row(page, /@juno.*On my way/)).toBeVisible();
  await act(page, 'mara', `/convos/${chat}/deactivate_message/${sent}`, {});
  // With the last message removed, the row falls back to the one before it, 'It starts!'.
  await expect(row(page, /@juno.*It starts!/)).toBeVisible();
  // Whoever ends a chat is gone from it and from the row of recent matches at once.
  await act(page, 'juno', '/peeps/{me}/unmatch', { match_id: chat });
  await expect(page.getByText(/^Juno/)).toHaveCount(0);
  // So is whoever is blocked on another device.
  await expect(page.getByText(/^Nina/).first()).toBeVisible();
  const { pk: nina } = await act(page, 'nina', '/peeps/{me}');
  await act(page, 'mara', `/peeps/${nina}/block`, {});
  await expect(page.getByText(/^Nina/)).toHaveCount(0);
  await page.getByRole('tab', { name: 'Feed' }).click();
  // An exact 'Chats' rules out a badge: with one, the name would go on as in 'Chats, 1 new'.
  await expect(page.getByRole('tab', { name: 'Chats', exact: true })).toBeVisible();
});

test('whoever ends a friendship is back at chats that count one friend less', async ({ page }) => {
  await openChats(page, 'Mara');
  const chat = row(page, /Draw Each Other Badly/);
  // Unfriending Priya takes her out of the friends but not out of the group: 9 people stay, and 2
  // friends become 1, with the singular in the label.
  await expect(chat.getByLabel('9 people, 2 friends')).toBeVisible();
  await page.getByRole('tab', { name: 'Feed' }).click();
  const { pk: priya } = await act(page, 'priya', '/peeps/{me}');
  await act(page, 'mara', `/peeps/${priya}/unfriend`, {});
  await page.getByRole('tab', { name: /^Chats/ }).click();
  await expect(chat.getByLabel('9 people, 1 friend')).toBeVisible();
});

test('the row of recent matches begins with the very first one, too', async ({ page }) => {
  await openChats(page, 'Theo');
  const matches = page.getByRole('button', { name: /(matched|friends) \d/ });
  await expect(matches.first()).toBeVisible();
  const { results } = await act(page, 'theo', '/convos/recent_matches?limit=50');
  // The row is emptied first, one match after another, so that the next one to come is the very
  // first.
  for (const { pk } of results) await act(page, 'theo', '/peeps/{me}/unmatch', { match_id: pk });
  await expect(matches).toHaveCount(0);
  const [{ pk: theo }, { pk: vera }] = [
    await act(page, 'theo', '/peeps/{me}'),
    await act(page, 'vera', '/peeps/{me}'),
  ];
  // It takes a yes from both sides to make a match, so each names the other's id.
  await act(page, 'theo', '/peeps/{me}/crush/', { peep_to_id: vera, is_positive: true });
  await act(page, 'vera', '/peeps/{me}/crush/', { peep_to_id: theo, is_positive: true });
  // A single pattern needs a single element, so this also fails if an old match has come back
  // beside Vera.
  await expect(matches).toHaveText(/Vera/);
});

test('a server that fails leaves the chats in place, and says so', async ({ page }) => {
  await openChats(page, 'Mara');
  // The fault covers up to 20 requests, so the error stays even if the app asks repeatedly. What
  // remains of it is deleted before 'Try Again', which would otherwise fail as well.
  await control(page, '/faults', { path: '/convos', status: 500, times: 20 });
  await chip(page, 'Group Chats').click();
  await expect(page.getByText(/^Couldn't load/)).toBeVisible();
  await expect(row(page, /Lanternfall first-timers/)).toBeVisible();
  await page.request.delete('/control/faults');
  await page.getByRole('button', { name: 'Try Again' }).click();
  await expect(page.getByText(/^Couldn't load/)).toBeHidden();
});

test('a group chat asks its question, first of the one who founds it', async ({ page, openBrowser }) => {
  await openChats(page, 'Mara');
  await page.getByRole('button', { name: 'Create' }).click();
  await page.getByRole('button', { name: 'Group Chat', exact: true }).click();
  const create = page.getByRole('button', { name: 'CREATE' });
  await page.getByRole('textbox', { name: 'Group Chat Name' }).fill('Soup people');
  await page.getByText('+ Add Event Tag').click();
  await page.getByRole('button', { name: /^Harbour Lights/ }).click();
  // A name and an event aren't enough: the founder still has to choose what newcomers must do.
  await expect(create).toBeDisabled();
  await page.getByRole('radio', { name: 'Question' }).click();
  await page.getByRole('textbox', { name: 'Question' }).fill('Tomato or lentil?');
  await create.click();

  const join = page.getByRole('button', { name: 'Join Group Chat' });
  // Blanks don't count as an answer.
  await page.getByRole('textbox', { name: 'Tomato or lentil?' }).fill('  ');
  await expect(join).toBeDisabled();
  await page.getByRole('textbox', { name: 'Tomato or lentil?' }).fill('Lentil');
  await join.click();
  await expect(page.getByRole('log').getByText('Lentil')).toBeVisible();
  const convoPk = await findChat(page, 'mara', 'Soup people');

  // Theo gets a browser context of his own, so that both stay signed in side by side.
  const theosContext = await openBrowser();
  const theo = await theosContext.newPage();
  await signInQuietly(theo, 'Theo');
  // Then nothing but his own answer tells him of another demand.
  const isShown = theo.waitForResponse(/convos\/\d+\?.*verbose=1/);
  await theo.goto(`/convos/${convoPk}`);
  await isShown;
  await expect(theo.getByText('@Harbour Lights')).toBeVisible();
  // `act` sends POST or GET, while this change needs PATCH, so the request goes through `control`
  // directly.
  const demand = (join_req_type: string) =>
    control(page, '/act', {
      person: 'mara',
      method: 'PATCH',
      path: `/convos/${convoPk}`,
      body: { join_req_type },
    });
  const answer = theo.getByRole('textbox', { name: 'Tomato or lentil?' });
  await answer.fill('Tomato');
  await demand('PHOTO');
  // Theo's page still shows the question although a photo is now asked for. His answer is turned
  // down, and after 'OK' the page offers what is really needed.
  await theo.getByRole('button', { name: 'Join Group Chat' }).click();
  await theo.getByRole('button', { name: 'OK' }).click();
  await expect(theo.getByRole('button', { name: 'choose photo' })).toBeVisible();
  await demand('QUESTION');
  // Loading the page again brings the question back once the demand has been reversed.
  await theo.goto(`/convos/${convoPk}`);
  await answer.fill('Tomato');
  await theo.getByRole('button', { name: 'Join Group Chat' }).click();
  await expect(theo.getByRole('log').getByText('Tomato')).toBeVisible();

  await page.goto(`/huddles/${convoPk}/members`);
  await page.getByRole('button', { name: 'Manage Theo' }).click();
  await page.getByRole('button', { name: 'Make Mod' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Moderator')).toBeVisible();

  await page.goto(`/huddles/${convoPk}/edit`);
  const save = page.getByRole('button', { name: 'SAVE' });
  await expect(save).toBeDisabled();
  await page.getByRole('switch', { name: 'Discoverable' }).click();
  await expect(save).toBeEnabled();
  const question = page.getByRole('textbox', { name: 'Question' });
  // Typed as a key press rather than filled in, a line break must leave the question on one line.
  await question.pressSequentially('\n');
  await expect(question).toHaveValue('Tomato or lentil?');
  await save.click();
  // The form closes when the change is saved. Opening the page again before that could cut the
  // request off.
  await expect(save).toBeHidden();
  await page.goto(`/huddles/${convoPk}/edit`);
  await expect(page.getByRole('switch', { name: 'Discoverable' })).not.toBeChecked();

  // The 2 is Theo's id. Once removed, he must not be offered the question again, as answering it
  // was his way in.
  await act(page, 'mara', `/convos/${convoPk}/boot/2`, {});
  await theo.goto(`/convos/${convoPk}`);
  await expect(theo.getByText('You were removed from this chat.')).toBeVisible();
  await expect(answer).toHaveCount(0);
  // Whoever is taken back has answered already.
  await act(page, 'mara', `/huddles/${convoPk}/access_level`, { peep_id: 2, access_level: 'STANDARD' });
  await theo.getByRole('button', { name: 'Open Chat' }).click();
  await expect(theo.getByRole('log').getByText('Tomato')).toBeVisible();
});
