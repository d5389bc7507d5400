import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { finalize, type Observable, type Subscription, timeout } from 'rxjs';
import { type ApiError, getApiErrorTitle } from '@/api/http/ApiError';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';

/** On a dead connection a request never ends by itself, and the member would be locked out of the page. */
export const LONGEST_WAIT_MS = 30_000;

interface SendOptions {
  /** Answers whether the refusal is dealt with; else the member reads what the server says. */
  onRefused?: (error: ApiError) => boolean;
  /** Takes the place of a request that runs. Else what runs goes on, and a second tap does nothing. */
  isUrgent?: boolean;
}

interface SignInRequests {
  isBusy: boolean;
  send: <Answer>(
    request: Observable<Answer>,
    onAnswer: (answer: Answer) => void,
    options?: SendOptions,
  ) => void;
  showError: (text: string | false) => void;
  errorSnackbar: ReactNode;
}

/** The requests of one page of the sign-in stack, one at a time. A page that is gone hears no answer. */
export const useSignInRequest = (): SignInRequests => {
  const logger = useLogger();
  const { formatMessage } = useIntl();
  const [errorSnackbar, showError] = useSnackbarV2({ duration: SnackbarDuration.SHORT });
  const [isBusy, setBusy] = useState(false);
  const running = useRef<Subscription>(undefined);
  useEffect(
    () => () => {
      running.current?.unsubscribe();
      showError(false);
    },
    [showError],
  );

  const defaultError = formatMessage({ id: 'error.default' });
  const send = useCallback<SignInRequests['send']>(
    (request, onAnswer, { onRefused, isUrgent } = {}) => {
      if (isUrgent) running.current?.unsubscribe();
      // The state is late by one rendering, in which a second tap fits.
      if (running.current && !running.current.closed) return;
      showError(false);
      setBusy(true);
      running.current = request
        .pipe(
          timeout(LONGEST_WAIT_MS),
          finalize(() => setBusy(false)),
        )
        .subscribe({
          next: onAnswer,
          error: (error: ApiError) => {
            const { type, title } = error.error ?? {};
            // Never the whole body: it can hold a token.
            logger.debug('Sign-in request failed', { type, title });
            // Without an answer the form is free again, and that is all.
            if (!error.error || onRefused?.(error)) return;
            showError(getApiErrorTitle(error) ?? defaultError);
          },
        });
    },
    [defaultError, logger, showError],
  );

  return { isBusy, send, showError, errorSnackbar };
};
