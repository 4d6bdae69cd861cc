/*
 * Passes errors, breadcrumbs and user ids to Bugsnag and Crashlytics. Addresses lose their queries
 * in two places: for Bugsnag in the callbacks that `start` installs, for Crashlytics in the copy
 * that `recordError` makes. `start` has to run before the other Bugsnag calls.
 */
import Bugsnag from '@bugsnag/react-native';
import { getCrashlytics, recordError, setUserId } from '@react-native-firebase/crashlytics';

import { fitForReport, withoutQueries } from './addresses';
import type { CrashReports } from './types';

export * from './types';

export const crashReports: CrashReports = {
  start(onError) {
    Bugsnag.start({
      onError(event) {
        // Runs for reports from `notify` as well as for uncaught errors, and changes the event in
        // place before it is sent.
        for (const error of event.errors) error.errorMessage = withoutQueries(error.errorMessage);
        // The result is not returned, because a `false` from this callback would make Bugsnag
        // discard the report.
        onError();
      },
      // The service notes every request by itself.
      onBreadcrumb(breadcrumb) {
        breadcrumb.message = withoutQueries(breadcrumb.message);
        const { url } = breadcrumb.metadata;
        if (typeof url === 'string') breadcrumb.metadata.url = withoutQueries(url);
      },
    });
  },
  leaveBreadcrumb: (message, isError) => Bugsnag.leaveBreadcrumb(message, {}, isError ? 'error' : undefined),
  recordError: error => recordError(getCrashlytics(), fitForReport(error)),
  notify(error, sections = {}) {
    // The callback runs before the report is sent; each key of `sections` becomes a metadata
    // section of its own.
    Bugsnag.notify(error, event => {
      for (const [name, details] of Object.entries(sections)) event.addMetadata(name, details);
    });
  },
  async setGoogleUserId(id) {
    await setUserId(getCrashlytics(), id);
  },
  async setUser(id) {
    Bugsnag.setUser(id);
  },
};
