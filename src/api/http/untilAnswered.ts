import { type MonoTypeOperatorFunction, merge, retry, timer } from 'rxjs';
import { comeback$ } from '@/platform/absence/comeback';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import { type ApiError, isUnavailableApiError } from './ApiError';

const FIRST_PAUSE_MS = 2_000;
/** Short: the member may be looking at an empty list. */
const LONGEST_PAUSE_MS = 10_000;

/**
 * For a read without which a page that is open lacks something: asks again after each failure, at once when the network or
 * the member is back. What is closed to the member can be open by then, if they were away to sign in to the channel anew.
 */
export const untilAnswered = <Answer>(): MonoTypeOperatorFunction<Answer> =>
  retry({
    delay: (error: ApiError, count) =>
      isUnavailableApiError(error)
        ? comeback$
        : merge(timer(pauseAfter(count, FIRST_PAUSE_MS, LONGEST_PAUSE_MS)), comeback$),
  });
