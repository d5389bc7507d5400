import { crashReports } from '@/platform/crashReports';
import { deviceFacts } from '@/platform/deviceFacts';
import { AbstractSentryService } from './AbstractSentryService';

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
