// @vitest-environment jsdom
import { expect, test } from 'vitest';

import './mouseDrag';

test.each([
  ['Files', 'none'],
  ['text/plain', 'copy'],
])('what is dragged here as %s may be dropped: %s', (kind, effect) => {
  // Starts as "copy", so the second case shows that the listener leaves other kinds alone. A plain
  // event carries this object.
  const dataTransfer = { types: [kind], dropEffect: 'copy' };
  window.dispatchEvent(Object.assign(new Event('dragover', { cancelable: true }), { dataTransfer }));
  expect(dataTransfer.dropEffect).toBe(effect);
});
