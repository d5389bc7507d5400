import { getCrashlytics, setAttribute } from '@react-native-firebase/crashlytics';
import * as Sentry from '@sentry/react-native';
import type { CrashReports, NativeCrashReports } from './CrashReports';
import { withoutSecrets } from './withoutSecrets';

/** Crashes and reported errors go to the address that the build names. */
export const crashReports: CrashReports = {
  start: ({ dsn, release, distribution }) =>
    Sentry.init({
      dsn,
      enabled: !!dsn,
      release,
      dist: distribution,
      sendDefaultPii: true,
      enableNative: true,
      beforeBreadcrumb: withoutSecrets,
    }),
  setUser: (user) => Sentry.setUser(user ?? null),
  captureException: (error) => {
    Sentry.captureException(error);
  },
  captureMessage: (message, extra) => {
    Sentry.captureMessage(message, { extra });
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
