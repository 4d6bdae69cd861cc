import type { Locator, Page } from '@playwright/test';

interface Point {
  x: number;
  y: number;
}

const STEPS = 10;

/** Puts a finger on the screen. A mouse can't stand for it: scrollers take no mouse, and a second finger may join. */
export async function putFinger(page: Page, x: number, y: number) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  let at = { x, y };
  await touch('touchStart', at);
  return {
    async move(byX: number, byY: number) {
      const from = at;
      for (let step = 1; step <= STEPS; step++) {
        at = { x: from.x + (byX * step) / STEPS, y: from.y + (byY * step) / STEPS };
        await touch('touchMove', at);
      }
    },
    joinedBy: (other: Point) => touch('touchStart', at, other),
    lift: () => touch('touchEnd'),
  };
}

export async function swipe(page: Page, from: Point, byX: number, byY: number, restMs = 0) {
  const finger = await putFinger(page, from.x, from.y);
  await finger.move(byX, byY);
  await page.waitForTimeout(restMs);
  await finger.lift();
}

/** Fingertips are wide, and a browser lets them press what they miss by a little. */
export async function tapJustBelow(button: Locator) {
  await button.click({ trial: true });
  const { x, y, width, height } = (await button.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const session = await button.page().context().newCDPSession(button.page());
  const tip = { x: x + width / 2, y: y + height + 8, radiusX: 12, radiusY: 12 };
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [tip] });
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
