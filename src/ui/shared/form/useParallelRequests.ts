import { useCallback, useRef } from 'react';
import { finalize, ReplaySubject, TimeoutError } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { Draft, Sendable } from '@/core/drafts/Draft';
import type { Ending } from '@/core/drafts/Errands';
import { LONGEST_WAIT_MS } from '@/core/hooks/useOneAtATime';
import { answerWithin, LONGEST_DELIVERY_MS } from '@/platform/absence/patience';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import type { RequestCreator } from '@/store/core/actions';
import { useStoreRequest } from '@/store/core/hooks';
import type { AnswerOf } from '@/store/core/requests';
import { useApiErrorText } from '../feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '../feedback/useSnackbar';

type PayloadOf<Request extends RequestCreator> = ReturnType<Request>['payload'];

interface AskOptions {
  /** The second argument of the request. */
  meta?: unknown;
  /** Takes the place of the message that tells of a failure, or gives `tell` another one. */
  onFail?: (error: ApiError, tell: (why: string) => void) => void;
  /** However it ended. */
  onEnd?: () => void;
  /** The text that it brings: that has more time, and what follows from its answer also follows from a late one. */
  draft?: Pick<Draft<Sendable>, 'unsure'>;
  /** For what the member has to hear of also when they are at something else by then. */
  begin?: () => Ending;
}

type Ask = <Request extends RequestCreator>(
  request: Request,
  payload: PayloadOf<Request>,
  onAnswer?: (answer: AnswerOf<Request>) => void,
  options?: AskOptions,
) => void;

/**
 * For pages where the member does one thing after another without waiting: requests of the store, side by side. Each is
 * heard to its end, also when the page has gone, so that nobody takes a refused change for done. A second tap on the
 * same thing sends nothing. The page of a record hands in how its errands begin: whoever is at something else by then
 * reads whose change has failed.
 */
export const useParallelRequests = (beginErrand?: (what: 'change') => Ending): Ask => {
  const request = useStoreRequest();
  const toText = useApiErrorText();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const onTheirWay = useRef(new Set<readonly [type: string, payload: unknown]>()).current;

  return useCallback<Ask>(
    (creator, payload, onAnswer, { meta, onFail, onEnd, draft, begin } = {}) => {
      const { type } = creator.success;
      if ([...onTheirWay].some((other) => other[0] === type && isDeepEqual(other[1], payload))) return;
      const wish = [type, payload] as const;
      onTheirWay.add(wish);
      const errand = begin?.();
      let isAnswered = false;
      const succeed = (answer: AnswerOf<typeof creator>) => {
        isAnswered = true;
        errand?.end();
        onAnswer?.(answer);
      };
      const answer$ = new ReplaySubject<AnswerOf<typeof creator>>();
      request(creator, payload, meta).subscribe(answer$);
      answer$
        .pipe(
          answerWithin(draft ? LONGEST_DELIVERY_MS : LONGEST_WAIT_MS),
          finalize(() => {
            onTheirWay.delete(wish);
            onEnd?.();
          }),
        )
        .subscribe({
          next: succeed,
          // The member has signed out: no store hears the answer, and somebody has to look for it.
          complete: () => {
            if (!isAnswered) errand?.leave();
          },
          error: (error: ApiError) => {
            const isLate = (error as unknown) instanceof TimeoutError;
            if (draft && isLate) answer$.subscribe({ next: succeed, error: () => {} });
            // Its thread may have told already that it is there.
            if (draft && isLate && !draft.unsure) {
              errand?.end();
              return;
            }
            const tellOfChange = beginErrand && ((why: string) => beginErrand('change').fail(why));
            const tell = errand?.fail ?? tellOfChange ?? showError;
            if (onFail) onFail(error, tell);
            else tell(toText(error));
          },
        });
    },
    [beginErrand, onTheirWay, request, showError, toText],
  );
};
