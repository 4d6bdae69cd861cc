// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';

import { namesToPreviewStr } from './HuddleMemberPreview';

// With three names the tail counts total minus 3: 15 gives "12 others", 4 gives "1 other", 3 gives
// none. Two names get no count, even of 9.
test.each<[string[], number, string]>([
  [[], 0, ''],
  [['Ada'], 1, 'Ada'],
  [['Ada', 'Theo'], 9, 'Ada and Theo'],
  [['Ada', 'Theo', 'Noor'], 15, 'Ada, Theo, Noor, and 12 others'],
  [['Ada', 'Theo', 'Noor'], 4, 'Ada, Theo, Noor, and 1 other'],
  [['Ada', 'Theo', 'Noor'], 3, 'Ada, Theo, Noor'],
])('%j of %i members read "%s"', (names, total, text) => {
  // The function returns nested nodes, so they are rendered and compared by their joined text.
  expect(render(namesToPreviewStr(names, total)).container.textContent).toBe(text);
});
