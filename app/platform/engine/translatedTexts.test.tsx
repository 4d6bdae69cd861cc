// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { Text as NativeText } from 'react-native';
import { expect, test } from 'vitest';

import './translatedTexts';

/** Puts "»text«" in the place of each text, as a browser does with its translation. */
function translate(root: Node) {
  const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  const found: Text[] = [];
  // All texts are gathered before any is replaced: the walk would end at a text that has left the
  // tree.
  while (texts.nextNode()) found.push(texts.currentNode as Text);
  for (const text of found) {
    const stand = document.createElement('font');
    stand.append(`»${text.data}«`);
    // The old text and its `font` end up in one mutation record, by which the observer pairs them.
    text.replaceWith(stand);
  }
}

/** By then the browser has told what it did. */
const turn = () => new Promise(resolve => setTimeout(resolve));

/**
 * The number and ", new" come and go between lasting texts, so React has to insert and remove
 * beside replaced ones.
 */
const Friends = ({ count = 0, isNew = false }) => (
  <div>
    {count > 0 && <b>{count} </b>}
    friends
    {isNew && ', new'} of {count}
  </div>
);

test('a translated page goes on with what changes there', async () => {
  const { container, rerender } = render(<Friends isNew />);
  for (const [change, text] of [
    [{ isNew: true, count: 3 }, '3 friends, new of 3'],
    [{ count: 4 }, '4 friends of 4'],
    [{ isNew: true }, 'friends, new of 0'],
  ] as const) {
    translate(container);
    // The observer has to learn what stands for which text before React's next change.
    await turn();
    rerender(<Friends {...change} />);
    // The last number changes while its text is out of the page, and the observer brings it back
    // only in this turn.
    await turn();
    expect(container.textContent?.replace(/[»«]/g, '')).toBe(text);
  }
});

test('a text that the browser has dropped is in nobody’s way', async () => {
  const { container, rerender } = render(<Friends isNew />);
  // Only "friends" stays, and no `font` takes the place of the others, so the changed number at
  // the end has nowhere to return to.
  for (const text of [...(container.firstElementChild?.childNodes ?? [])].slice(1)) text.remove();
  await turn();
  rerender(<Friends count={3} />);
  expect(container.textContent).toBe('3 friends');
});

test('a number keeps its words where the browser puts a whole sentence into its first text', async () => {
  const Count = ({ count }: { count: number }) => (
    <NativeText>
      {count} friend{count !== 1 && 's'}
    </NativeText>
  );
  const { container, rerender } = render(<Count count={1} />);
  const [first, ...others] = container.firstElementChild?.childNodes ?? [];
  // Read before the others go, so that the first text holds the whole "1 friend".
  first.textContent = container.textContent;
  for (const text of others) text.remove();
  await turn();
  rerender(<Count count={2} />);
  expect(container.textContent).toBe('2 friends');
});
