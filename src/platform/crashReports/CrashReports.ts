interface CrashReportSettings {
  dsn: string;
  release: string;
  distribution: string;
}

export interface CrashReports {
  /** An empty `dsn` leaves everything unsent. */
  start: (settings: CrashReportSettings) => void;
  /** Nobody when absent. */
  setUser: (user?: Record<string, unknown>) => void;
  captureException: (error: unknown) => void;
  captureMessage: (message: string, extra?: Record<string, unknown>) => void;
}

/** The phone's second reporter, which catches what ends the native side. */
export interface NativeCrashReports {
  setAttribute: (name: string, value: string) => void;
}
