import { crashReports } from '@/platform/crashReports';
import { deviceFacts } from '@/platform/deviceFacts';
import { serviceSettings } from '@/platform/settings/serviceSettings';

export abstract class AbstractSentryService {
  static readonly DSN = serviceSettings.DSN;

  constructor(readonly packageName: string) {
    this.init();
  }

  abstract setUserProperties(id: string, traits: object): void;
  abstract captureException(error: unknown): void;
  abstract captureMessage(message: string, extra?: Record<string, unknown>): void;
  protected abstract init(): void;
}

export class SentryService extends AbstractSentryService {
  setUserProperties(id: string, traits: object) {
    crashReports.setUser({ id, ...traits });
  }

  captureException(error: unknown) {
    crashReports.captureException(error);
  }

  captureMessage(message: string, extra?: Record<string, unknown>) {
    crashReports.captureMessage(message, extra);
  }

  reset() {
    crashReports.setUser();
  }

  protected init() {
    const { versionName, buildNumber } = deviceFacts;
    crashReports.start({
      dsn: AbstractSentryService.DSN,
      release: `${this.packageName}@${versionName}+${buildNumber}`,
      distribution: buildNumber,
    });
  }
}
