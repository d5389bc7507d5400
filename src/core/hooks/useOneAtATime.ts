import { useCallback, useEffect, useRef, useState } from 'react';
import { finalize, type Observable, type Observer, type Subscription } from 'rxjs';
import { answerWithin } from '@/platform/absence/patience';

/** On a dead connection a request never ends by itself, and the member would be locked out of the page. */
export const LONGEST_WAIT_MS = 30_000;

/**
 * Waits for the answer to one request at a time: while one runs, another start does nothing, unless it is urgent and
 * takes its place. Whoever is gone hears no answer.
 */
export const useOneAtATime = (longestWaitMs = LONGEST_WAIT_MS) => {
  const [isBusy, setBusy] = useState(false);
  const running = useRef<Subscription>(undefined);
  useEffect(() => () => running.current?.unsubscribe(), []);

  const start = useCallback(
    <Answer>(request$: Observable<Answer>, observer: Partial<Observer<Answer>> = {}, isUrgent = false) => {
      if (isUrgent) running.current?.unsubscribe();
      // The state is late by one drawing, in which a second tap fits.
      if (running.current && !running.current.closed) return;
      setBusy(true);
      running.current = request$
        .pipe(
          answerWithin(longestWaitMs),
          finalize(() => setBusy(false)),
        )
        .subscribe({ error: () => {}, ...observer });
    },
    [longestWaitMs],
  );

  return { isBusy, start };
};
