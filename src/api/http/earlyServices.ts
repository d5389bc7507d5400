import type { Injector } from './AbstractModelApiService';
import type { ApiConfig } from './ApiConfig';
import { AxiosApiService } from './AxiosApiService';
import { createEarlyClient } from './httpClient';
import { MobileApiService } from './MobileApiService';
import { mendingClient } from './mendingClient';

/**
 * For endpoint classes that ask for what a page is going to need, while it is still being put together. The page's own
 * request takes the answer.
 */
export const createEarlyServices = (
  config: ApiConfig,
  getHeaders: (url?: string) => Record<string, string>,
): Injector => {
  const api = new MobileApiService(config, new AxiosApiService(mendingClient(createEarlyClient(getHeaders))));
  return { get: () => api } as unknown as Injector;
};
