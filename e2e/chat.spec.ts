/*
 * Drives chats in browser pages against a running server and checks what one or two people see.
 * Most tests enter through `openChat`, then write through the page with `say` or past it with
 * `act`, while `control` makes requests fail or wait. To lose a line, a test takes the context
 * offline, writes on the server, cuts the sockets and goes online again; in this order the app
 * can't reconnect before there is something to catch up on. Since sending and drawing take time,
 * checks wait for what shows rather than for the action to end.
 */
import { expect, type BrowserContext, type Locator, type Page } from '@playwright/test';

import { prepareSleep } from './away';
import { act, control, dropAnswer, findChat, openNotice, requestsTo } from './control';
import { putFinger, swipe } from './finger';
import { chooseFromLibrary } from './library';
import { signInQuietly } from './signIn';
import { test } from './visitors';

const PHOTO = 'server/seeds/media/events-01.jpg';
const HOUR_MS = 3_600_000;

/** Signs somebody in who has seen all hints and prompts, and opens one of their chats. */
async function openChat(context: BrowserContext, person: string, name: string) {
  const page = await context.newPage();
  // The pk has to be known before signing in, because signing in opens the chat's address
  // directly.
  const pk = await findChat(page, person.toLowerCase(), name);
  await signInQuietly(page, person, {}, `/convos/${pk}`);
  await expect(field(page)).toBeVisible();
  return { page, pk };
}

/** Ends all sockets of the world; the app opens new ones after a while. */
const cutLines = (page: Page) => page.request.delete('/control/sockets');

const field = (page: Page) => page.getByRole('textbox', { name: 'Send a message' });
const log = (page: Page) => page.getByRole('log');
/**
 * One button stands for one failed message, so their count tells how many are still unsent. A
 * photo sent with words makes two.
 */
const retries = (page: Page) => page.getByRole('button', { name: 'Tap to retry' });

/**
 * Comes back once the button is pressed, not once the message has arrived; callers wait for the
 * text themselves.
 */
async function say(page: Page, text: string) {
  await field(page).fill(text);
  await page.getByRole('button', { name: 'Send' }).click();
}

async function stagePhoto(page: Page) {
  await page.getByRole('button', { name: 'Add photo or video' }).click();
  await chooseFromLibrary(page, PHOTO);
  // Sending before the photo is staged would send the words alone.
  await expect(page.getByRole('button', { name: 'Chosen photo' })).toBeVisible();
}

test('two people talk', async ({ context, openBrowser }) => {
  const { page: mara, pk } = await openChat(context, 'Mara', 'Juno');
  // Pages of one context share cookies and storage, so the second person needs a context of her
  // own.
  const { page: juno } = await openChat(await openBrowser(), 'Juno', 'Mara');

  // What is open needs no notifications to go on.
  const body = { notifications_for_messages: false };
  await control(mara, '/act', { person: 'juno', method: 'PATCH', path: '/peeps/{me}/profile', body });
  await say(mara, 'Are you coming tonight?');
  await expect(log(juno).getByText('Are you coming tonight?')).toBeVisible();
  await expect(log(mara).getByText('Read a few seconds ago')).toBeVisible();
  await say(juno, 'Already on my way');
  await expect(log(mara).getByText('Already on my way')).toBeVisible();

  // What a lost line kept back arrives with the next one: that Juno has looked, and what she says meanwhile.
  await say(mara, 'Bring a towel');
  await expect(log(juno).getByText('Bring a towel')).toBeVisible();
  await cutLines(mara);
  await expect(log(mara).getByText('Read a few seconds ago')).toBeVisible();
  // The app may have a new line by now. It is cut again so that the next message is written while
  // there is none.
  await cutLines(mara);
  await act(mara, 'juno', '/peeps/{me}/messages', { convo_id: pk, message: 'Two of them' });
  await expect(log(mara).getByText('Two of them')).toBeVisible();

  const time = log(mara)
    .getByText(/^\d+:\d\d [AP]M$/)
    .last();
  // Times lie beyond the edge and show only while a finger holds the rows pulled to the left. The
  // check in between therefore has to come before the finger lifts.
  await expect(time).not.toBeInViewport();
  const finger = await putFinger(mara, 370, 500);
  await finger.move(-120, 0);
  await expect(time).toBeInViewport();
  await finger.lift();
  await expect(time).not.toBeInViewport();

  await log(mara).getByText('Already on my way').dblclick();
  await log(mara).getByRole('button', { name: '1 reaction: ❤️' }).click();
  await expect(mara.getByText('1 Reaction', { exact: true })).toBeVisible();
  // The first double tap gave the heart; this one, in the list of reactions, takes it back.
  await mara.getByText('Double tap to remove Reaction').dblclick();
  await expect(mara.getByText('No Reactions')).toBeVisible();
});

test('a photo and its words wait for the server, and arrive in their order', async ({ context }) => {
  const { page } = await openChat(context, 'Mara', 'Juno');
  await stagePhoto(page);
  // One failure is for the photo and one for the words, as each is a request of its own.
  await control(page, '/faults', { path: '/messages', method: 'POST', status: 500, times: 2 });
  await say(page, 'Look at this');
  await expect(retries(page)).toHaveCount(2);

  // Retried one by one, from the top, so that the order of the last two requests is known: the
  // photo, then the words.
  await retries(page).first().click();
  await expect(retries(page)).toHaveCount(1);
  await retries(page).click();
  await expect(retries(page)).toHaveCount(0);

  const sent = () => requestsTo(page, 'POST', '/messages');
  await expect.poll(async () => (await sent()).map(({ status }) => status)).toEqual([500, 500, 200, 200]);
  const [photo, words] = (await sent()).slice(2).map(({ body }) => body);
  expect(photo).toHaveProperty('image');
  // Both carry the same time, so the time alone can't tell which belongs on top. The boxes below
  // check that the photo still does.
  expect(words).toMatchObject({ message: 'Look at this', created_on: photo?.created_on });

  const photoBox = await log(page).getByRole('img', { name: 'Photo' }).last().boundingBox();
  const wordsBox = await log(page).getByText('Look at this').boundingBox();
  expect(photoBox?.y).toBeLessThan(wordsBox?.y ?? 0);
});

test('a message can be copied where the browser lends the page no clipboard', async ({ context }) => {
  // As at an address without https.
  await context.addInitScript(() => Object.defineProperty(navigator, 'clipboard', { value: undefined }));
  const { page } = await openChat(context, 'Mara', 'Juno');
  // The button stays down for 800 ms, which makes this a long press and opens the menu.
  await log(page).getByText('The evidence').click({ delay: 800 });
  await page.getByText('Copy Text').click();
  await expect(page.getByText('Text copied to clipboard!')).toBeVisible();
  // The notice alone doesn't prove that the text was copied. Pasting by keyboard does, and needs
  // no `navigator.clipboard`.
  await field(page).press('Control+V');
  await expect(field(page)).toHaveValue('The evidence');
});

test('a touch that stops the gliding chat opens no photo', async ({ context }) => {
  const { page } = await openChat(context, 'Mara', 'Juno');
  await stagePhoto(page);
  await page.getByRole('button', { name: 'Send' }).click();
  const photo = log(page).getByRole('img', { name: 'Photo' }).last();
  await expect(photo).toBeVisible();
  const viewer = page.getByRole('dialog', { name: 'Photo' });

  // Scroll events every 10 ms make the list seem to glide while it stands still, so the photo
  // stays where the tap lands.
  const gliding = await log(page).evaluateHandle(list =>
    setInterval(() => list.dispatchEvent(new Event('scroll')), 10),
  );
  await photo.tap();
  // `toBeHidden` passes at once, so a viewer that opens late needs this time to give itself away.
  await page.waitForTimeout(600);
  await expect(viewer).toBeHidden();

  await gliding.evaluate(timer => clearInterval(timer));
  // The list has to count as being at rest before the next tap.
  await page.waitForTimeout(200);
  await photo.tap();
  await expect(viewer).toBeVisible();
});

test('older messages come by pages, also when one fails, and nothing moves', async ({ context }) => {
  const setup = await context.newPage();
  const pk = await findChat(setup, 'mara', 'Juno');
  // Odd numbers are Mara's, even ones Juno's. Each message is an hour younger than the one before:
  // number 1 is 89 hours old, number 55 is 35 and number 80 is 10, so none lies in the future.
  const write = (number: number) =>
    act(setup, number % 2 ? 'mara' : 'juno', '/peeps/{me}/messages', {
      convo_id: pk,
      message: `Number ${number}`,
      created_on: new Date(Date.now() + (number - 90) * HOUR_MS).toISOString(),
    });
  for (let number = 1; number <= 55; number++) await write(number);

  const { page } = await openChat(context, 'Mara', 'Juno');
  // Without `exact`, "Number 5" would also find "Number 55".
  const message = (number: number) => log(page).getByText(`Number ${number}`, { exact: true });
  await expect(message(55)).toBeInViewport();
  // The first page holds 20 messages, 36 to 55.
  await expect(log(page).getByText(/^Number/)).toHaveCount(20);

  await control(page, '/faults', { path: '/messages', method: 'GET', status: 500, times: 1 });
  // Number 36 is the oldest one loaded. Coming near it asks for the page before, which fails once
  // and leaves the button.
  await message(36).scrollIntoViewIfNeeded();
  const more = page.getByRole('button', { name: 'Show earlier messages' });
  await more.click();
  await expect(message(35)).toBeAttached();
  // The older rows went in above, and must not have pushed this one out of sight.
  await expect(message(36)).toBeInViewport();

  // Far from what shows, rows are only room; they come back where they were.
  const turnTo = (goal: Locator, byY: number) =>
    expect(async () => {
      // One turn of the wheel may not be enough, and rows may still have to be drawn, so `toPass`
      // repeats the turn and the look together until the goal is in sight.
      await page.mouse.wheel(0, byY);
      await expect(goal).toBeInViewport({ timeout: 500 });
    }).toPass();
  // The wheel turns whatever lies under the pointer.
  await log(page).hover();
  await context.setOffline(true);
  await turnTo(more, -500);
  // Nobody presses the button this time: being online again is enough to bring number 15, which
  // lies one page further back than 16 to 35.
  await context.setOffline(false);
  await expect(message(15)).toBeAttached({ timeout: 15_000 });
  await turnTo(page.getByText('You connected with Juno'), -2000);
  await expect(message(1)).toBeInViewport();
  // Not merely out of sight: the newest row has left the document, as number 1 will on the way
  // down.
  await expect(message(55)).toHaveCount(0);
  await turnTo(message(55), 2000);
  await expect(message(1)).toHaveCount(0);

  // More than a page arrives while the line is down, and is slow to come. Whoever has read back stays there, and misses
  // none of it.
  await turnTo(message(30), -500);
  const height = () => log(page).evaluate(({ clientHeight }) => clientHeight);
  const before = await height();
  await control(page, '/clock', { ahead_ms: 120_000 });
  await context.setOffline(true);
  // These are 25 messages, so the newest page of 20 covers 61 to 80 and leaves 56 to 60 to be
  // fetched separately.
  for (let number = 56; number <= 80; number++) await write(number);
  await control(page, '/faults', { path: '/messages', method: 'GET', delay_ms: 4000, times: 1 });
  await cutLines(page);
  await context.setOffline(false);
  // The log grows when the late page is in. Only then does it mean something that number 30 has
  // stayed in sight.
  await expect.poll(height).toBeGreaterThan(before);
  await expect(message(30)).toBeInViewport();
  await log(page).hover();
  // Numbers 56 and 58 lie in the gap between the pages, and 61 is where they meet. A missing
  // stretch would keep one of them from ever showing.
  for (const number of [50, 56, 58, 61, 80]) await turnTo(message(number), 300);
  await turnTo(message(30), -500);

  // What the phone has waits for no answer.
  await page.getByRole('button', { name: 'Back' }).click();
  // Every answer with messages would take a minute, so what shows below comes from what the app
  // already has.
  await control(page, '/faults', { path: '/messages', method: 'GET', delay_ms: 60_000, times: 9 });
  await page.getByRole('tab', { name: /^Chats/ }).click();
  await page.getByRole('button', { name: /Juno.*Number 80/ }).click();
  await expect(message(80)).toBeInViewport();
  await log(page).hover();
  await turnTo(message(30), -500);
});

test('a lively chat that one only reads draws what is in sight, not all that has come', async ({
  context,
}) => {
  const { page, pk } = await openChat(context, 'Mara', 'Juno');
  const numbered = log(page).getByText(/^Number/);
  for (let number = 1; number <= 60; number++) {
    const message = `Number ${number}`;
    await act(page, number % 2 ? 'mara' : 'juno', '/peeps/{me}/messages', { convo_id: pk, message });
    // Each message is waited for before the next is written, so all 60 pass through the view one
    // by one.
    await expect(numbered.last()).toHaveText(message);
  }
  expect(await numbered.count()).toBeLessThan(50);
});

/** Safari keeps nothing in its place while something beside it grows. */
function holdNothing() {
  const supports = CSS.supports.bind(CSS) as (...words: string[]) => boolean;
  // The app is told that the browser can't anchor, and other questions go to the real function.
  // The style sheet below makes it true, as Chromium would otherwise still hold the rows by
  // itself.
  CSS.supports = (...words: string[]) => words[0] !== 'overflow-anchor' && supports(...words);
  const sheet = new CSSStyleSheet();
  sheet.replaceSync('* { overflow-anchor: none !important }');
  document.adoptedStyleSheets = [sheet];
}

for (const browser of ['Chromium', 'Safari'])
  test(`in ${browser} whoever reads back keeps their place while messages come in`, async ({ context }) => {
    // Has to come before the chat opens, since an init script runs only in documents loaded after
    // it was added.
    if (browser === 'Safari') await context.addInitScript(holdNothing);
    const { page, pk } = await openChat(context, 'Mara', 'Juno');
    const write = async (message: string) => {
      await act(page, 'juno', '/peeps/{me}/messages', { convo_id: pk, message });
      // Attached is enough, because some messages are written while the chat lies hidden behind a
      // profile.
      await expect(page.getByText(message, { exact: true }).first()).toBeAttached();
    };
    for (let number = 1; number <= 19; number++) await write(`Number ${number}`);
    // Whoever has moved them a little still reads the newest.
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, -30);
    await page.waitForTimeout(500);
    await write('Number 20');
    await expect(log(page).getByText('Number 20')).toBeInViewport();
    // It has risen.
    await page.waitForTimeout(500);
    // Further than the small move before, so that Mara now counts as reading back and is no longer
    // taken along to the newest.
    await page.mouse.wheel(0, -300);
    await expect(log(page).getByText('Number 20')).not.toBeInViewport();

    const place = () => log(page).getByText('Number 10').boundingBox();
    const before = await place();
    await write('Number 21');
    // The first callback still runs before its frame is painted. The second comes a frame later,
    // when a row that had jumped would have been drawn in its wrong place.
    await page.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))));
    expect(await place()).toEqual(before);

    await page.getByRole('button', { name: /^Juno @juno/ }).click();
    await expect(log(page)).toBeHidden();
    // A list that was just moved says so a moment later.
    const rows = page.getByRole('log', { includeHidden: true });
    // The event is sent by hand to the box two levels above the log, while the chat is hidden.
    await rows.evaluate(({ parentElement }) =>
      parentElement?.parentElement?.dispatchEvent(new Event('scroll')),
    );
    await write('Number 22');
    // More than a page arrives at once.
    await control(page, '/clock', { ahead_ms: 60_000 });
    await context.setOffline(true);
    // These are 23 messages, more than the 20 of one page.
    for (let number = 23; number <= 45; number++)
      await act(page, 'juno', '/peeps/{me}/messages', { convo_id: pk, message: `Number ${number}` });
    await cutLines(page);
    await context.setOffline(false);
    await expect(page.getByText('Number 45').first()).toBeAttached();
    await page.goBack();
    // Number 10 must be at the very same spot as before the profile opened, though 23 to 45 and
    // number 22 came in meanwhile. It is polled, as the chat needs a moment to be laid out again.
    await expect.poll(place).toEqual(before);
  });

test('what is half written waits for its author', async ({ context }) => {
  const { page, pk } = await openChat(context, 'Mara', 'Juno');
  // Typed key by key, so that the people to choose from appear as they would for a writer.
  await field(page).pressSequentially('Ask @the');
  await page.getByRole('article', { name: 'Theo' }).click();
  await expect(field(page)).toHaveValue('Ask @theo ');
  await stagePhoto(page);

  await page.getByRole('button', { name: 'Add photo or video' }).click();
  // Going back closes only the dialog; the chat beneath it stays.
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'Choose Photo' })).toBeHidden();
  await expect(field(page)).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(field(page)).toBeHidden();
  await openNotice(page, 'mara', `zephora://convos/${pk}`);
  await expect(field(page)).toHaveValue('Ask @theo ');
  await expect(page.getByRole('button', { name: 'Chosen photo' })).toBeVisible();

  // A restart takes the files of a browser, but no words.
  await control(page, '/faults', { path: '/messages', method: 'POST', status: 500, times: 2 });
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(retries(page)).toHaveCount(2);
  await field(page).fill('And bring');
  // A full load, so whatever the page held only in memory is gone.
  await page.goto(`/convos/${pk}`);
  await expect(field(page)).toHaveValue('And bring');
  // A click fails if it finds more than one button, so this also shows that of the two failed
  // messages only the words are left.
  await retries(page).click();
  await expect(retries(page)).toHaveCount(0);
  await expect(log(page).getByText('Ask @theo')).toBeVisible();
});

test('on a small phone, whoever writes to a group sees what was said last', async ({ context }) => {
  const { page } = await openChat(context, 'Mara', 'Lanternfall first-timers');
  await expect(page.getByText('Lantern Making')).toBeInViewport();
  // What an upright phone of 360 by 640 leaves above its keyboard, which covers another part of this low window.
  await page.setViewportSize({ width: 360, height: 340 });
  await field(page).click();
  await page.evaluate(() => {
    // A keyboard shrinks the visual viewport and not the window, so the height is overridden on
    // the object itself and the event sent by hand. Of 340 pixels, 200 remain.
    Object.defineProperty(window.visualViewport, 'height', { value: 200 });
    window.visualViewport?.dispatchEvent(new Event('resize'));
  });
  // A ratio of 1 asks for the whole message, not just an edge of it.
  await expect(log(page).getByText('I’ll make a sign for our tent so we find it again')).toBeInViewport({
    ratio: 1,
  });
  await expect(field(page)).toBeInViewport({ ratio: 1 });
  // The people to choose from leave the field its room.
  await field(page).pressSequentially('Ask @ma');
  await expect(page.getByText('Tag by Zephora handle')).toBeInViewport({ ratio: 1 });
  await expect(field(page)).toBeInViewport({ ratio: 1 });
});

test('on a small phone the hint about notifications leaves its room to messages while one writes', async ({
  context,
}) => {
  const { page } = await openChat(context, 'Mara', 'Juno');
  await page.setViewportSize({ width: 360, height: 640 });
  const hint = page.getByText('Enable notifications');
  // Seen first, so that its absence later is due to the keyboard.
  await expect(hint).toBeVisible();
  await field(page).click();
  await page.evaluate(() => {
    Object.defineProperty(window.visualViewport, 'height', { value: 380 });
    window.visualViewport?.dispatchEvent(new Event('resize'));
  });
  await expect(hint).toBeHidden();
});

test('a chat ends above an iPhone’s keyboard, which covers the page', async ({ context }) => {
  await context.addInitScript(() => {
    const supports = CSS.supports.bind(CSS);
    // Only Safari on iOS knows this property, so answering yes makes the page take itself for one
    // on an iPhone.
    CSS.supports = (name: string, value?: string) =>
      name === '-webkit-touch-callout' || supports(name, value ?? '');
  });
  const { page } = await openChat(context, 'Mara', 'Juno');
  await field(page).click();
  const left = 400;
  const tell = (height: number) =>
    page.evaluate(value => {
      // `configurable` lets the height be defined a second time, when the keyboard goes; otherwise
      // that call would throw.
      Object.defineProperty(window.visualViewport, 'height', { value, configurable: true });
      window.visualViewport?.dispatchEvent(new Event('resize'));
    }, height);
  const endOfField = async () => {
    const box = await field(page).boundingBox();
    // The lower edge of the field, or null while it has no box.
    return box && box.y + box.height;
  };
  const before = (await endOfField()) ?? 0;
  await tell(left);
  await expect.poll(endOfField).toBeLessThan(left);
  // Its tap takes the focus, and so the keyboard away.
  await page.getByRole('button', { name: 'Add photo or video' }).click();
  await expect(page.getByRole('button', { name: 'From Library' })).toBeVisible();
  // The full height of the page means that no keyboard is left.
  await tell(page.viewportSize()?.height ?? 0);
  await expect.poll(endOfField).toBe(before);
});

test('after a phone has slept, messages come in though its line was lost without a word', async ({
  context,
}) => {
  // Only sockets opened after this call are routed, so it precedes opening the chat.
  const sleep = await prepareSleep(context, /\/push/);
  const { page, pk } = await openChat(context, 'Mara', 'Juno');
  await sleep(page);
  await page.waitForTimeout(1000);
  // Written after the phone has woken. The old socket passes nothing on any more, so the message
  // has to reach the page some other way.
  await act(page, 'juno', '/peeps/{me}/messages', { convo_id: pk, message: 'Are you there?' });
  await expect(log(page).getByText('Are you there?')).toBeVisible();
});

test('the members of a group can be searched', async ({ context }) => {
  const { page } = await openChat(context, 'Mara', 'Lanternfall first-timers');
  await page.getByText('13 members').click();
  const search = page.getByPlaceholder('Search members');
  await search.click();
  await search.pressSequentially('nad');
  // Nadia is in the list before anything is typed, so finding her proves nothing by itself. That
  // Priya is gone shows that the search has worked.
  await expect(page.getByRole('button', { name: 'Manage Priya' })).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Manage Nadia' })).toBeVisible();
});

test('a finger on the long description of a group leads to its members', async ({ context }) => {
  const { page, pk } = await openChat(context, 'Mara', 'Lanternfall first-timers');
  // Repeated nine times, the text fills a small screen and pushes the members below it.
  const body = { description: 'Bring a coat, a torch and two friends who can carry a drum. '.repeat(9) };
  await control(page, '/act', { person: 'mara', method: 'PATCH', path: `/convos/${pk}`, body });
  await page.setViewportSize({ width: 320, height: 568 });
  await page.reload();
  await page.getByText('13 members').click();
  const description = page.getByText('Bring a coat').last();
  const member = page.getByRole('button', { name: /^Manage/ }).first();
  // If a member were in sight already, the swipe would prove nothing.
  await expect(member).not.toBeInViewport();
  const box = await description.boundingBox();
  // The finger starts 20 pixels inside the description and moves 200 up, so it is the text itself
  // that has to let the page scroll.
  await swipe(page, { x: 160, y: (box?.y ?? 0) + 20 }, 0, -200, 300);
  await expect(member).toBeInViewport();
});

test('a removed message is gone for everybody', async ({ context, openBrowser }) => {
  const { page } = await openChat(context, 'Mara', 'Juno');
  const { page: juno } = await openChat(await openBrowser(), 'Juno', 'Mara');
  const remove = async (text: string) => {
    await log(page).getByText(text).click({ button: 'right' });
    await page.getByRole('button', { name: 'Remove' }).click();
    // The menu and the question that follows both have a "Remove", so the second is looked for in
    // the dialog alone.
    await page.getByRole('alertdialog').getByRole('button', { name: 'Remove' }).click();
    await expect(log(page).getByText(text)).toHaveCount(0);
  };
  await say(page, 'Wrong window');
  await expect(log(juno).getByText('Wrong window')).toBeVisible();
  await remove('Wrong window');
  await expect(log(juno).getByText('Wrong window')).toHaveCount(0);

  await say(page, 'Wrong person');
  await log(juno).getByText('Wrong person').dblclick();
  await log(juno).getByRole('button', { name: '1 reaction: ❤️' }).click();
  // Juno has the reactions of this message open when it is removed, and must be told so instead of
  // being left with an empty list.
  await expect(juno.getByText('1 Reaction', { exact: true })).toBeVisible();
  // Applies to Mara's page alone, and to three requests at most.
  await page.route('**/deactivate_message/*', dropAnswer, { times: 3 });
  await remove('Wrong person');
  await expect(juno.getByText('This isn’t here any more.')).toBeVisible();

  await control(page, '/faults', { path: '/messages', method: 'POST', status: 500, times: 1 });
  await say(page, 'Never sent');
  await expect(retries(page)).toBeVisible();
  // The server refused this message, so removing it has to work for one that exists only in the
  // app.
  await remove('Never sent');
});
