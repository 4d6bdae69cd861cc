import { expect, test, vi } from 'vitest';

import { shareService } from '.';

test('a phone’s browser shares the words with the link, not only their title', async () => {
  const sent: ShareData[] = [];
  vi.stubGlobal('navigator', {
    canShare: () => true,
    // Browsers pass over all that they have no name for.
    share: async ({ title, text, url }: ShareData) => void sent.push({ title, text, url }),
  });
  const message = 'mara on Zephora https://a.example/x7Fq';
  expect(await shareService.open({ title: 'Share Profile', message, dialogTitle: 'Share mara' })).toBe(true);
  expect(sent).toEqual([{ title: 'Share Profile', text: message }]);
});
