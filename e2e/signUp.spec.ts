/*
 * Takes a new person through the six steps of signing up, once with wrong input at nearly every
 * step and once with failures, reloads and steps back in between. The shared beforeEach ends on
 * step 1, where both tests begin. The first follows the answers to the profile that the server
 * returns; the second checks that they survive in the browser until the person leaves the sign-up.
 */
import { expect, type Page } from '@playwright/test';

import { control } from './control';
import { chooseFromLibrary } from './library';
import { test } from './visitors';

const SAMPLE_PHOTOS = 'server/seeds/media';
const NUMBER_OF_OLDER_ACCOUNT = '2025550101';

// Birthdays are days without a place; this place is half a day behind the one where they are kept.
const timezoneId = 'America/Los_Angeles';
// Gives the browser the zone that yearsAgo counts in, so both mean the same day by "today".
test.use({ timezoneId });

test.beforeEach(async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Agree' }).click();
  await page.getByRole('button', { name: 'Sign in with Google' }).click();
  await page.getByRole('button', { name: 'Continue as new' }).click();
  await expect(page.getByText('Step 1/6')).toBeVisible();
});

const goOn = (page: Page) => page.getByRole('button', { name: 'continue' });

/**
 * Leaves the cropping still to be done. It is used by itself where no crop dialog is expected to
 * open, and through addPhoto otherwise.
 */
const choosePhoto = (page: Page, file: string) => chooseFromLibrary(page, `${SAMPLE_PHOTOS}/${file}`);

async function addPhoto(page: Page, file: string) {
  await choosePhoto(page, file);
  await page.getByRole('button', { name: 'Use photo' }).click();
}

/**
 * The Swedish format is year-month-day, which Date reads as midnight UTC; the UTC methods below
 * therefore keep the day as it is. On 10 May, yearsAgo(18) is 10 May eighteen years back, and
 * yearsAgo(18, 1) is 11 May, the birthday of somebody who is still 17.
 */
function yearsAgo(years: number, daysLater = 0) {
  // There it may be yesterday still.
  const day = new Date(new Date().toLocaleDateString('sv', { timeZone: timezoneId }));
  // Setting all three parts at once lets an overflow roll on: the 31st and one day later is the
  // 1st of the next month, and 29 February becomes 1 March in a year without it.
  day.setUTCFullYear(day.getUTCFullYear() - years, day.getUTCMonth(), day.getUTCDate() + daysLater);
  return day.toISOString().slice(0, 10);
}

test('six steps lead from an empty first name to the tabs', async ({ page }) => {
  await expect(goOn(page)).toBeDisabled();
  await page.getByLabel('First Name').fill('Ada');
  await goOn(page).click();

  await expect(goOn(page)).toBeDisabled();
  await page.getByRole('radio', { name: 'Non-binary' }).click();
  await goOn(page).click();

  // One day too young, then exactly 18: the two sides of the limit.
  await page.getByLabel('Birthday').fill(yearsAgo(18, 1));
  await expect(page.getByRole('alert')).toHaveText('You must be 18 or older to use Zephora');
  await expect(goOn(page)).toBeDisabled();
  await page.getByLabel('Birthday').fill(yearsAgo(18));
  await goOn(page).click();

  await addPhoto(page, 'people-01.jpg');
  await page.getByRole('button', { name: 'Add a photo' }).click();
  // A video in place of a picture. It has to be refused without taking a place, which "Photo 2 of
  // 2" confirms after the next picture.
  await choosePhoto(page, 'posts-04.mp4');
  await expect(page.getByRole('alertdialog')).toContainText('This picture can’t be read');
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Add a photo' }).click();
  await addPhoto(page, 'people-02.jpg');
  const second = page.getByRole('img', { name: 'Photo 2 of 2' });
  // Read before the move, because the picture's label changes with its position while its address
  // stays.
  const newCover = await second.locator('img').getAttribute('src');
  await second.press('ArrowLeft');
  await expect(page.getByRole('img', { name: 'your cover' }).locator('img')).toHaveAttribute(
    'src',
    String(newCover),
  );
  await goOn(page).click();

  await page.getByLabel('Handle').fill('mara');
  await expect(page.getByRole('alert')).toContainText('@mara');
  // Going back and forth has to bring the complaint about the taken handle again without any
  // typing.
  await page.getByRole('button', { name: 'Back' }).click();
  await goOn(page).click();
  await expect(page.getByRole('alert')).toContainText('@mara');
  // The hyphen is what is wrong here; the same handle with a period passes.
  await page.getByLabel('Handle').fill('ada-m');
  await expect(page.getByRole('alert')).toContainText('letters, numbers, underscores, and periods');
  await page.getByLabel('Handle').fill('ada.m');
  await goOn(page).click();

  const number = page.getByRole('textbox', { name: 'Phone Number' });
  const code = page.getByLabel('Confirmation code');
  await number.fill(NUMBER_OF_OLDER_ACCOUNT);
  await number.press('Enter');
  await code.fill('000000');
  await expect(page.getByRole('alertdialog')).toContainText('Verification code is invalid');
  await page.getByRole('button', { name: 'OK' }).click();
  // A saving that fails costs neither the number nor another code.
  await control(page, '/faults', { path: '/profile', method: 'PATCH', status: 500, times: 1 });
  await code.fill('123456');
  // Waiting starts before the press, so a quick answer isn't missed. The method is compared
  // because the fault above concerns a PATCH to the same path.
  const saved = page.waitForResponse(
    response => response.url().endsWith('/profile') && response.request().method() === 'POST',
  );
  await page.getByRole('button', { name: 'Save my number' }).click();

  const profile = await (await saved).json();
  expect(profile).toMatchObject({ active: true, first_name: 'Ada', gender: 'o', handle: 'ada.m' });
  // The day has to come back as it was typed, though the browser's zone lies behind the server's.
  expect(profile.birthday.slice(0, 10)).toBe(yearsAgo(18));
  // The first photo is the cover, so the order changed by the arrow key has reached the server.
  expect(profile.photos.map((photo: { image_full_url: string }) => photo.image_full_url)[0]).toBe(newCover);
  await expect(page.getByText('Step 6/6')).toBeHidden();
});

test('neither failures nor reloads nor the back button lose what was typed', async ({ page }) => {
  await page.getByLabel('First Name').fill('Ada');
  await page.getByLabel('Last Name').fill('Moss');
  await goOn(page).click();
  await page.getByRole('radio', { name: 'Woman' }).click();
  await goOn(page).click();
  await page.getByLabel('Birthday').fill('1998-03-04');
  // The birthday has been typed but not confirmed with "continue", and it is still expected after
  // the reload below.
  await page.goBack();
  await expect(page.getByRole('radio', { name: 'Woman' })).toBeChecked();

  // The reload leads back to the names, so two steps forward are needed to reach the birthday
  // again.
  await page.reload();
  await expect(page.getByLabel('First Name')).toHaveValue('Ada');
  await expect(page.getByLabel('Last Name')).toHaveValue('Moss');
  await goOn(page).click();
  await goOn(page).click();
  await expect(page.getByLabel('Birthday')).toHaveValue('1998-03-04');
  await goOn(page).click();

  // The crop dialog's code fails to load once, so choosePhoto is called without "Use photo", and
  // choosing the same picture again has to work.
  await page.route(/\/CropDialog[^/]*\.js/, route => route.abort(), { times: 1 });
  await choosePhoto(page, 'people-01.jpg');
  await expect(page.getByText('No connection')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Add a photo' }).click();
  await control(page, '/faults', { path: 'upload_photo', status: 500, times: 1 });
  await addPhoto(page, 'people-01.jpg');
  // Slows the second upload, so that the step is left and entered again while it is under way. The
  // picture has to be there all the same.
  await control(page, '/faults', { path: 'upload_photo', delay_ms: 1500, times: 1 });
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  await goOn(page).click();
  await expect(page.getByRole('img', { name: 'your cover' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'From Library' })).toBeHidden();

  // Runs for 4, 3 and 2: three presses from the fourth step to the first. One more leaves the
  // sign-up, and with it what was typed must be gone from the storage.
  for (let step = 4; step > 1; step -= 1) await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Step 1/6')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('button', { name: 'Sign in with Google' })).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('Moss');
});
