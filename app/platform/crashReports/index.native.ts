import Bugsnag from '@bugsnag/react-native';
import { getCrashlytics, recordError, setUserId } from '@react-native-firebase/crashlytics';

import type { CrashReports } from './types';

export * from './types';

export const crashReports: CrashReports = {
  start: onError => void Bugsnag.start({ onError: () => onError() }),
  leaveBreadcrumb: (message, isError) => Bugsnag.leaveBreadcrumb(message, {}, isError ? 'error' : undefined),
  recordError: error => recordError(getCrashlytics(), error),
  notify(error, sections = {}) {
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
