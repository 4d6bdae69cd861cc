import type { Page } from '@playwright/test';

/** Takes a photo or video from the device, where the menu that offers it is open. */
export async function chooseFromLibrary(page: Page, file: string) {
  const picker = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'From Library' }).filter({ visible: true }).click();
  await (await picker).setFiles(file);
}
