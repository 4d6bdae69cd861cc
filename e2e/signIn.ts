import type { Page } from '@playwright/test';

const STORED = 'zephora-state';

type Slices = Record<string, Record<string, unknown>>;

/** Chooses somebody of the sample town in the sign-in window. */
export async function signIn(page: Page, person: string) {
  await page.goto('/');
  await page.getByRole('button', { name: 'Agree' }).click();
  await page.getByRole('button', { name: 'Sign in with Google' }).click();
  await page.getByRole('button', { name: person }).click();
}

/** Signs somebody in who has seen all hints and was asked for everything; `slices` change what is stored. */
export async function signInQuietly(page: Page, person: string, slices: Slices = {}, path = '/') {
  await signIn(page, person);
  await page.waitForFunction(key => /"vxPk":\d/.test(localStorage.getItem(key) ?? ''), STORED);
  // A page of the same address without the app, which would keep its own state.
  await page.goto('/media/oko.jpg');
  await page.evaluate(
    ([key, changes]) => {
      const state = JSON.parse(localStorage.getItem(key) ?? '');
      for (const hint in state.slices.tutorial) state.slices.tutorial[hint] = true;
      state.slices.user.lastPromptPhoneVerifyMs = Date.now();
      state.slices.friendAdd = { lastPromptedMs: Date.now() };
      state.slices.plans.lastPromptedMs = Date.now();
      for (const name in changes) state.slices[name] = { ...state.slices[name], ...changes[name] };
      localStorage.setItem(key, JSON.stringify(state));
    },
    [STORED, slices] as const,
  );
  await page.goto(path);
}
