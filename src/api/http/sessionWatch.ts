import type { AxiosError } from 'axios';
import type { ApiErrorBody } from './ApiError';
import type { RequestWatch } from './httpClient';
import { isSessionInvalidError } from './isSessionInvalidError';

const isMemberRead = (url = '') => /\/v1\/me(\?|$)/.test(url);

/**
 * Tells from the answers to one token's requests when the service no longer takes it. While a code is due the service may
 * refuse everything, and only the read of the member's own record says why: as long as that is on its way, a refusal waits.
 */
export const createSessionWatch = (accessToken: string, endSession: () => void) => {
  let isCodeDue = false;
  let codesGiven = 0;
  let memberReads = 0;
  let isRefused = false;

  return (url?: string): RequestWatch => {
    const isAboutMember = isMemberRead(url);
    const codesBefore = codesGiven;
    if (isAboutMember) memberReads++;

    const hearRefusal = (failure: AxiosError<ApiErrorBody>) => {
      if (failure.response?.data.type === 'TFARequired') {
        isCodeDue = true;
        isRefused = false;
      } else if (isAboutMember || (!isCodeDue && codesBefore === codesGiven)) {
        isRefused ||= isSessionInvalidError(failure, accessToken);
      }
    };
    return {
      onEnded: ({ isAnswered, refusal }) => {
        if (isAboutMember) memberReads--;
        if (isAboutMember && isAnswered && isCodeDue) {
          isCodeDue = false;
          codesGiven++;
        }
        if (refusal) hearRefusal(refusal);
        if (!isRefused || memberReads > 0) return;
        isRefused = false;
        endSession();
      },
    };
  };
};
