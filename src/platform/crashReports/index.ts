import { getCrashlytics, setAttribute } from '@react-native-firebase/crashlytics';
import * as Sentry from '@sentry/react-native';
import type { CrashReports, NativeCrashReports } from './CrashReports';
import { withoutSecrets } from './withoutSecrets';

// Without an address to report to, its modules are never run.
let isOn = false;

/** Crashes and reported errors go to the address that the build names. */
export const crashReports: CrashReports = {
  start: ({ dsn, release, distribution }) => {
    isOn = !!dsn;
    if (!isOn) return;
    Sentry.init({
      dsn,
      release,
      dist: distribution,
      sendDefaultPii: true,
      enableNative: true,
      beforeBreadcrumb: withoutSecrets,
    });
  },
  setUser: (user) => {
    if (isOn) Sentry.setUser(user ?? null);
  },
  captureException: (error) => {
    if (isOn) Sentry.captureException(error);
  },
  captureMessage: (message, extra) => {
    if (isOn) Sentry.captureMessage(message, { extra });
  },
};

export const nativeCrashReports: NativeCrashReports = {
  setAttribute: (name, value) => {
    // A build without the service's key file has no such reporter; that is no reason to stop.
    try {
      setAttribute(getCrashlytics(), name, value).catch(() => {});
    } catch {}
  },
};
