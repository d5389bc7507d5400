import { AbstractModelApiService } from './http/AbstractModelApiService';
import { HANDLES_ALL } from './http/requestOptions';

/** News about the service itself. */
export class ChangelogApiService extends AbstractModelApiService {
  list(query: object = {}) {
    return this.api.get<unknown>('/v1/changelog', undefined, query, HANDLES_ALL);
  }
}

export const CHANGELOG_SERVICES = [ChangelogApiService];
