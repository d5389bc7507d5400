import type { CommonConstants } from '@/shared/constants/CommonConstants';
import { AbstractModelApiService } from './http/AbstractModelApiService';

type StorageApp = (typeof CommonConstants.STORAGE_APPS)[number];

/** The member's account with a service that keeps files. */
export class StorageAppApiService extends AbstractModelApiService {
  /** Gives nothing where the member has connected none. */
  getAppAccount(app: StorageApp) {
    return this.api.get<unknown>(`/v1/${app}_account`, {});
  }

  remove(app: StorageApp) {
    return this.api.delete<unknown>(`/v1/${app}_account`);
  }
}

export const STORAGE_APP_SERVICES = [StorageAppApiService];
