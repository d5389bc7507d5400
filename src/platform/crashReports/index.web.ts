import type { CrashReports, NativeCrashReports } from './CrashReports';

/** The browser serves development and tests: it shows errors in its console and sends none. */
export const crashReports: CrashReports = {
  start: () => {},
  setUser: () => {},
  captureException: () => {},
  captureMessage: () => {},
};

export const nativeCrashReports: NativeCrashReports = { setAttribute: () => {} };
