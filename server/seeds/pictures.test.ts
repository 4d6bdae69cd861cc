/*
 * Checks that each picture path in the sample world's text has its file on disk, looked up from
 * the working directory.
 */
import { existsSync } from 'node:fs';
import { expect, test } from 'vitest';

import { makeWorld } from '.';

test('every picture that the sample world names has been drawn', () => {
  const named = JSON.stringify(makeWorld('sample')).match(/\/media\/[\w-]+\.\w+/g) ?? [];
  const missing = [...new Set(named)].filter(
    path => !existsSync(path.replace('/media', 'server/seeds/media')),
  );
  expect(named.length).toBeGreaterThan(200);
  expect(missing).toEqual([]);
});
