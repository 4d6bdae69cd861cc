// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';

import { passTurns } from '../../../test/turns';
import { backButton } from './index';

// The ways form a stack: each press goes to the last one registered, and only when none is left
// does the page's own history entry come back.
test('back leaves the topmost thing, one at a time, and then the page', async () => {
  const left: string[] = [];
  const open = (name: string) => {
    // `goBack` can use `forget` because it runs on a later press, when `listen` has long returned.
    const forget = backButton.listen({
      goBack() {
        left.push(name);
        forget();
      },
    });
    return forget;
  };
  const pressBack = async () => {
    window.history.back();
    // `history.back()` only schedules the move, so the popstate event and the refresh after it
    // need some turns to happen.
    await passTurns();
  };
  // A recognisable state on the page's own entry lets the last check tell that no marked entry
  // lies above it.
  window.history.replaceState('page', '');
  open('screen');
  open('dialog');
  await pressBack();
  expect(left).toEqual(['dialog']);

  // One dialog follows another at once.
  open('first of two')();
  open('second of two');
  await passTurns();
  await pressBack();
  await pressBack();
  expect(left).toEqual(['dialog', 'second of two', 'screen']);
  // The last press puts a mark back before it calls `goBack`; with no way left, the refresh then
  // steps off that mark too.
  expect(window.history.state).toBe('page');
});

// This `goBack` never unregisters, so its way stays on top. The check inside the mock proves that
// a new mark is pushed before `goBack` runs, not after.
test('what refuses to go, or has not gone yet, takes the next press too', async () => {
  // However soon it comes: it would leave the app.
  const goBack = vi.fn(() => expect(window.history.state).toMatchObject({ mark: 'zephora-back' }));
  const forget = backButton.listen({ goBack });
  for (let press = 0; press < 2; press++) {
    window.history.back();
    await passTurns();
  }
  expect(goBack).toHaveBeenCalledTimes(2);
  // Dropping the last way starts a move back through history. It has to finish here, since the
  // next test shares the module and its state.
  forget();
  await passTurns();
});

// The activation flag decides how many entries are made: one while it is off, at least three after
// a touch.
test('whoever has not touched the page for long goes all the way back by entries that were there', async () => {
  const userActivation = { isActive: false };
  vi.stubGlobal('navigator', { userActivation });
  window.history.replaceState('page', '');
  const goBack = vi.fn();
  // As after a reload, which leads to where one was.
  const forget = backButton.listen({ goBack });
  userActivation.isActive = true;
  const button = document.body.appendChild(document.createElement('button'));
  // The button swallows its click, so the count of 3 below shows that the module listens in the
  // capture phase.
  button.addEventListener('click', event => event.stopPropagation());
  button.click();
  expect(window.history.state).toMatchObject({ count: 3 });
  const pages = 5;
  // Each refresh during a touch adds one entry, so four of them turn 3 into 7. Five presses then
  // leave 2, and nothing has to be pushed while the flag is off.
  for (let page = 1; page < pages; page++) backButton.refresh();
  userActivation.isActive = false;
  const pushState = vi.spyOn(window.history, 'pushState');
  for (let press = 0; press < pages; press++) {
    window.history.back();
    await passTurns();
  }
  expect(goBack).toHaveBeenCalledTimes(pages);
  expect(pushState).not.toHaveBeenCalled();

  forget();
  await passTurns();
  expect(window.history.state).toBe('page');
});

test('after a reload, the entries that were there wait for the pages that open again', async () => {
  // The mark must be in the history before the module is imported again, because the module looks
  // for it once, while it loads.
  window.history.pushState({ mark: 'zephora-back', count: 1 }, '');
  vi.resetModules();
  const reloaded = (await import('./index')).backButton;
  let isOpen = false;
  const goBack = vi.fn(() => (isOpen = false));
  const forget = reloaded.listen({ goBack, canGoBack: () => isOpen });
  await passTurns();
  // A spy left over from the test before may have counted the push above, so its calls are
  // cleared.
  const pushState = vi.spyOn(window.history, 'pushState').mockClear();
  isOpen = true;
  reloaded.refresh();
  expect(pushState).not.toHaveBeenCalled();
  window.history.back();
  await passTurns();
  expect(goBack).toHaveBeenCalledOnce();
  expect(window.history.state).toBe('page');
  forget();
});
