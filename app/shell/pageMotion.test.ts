// @vitest-environment jsdom
import type { NavigationState } from '@react-navigation/native';
import { expect, test, vi } from 'vitest';

import { followPages } from './pageMotion';

/**
 * The last page given is the one in front. Its name serves as its key too, so a page of the same
 * name counts as the same page in directionOf.
 */
const open = (type: string, ...pages: [name: string, inside?: object][]) =>
  ({
    type,
    index: pages.length - 1,
    routes: pages.map(([name, state]) => ({ key: name, name, state })),
  }) as unknown as NavigationState;

test('a page comes from the right and gives way to the left, also one with tabs of its own', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  const { style } = document.documentElement;
  const follow = (state: NavigationState) => {
    followPages(state);
    return [style.getPropertyValue('--page-from'), style.getPropertyValue('--page-ms')];
  };
  const feed = open('stack', ['tabs', open('tab', ['feed', open('tab', ['home'])])]);
  const friends = open('stack', ['tabs', open('tab', ['feed', open('tab', ['home'], ['friends'])])]);
  const event = open('stack', ['tabs'], ['event']);
  const eventChat = open('stack', ['tabs'], ['event', open('tab', ['chat'])]);
  // With no state before it, the first call only remembers the feed and sets no style.
  follow(feed);
  expect(follow(event)).toEqual(['32px', '250ms']);
  // Its tabs are known a moment later, when it is on its way already.
  expect(follow(eventChat)).toEqual(['32px', '250ms']);
  expect(follow(feed)).toEqual(['-32px', '250ms']);
  // The stack and the outer tabs stay as they were. Only the innermost index goes from 0 to 1, and
  // between tabs that means no movement.
  expect(follow(friends)).toEqual(['0px', '0ms']);
});
