import { catchError, map, type Observable, of } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { ConversationMessagesApiService } from '@/api/engageServices';
import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { ProjectApiService } from '@/api/projectServices';
import type { PlannerViewApiService, PublishPostApiService } from '@/api/publishServices';
import type { KeptErrand } from '@/core/drafts/Errands';

/** Why it has to be looked at. */
export type Reason = 'failure.interrupted' | 'postDetail.approvedByOne' | undefined;

export interface LookServices {
  memberId: string;
  entityApi: EntityApiService;
  messagesApi: ConversationMessagesApiService;
  postApi: PublishPostApiService;
  projectApi: ProjectApiService;
  plannerViewApi: PlannerViewApiService;
}

/**
 * Reads what became of something that was on its way when the app ended, or its member signed out. It stands beside what sends
 * it. Nothing is to be said of what has arrived.
 */
export type ErrandLook = (errand: KeptErrand, services: LookServices) => Observable<Reason>;

export const whenMissing = map(
  (isMissing: boolean): Reason => (isMissing ? 'failure.interrupted' : undefined),
);

export const orWhenDenied = <Value, Other>(other: Other, isDenied = isDeniedApiError) =>
  catchError<Value, Observable<Other>>((error: ApiError) => {
    if (isDenied(error)) return of(other);
    throw error;
  });
