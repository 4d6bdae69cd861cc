// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { beforeEach, expect, test, vi } from 'vitest';

import rootReducer, { type RootState } from '../../state/rootReducer';
import type { AnyAction } from '../../state/slice';
import { ExpandableText } from './ExpandableText';
import { LinkingText } from './LinkingText';
import { VXMarkdown } from './VXMarkdown';

/**
 * The mock factories below are moved above the imports when the file runs, so the spies they use
 * have to be hoisted as well.
 */
const { setText, measured } = vi.hoisted(() => ({ setText: vi.fn(async () => {}), measured: vi.fn() }));
vi.mock('../../platform/clipboard', () => ({ clipboard: { setText } }));
vi.mock('../../hooks/layout', () => ({ useComponentWidth: () => [300, () => {}] }));
// Nothing has a size here: a text's lines are its sentences.
vi.mock('../../platform/textRuler', async () => {
  // React is imported inside the factory because the factory may run before the file's own imports
  // are ready.
  const { useEffect } = await import('react');
  return {
    TextRuler: ({ text, numberOfLines, onMeasure }: Record<string, never>) => {
      // Without a dependency list the effect runs after each render of the ruler, so a needless
      // second measuring would show in the count.
      useEffect(() => {
        const lines = (text as string).split(/(?<=\.)/);
        measured();
        const end = lines.slice(0, numberOfLines).join('').length;
        // Reports where the last line that fits ends, or null when the whole text fits. "One. Two.
        // Three." in two lines gives 9, the length of "One. Two.".
        (onMeasure as (end: number | null) => void)(lines.length > numberOfLines ? end : null);
      });
      return null;
    },
  };
});

/**
 * Collects what reaches the store, the action Redux sends on creation included, so tests look at
 * the last entry or empty the list first.
 */
let actions: AnyAction[];
const show = (element: ReactNode) =>
  render(
    <Provider
      store={createStore((state: RootState | undefined, action: AnyAction) => {
        actions.push(action);
        return rootReducer(state, action);
      })}
    >
      {element}
    </Provider>,
  );
beforeEach(() => {
  actions = [];
  vi.clearAllMocks();
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

// The toggle goes from closed to open and back on a single measurement. The space at the end of
// the text is gone once it is open.
test('a long text opens and closes, and is measured once', () => {
  const { container } = show(<ExpandableText text="One. Two. Three. " numberOfLines={2} />);
  expect(container.textContent).toBe('One. Two.... more ▼   ');
  fireEvent.click(screen.getByRole('button'));
  expect(container.textContent).toBe('One. Two. Three.\nless ▲   ');
  fireEvent.click(screen.getByRole('button'));
  expect(container.textContent).toBe('One. Two.... more ▼   ');
  expect(measured).toHaveBeenCalledTimes(1);
});

test('a text that fits has no toggle, nor has one that starts open', () => {
  const { container } = show(
    <>
      <ExpandableText text="One. Two." numberOfLines={2} />
      <ExpandableText text="One. Two. Three." numberOfLines={2} initiallyExpanded />
    </>,
  );
  expect(container.textContent).toBe('One. Two.One. Two. Three.');
});

// The first "line" ends at the dot in "tickets.", 25 characters in, which falls inside the
// address. What is shown stops there, but the link keeps its full URL.
test('a link that is cut with its text leads where all of it does', () => {
  const text = 'Tickets: https://tickets.test/lantern/night and more. Bye.';
  const { container } = show(<ExpandableText text={text} numberOfLines={1} />);
  expect(container.textContent).toBe('Tickets: https://tickets.... more ▼   ');
  fireEvent.click(screen.getByRole('link'));
  expect(actions.at(-1)).toMatchObject({ payload: { url: 'https://tickets.test/lantern/night' } });
});

test('a tap on a link opens it, a long press copies it', async () => {
  vi.useFakeTimers();
  show(<LinkingText linkifyHandles>Ask @mara about it</LinkingText>);
  const link = screen.getByRole('link', { name: '@mara' });
  fireEvent.keyDown(link, { key: 'Enter' });
  expect(actions.at(-1)).toMatchObject({
    type: 'OPEN_URL',
    payload: { url: 'zephora://peeps/handle/mara' },
  });
  // Forgets the link opened by Enter, so that the list below holds just what the long press
  // causes.
  actions = [];
  fireEvent.mouseDown(link);
  // The async variant also lets the promise of the clipboard settle, which the snack may wait for.
  await act(() => vi.advanceTimersByTimeAsync(600));
  fireEvent.mouseUp(link);
  // A browser sends a click after the button is released. It must not open the link that was just
  // copied, hence no OPEN_URL in the list.
  fireEvent.click(link);
  expect(setText).toHaveBeenCalledWith('zephora://peeps/handle/mara');
  expect(actions.map(({ type }) => type)).toEqual(['ENQUEUE_GLOBAL_SNACK']);
  vi.useRealTimers();
});

// The list keeps its own first number, 3, the entity becomes "&", and the HTML tags vanish while
// their text stays. The caller's red is added to the link without taking away its bold weight.
test('markdown: blocks, nested marks and links; styles are merged role by role', () => {
  const onLinkPress = vi.fn();
  const markdown =
    '# Rock &amp; Roll\n\n**Bring *one* song** and [read](zephora://plans/3)\n\n3. water\n4. soup\n\n<b>x</b>';
  const { container } = show(
    <VXMarkdown markdown={markdown} onLinkPress={onLinkPress} markdownStyles={{ link: { color: 'red' } }} />,
  );
  expect(container.textContent).toBe('Rock & RollBring one song and read3.water4.soupx');
  const link = screen.getByRole('link', { name: 'read' });
  expect(getComputedStyle(link)).toMatchObject({ color: 'rgb(255, 0, 0)', fontWeight: '700' });
  fireEvent.click(link);
  expect(onLinkPress).toHaveBeenCalledWith('zephora://plans/3');
});
