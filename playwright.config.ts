import { defineConfig } from '@playwright/test';

import { needChromium } from './scripts/checkMachine';

const port = Number(process.env.E2E_PORT ?? 4399);
const baseURL = `http://127.0.0.1:${port}`;

// Journeys through the built app and its local server. Each runs in a world of its own.
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: process.env.CI ? 4 : undefined,
  // None should need it; a run that did names it as flaky.
  retries: process.env.CI ? 1 : 0,
  // Long enough for a machine that has ten other things to do.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  reporter: [
    [process.env.CI ? 'list' : 'line'],
    ...(process.env.PLAYWRIGHT_JSON_OUTPUT_NAME ? [['json'] as ['json']] : []),
  ],
  use: {
    baseURL,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    launchOptions: { executablePath: needChromium() },
    screenshot: 'only-on-failure',
    // Recording each journey takes an eighth of the machine, and filming it half. Of a failure its last picture is kept.
    trace: { mode: process.env.CI ? 'on-first-retry' : 'retain-on-failure', screenshots: false },
  },
  projects: [
    { name: 'bundles', testMatch: 'bundles.setup.ts' },
    { name: 'browser', testIgnore: 'phones.spec.ts' },
    { name: 'phones', testMatch: 'phones.spec.ts', dependencies: ['bundles'] },
  ],
  webServer: {
    command: 'npx tsx server/index.ts',
    env: { PORT: String(port) },
    url: baseURL,
    reuseExistingServer: false,
    timeout: 60_000,
  },
});
