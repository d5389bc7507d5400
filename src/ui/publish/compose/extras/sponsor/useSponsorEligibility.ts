import { useCallback, useEffect } from 'react';
import { catchError, concat, map, of, throwError } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { FacebookApiService } from '@/api/socialNetworkServices';
import { useChannelAnswers } from '../../controls/useChannelAnswers';

/** Whether each page may publish what others pay for; one without an answer has not been asked about yet. */
export const useSponsorEligibility = (profiles: readonly { id: string }[]) => {
  const facebookApi = useApiService(FacebookApiService);
  const read = useCallback(
    (id: string) =>
      facebookApi.getProfilePermission(id).pipe(
        map(Boolean),
        // As long as nobody knows, it may not.
        catchError((error) =>
          concat(
            of(false),
            throwError(() => error),
          ),
        ),
      ),
    [facebookApi],
  );
  const [answers, ask] = useChannelAnswers(read);
  useEffect(() => ask(profiles), [ask, profiles]);
  return answers;
};
