import { useEffect, useEffectEvent } from 'react';
import { catchError, defer, distinct, mergeMap, of, startWith, tap } from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import { ConversationMessagesApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { ProjectApiService } from '@/api/projectServices';
import { PlannerViewApiService, PublishPostApiService } from '@/api/publishServices';
import type { KeptErrand } from '@/core/drafts/Errands';
import { useErrands } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { retryLater } from '@/store/core/rereads';
import { userSelectors } from '@/store/workspace/user/slice';
import { ERRAND_LOOKS } from '../errandLooks';
import type { LookServices } from './errandLook';

const useLookServices = (): LookServices => ({
  memberId: useAppSelector(userSelectors.id) ?? '',
  entityApi: useApiService(EntityApiService),
  messagesApi: useApiService(ConversationMessagesApiService),
  postApi: useApiService(PublishPostApiService),
  projectApi: useApiService(ProjectApiService),
  plannerViewApi: useApiService(PlannerViewApiService),
});

/** Tells what was on its way when the app ended, or its member signed out, and has not arrived. */
export const useInterruptedErrands = () => {
  const { formatMessage } = useIntl();
  const errands = useErrands();
  const services = useLookServices();

  const settle = useEffectEvent((errand: KeptErrand) =>
    defer(() => ERRAND_LOOKS[errand.what](errand, services)).pipe(
      retryLater(),
      // Nobody knows, so the member has to look.
      catchError(() => of('failure.interrupted' as const)),
      tap((id) => {
        // Its answer may have come after all.
        if (!errands.interrupted.some((one) => one.id === errand.id)) return;
        if (id) errands.fail(errand.id, formatMessage({ id }));
        else errands.end(errand.id);
      }),
    ),
  );
  useEffect(() => {
    const settling = errands.changed$
      .pipe(
        startWith(undefined),
        mergeMap(() => errands.interrupted),
        distinct(({ id }) => id),
        mergeMap(settle),
      )
      .subscribe();
    return () => settling.unsubscribe();
  }, [errands]);
};
