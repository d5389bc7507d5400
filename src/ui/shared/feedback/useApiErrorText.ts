import { useCallback } from 'react';
import { type ApiError, getApiErrorTitle } from '@/api/http/ApiError';
import { useIntl } from '@/i18n/useIntl';
import { EarlierTextIsOut } from '@/store/core/sendOnce';

/** What the member reads about a refused request: the service's own words, where it has any. */
export const useApiErrorText = () => {
  const { formatMessage } = useIntl();
  return useCallback(
    (error: ApiError) =>
      error instanceof EarlierTextIsOut
        ? formatMessage({ id: 'textSent.earlierVersion' })
        : (getApiErrorTitle(error) ?? formatMessage({ id: 'error.default' })),
    [formatMessage],
  );
};
