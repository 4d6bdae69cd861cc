/*
 * Keeps error reports in memory: `notify` passes the error through `fitForReport`, appends it to
 * `sentReports` and then calls the callback given to `start`, which also routes uncaught errors of
 * the page into `notify`.
 */
import { fitForReport } from './addresses';
import type { CrashReports } from './types';

export * from './types';

export interface CrashReport {
  error: Error;
  sections: Record<string, Record<string, unknown>>;
}

const KEPT_REPORTS = 50;

/** What would have been reported, newest last. */
export const sentReports: CrashReport[] = [];
let afterError = () => {};

export const crashReports: CrashReports = {
  start(onError) {
    afterError = onError;
    globalThis.addEventListener?.('error', event => {
      if (event.error instanceof Error) crashReports.notify(event.error);
    });
  },
  leaveBreadcrumb() {},
  recordError() {},
  notify(error, sections = {}) {
    sentReports.push({ error: fitForReport(error), sections });
    // With 50 kept, the 51st pushes out the oldest.
    if (sentReports.length > KEPT_REPORTS) sentReports.shift();
    afterError();
  },
  setGoogleUserId: async () => {},
  setUser: async () => {},
};
