import { useCallback } from 'react';
import { type ApiError, getApiErrorTitle } from '@/api/http/ApiError';
import { useIntl } from '@/i18n/useIntl';
import { EarlierTextIsOut, EarlierTextIsUnsure } from '@/store/core/sendOnce';

/** What the member reads about a refused request: the service's own words, where it has any. */
export const useApiErrorText = () => {
  const { formatMessage } = useIntl();
  return useCallback(
    (error: ApiError) => {
      if (error instanceof EarlierTextIsOut) return formatMessage({ id: 'textSent.earlierVersion' });
      if (error instanceof EarlierTextIsUnsure) return formatMessage({ id: 'textSent.unsure' });
      return getApiErrorTitle(error) ?? formatMessage({ id: 'error.default' });
    },
    [formatMessage],
  );
};
