import type { Page } from '@playwright/test';

interface DriverPage {
  _connection: {
    toImpl: (page: Page) => {
      delegate: {
        _mainFrameSession: { _client: { send: (method: string, settings: object) => Promise<void> } };
      };
    };
  };
}

/**
 * Has the browser keep no copy of each answer for whoever drives it, which holds up the page after a long one. No member's
 * browser does so. The driver has no setting for it.
 */
export const keepNoAnswers = (page: Page) => {
  const { delegate } = (page as unknown as DriverPage)._connection.toImpl(page);
  const settings = { maxTotalBufferSize: 0, maxResourceBufferSize: 0 };
  return delegate._mainFrameSession._client.send('Network.enable', settings);
};
