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
