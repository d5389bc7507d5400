import { useCallback, useEffect } from 'react';
import { defer, type Observable } from 'rxjs';
import { type ApiError, toApiError } from '@/api/http/ApiError';
import { useOneAtATime } from '@/core/hooks/useOneAtATime';
import { useLogger } from '@/core/logger/logger';
import { useApiErrorText } from '../feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '../feedback/useSnackbar';

interface Options {
  duration?: number;
  /** Without any answer the page is free again, and that is all. */
  isQuietWhenUnanswered?: boolean;
  /** For a text of the member: `LONGEST_DELIVERY_MS`. */
  longestWaitMs?: number;
}

interface SendOptions {
  /** Answers whether the failure is dealt with; else the member reads what the service says. */
  onFail?: (error: ApiError) => boolean;
  /** It was answered, or nobody waits for that any longer. Not when another request has taken its place. */
  onEnd?: () => void;
  /** Takes the place of a request that runs. Else what runs goes on, and a second tap does nothing. */
  isUrgent?: boolean;
}

interface Requests {
  isBusy: boolean;
  send: <Answer>(
    request$: Observable<Answer>,
    onAnswer?: (answer: Answer) => void,
    options?: SendOptions,
  ) => void;
  showError: (text: string | false) => void;
}

/**
 * How a page or form sends what the member has pressed, one request at a time: an API stream, or an action of the
 * store by way of `useStoreRequest`. A page that is gone hears no answer.
 */
export const useRequest = ({
  duration = SnackbarDuration.SHORT,
  isQuietWhenUnanswered = false,
  longestWaitMs,
}: Options = {}): Requests => {
  const logger = useLogger();
  const toText = useApiErrorText();
  const [, showError] = useSnackbarV2({ duration });
  const { isBusy, start } = useOneAtATime(longestWaitMs);
  useEffect(() => () => showError(false), [showError]);

  const send = useCallback<Requests['send']>(
    (request$, onAnswer, { onFail, onEnd, isUrgent } = {}) => {
      start(
        defer(() => {
          showError(false);
          return request$;
        }),
        {
          next: onAnswer,
          complete: onEnd,
          error: (failure: unknown) => {
            onEnd?.();
            const error = toApiError(failure);
            const { type, title } = error.error ?? {};
            // Never the whole body: it can hold a token.
            logger.debug('A request failed', { type, title });
            if ((isQuietWhenUnanswered && !error.error) || onFail?.(error)) return;
            showError(toText(error));
          },
        },
        isUrgent,
      );
    },
    [isQuietWhenUnanswered, logger, showError, start, toText],
  );

  return { isBusy, send, showError };
};
