import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toData } from './http/toData';

/** The reasons that reviewers pick from. */
export class RejectionReasonApiService extends AbstractModelApiService {
  create(spaceId: string, reason: Partial<PublishRejectionReason>) {
    const path = '/v1/spaces/{spaceId}/publish_rejection_reasons';
    return this.api.post<PublishRejectionReason>(path, { spaceId }, reason);
  }

  /** Gives the reasons of each space under its id. */
  getOrgReasons(organizationId: string, spaceIds: string[]) {
    const path = '/v1/organizations/{organizationId}/publish_rejection_reasons';
    return this.api
      .get<Data<Record<string, PublishRejectionReason[]>>>(path, { organizationId }, { spaceIds })
      .pipe(toData());
  }

  delete(spaceId: string, rejectionReasonId: string) {
    const path = '/v1/spaces/{spaceId}/publish_rejection_reasons/{rejectionReasonId}';
    return this.api.delete<unknown>(path, { spaceId, rejectionReasonId });
  }
}

export const REJECTION_REASON_SERVICES = [RejectionReasonApiService];
