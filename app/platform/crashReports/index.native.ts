import Bugsnag from '@bugsnag/react-native';
import { getCrashlytics, recordError, setUserId } from '@react-native-firebase/crashlytics';

import type { CrashReports } from './types';

export * from './types';

export const crashReports: CrashReports = {
  start: onError => void Bugsnag.start({ onError: () => onError() }),
  leaveBreadcrumb: message => Bugsnag.leaveBreadcrumb(message, {}, 'log'),
  notify(error, sections = {}) {
    Bugsnag.notify(error, event => {
      for (const [name, details] of Object.entries(sections)) event.addMetadata(name, details);
    });
    recordError(getCrashlytics(), error);
  },
  async setGoogleUserId(id) {
    await setUserId(getCrashlytics(), id);
  },
  async setUser(id) {
    Bugsnag.setUser(id);
  },
};
