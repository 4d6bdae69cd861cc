import { afterEach, expect, test } from 'vitest';

import { openUrl } from './navigationActions';
import { canPrompt, followRoutes, rememberScreen, toAction, toLink } from './sequels';

type RouteState = NonNullable<ReturnType<Parameters<typeof followRoutes>[0]>>;

/** The screens from the root down, each in the one before; a list lies one over the other. */
const stateOf = (...[names, ...inner]: string[][]): RouteState => ({
  index: names.length - 1,
  routes: names.map((name, index) => ({
    name,
    key: name,
    state: inner.length > 0 && index === names.length - 1 ? stateOf(...inner) : undefined,
  })),
});

afterEach(() => followRoutes(() => undefined));

test.each<[string, RouteState, RouteState, boolean]>([
  ['waits', stateOf(['app'], ['chat']), stateOf(['app'], ['chat']), true],
  ['has gone back', stateOf(['app'], ['list', 'chat']), stateOf(['app'], ['list']), false],
  ['has opened something else', stateOf(['app'], ['chat']), stateOf(['app'], ['chat', 'person']), false],
  ['has opened a card', stateOf(['app'], ['chat']), stateOf(['app', 'photoViewer']), false],
  ['sees the page build up', stateOf(['app']), stateOf(['app'], ['home']), true],
])('somebody who %s', (_, before, after, isInFront) => {
  followRoutes(() => before);
  const isStillInFront = rememberScreen();
  followRoutes(() => after);
  expect(isStillInFront()).toBe(isInFront);
});

test('a hint that opens by itself takes nobody away', () => {
  const app = stateOf(['app'], ['chat']);
  followRoutes(() => app);
  const isInFront = rememberScreen();
  followRoutes(() => ({ index: 1, routes: [...app.routes, { name: 'tooltipModal', key: 'hint' }] }));
  expect(isInFront()).toBe(true);
  expect(canPrompt()).toBe(false);
});

test('who waits is led on, all others read a line that leads there', () => {
  const linkUrl = 'zephora://plans/7';
  const sequel = toLink(linkUrl, 'Your event is saved.');
  expect(toAction(sequel, true)).toEqual(openUrl({ url: linkUrl }));
  expect(toAction(sequel, false)).toMatchObject({ payload: { text: 'Your event is saved.', linkUrl } });
});
