import { useCallback } from 'react';
import { type ApiError, getApiErrorTitle } from '@/api/http/ApiError';
import { useIntl } from '@/i18n/useIntl';

/** What the member reads about a refused request: the service's own words, where it has any. */
export const useApiErrorText = () => {
  const { formatMessage } = useIntl();
  return useCallback(
    (error: ApiError) => getApiErrorTitle(error) ?? formatMessage({ id: 'error.default' }),
    [formatMessage],
  );
};
