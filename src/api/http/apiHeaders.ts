import { useMemo } from 'react';
import { useSession } from '@/core/auth/useSession';
import { useConfig } from '@/core/config/useConfig';
import { getLocale } from '@/core/hooks/useLocale';
import { isSecureUrl, urlHost } from '@/shared/utils/isSecureUrl';
import { DEFAULT_API_HEADERS } from './defaultApiHeaders';

interface ApiHeaderSources {
  baseDomain: string;
  languageTag: string;
  accessToken?: string;
}

const isApiHost = (url: string | undefined, baseDomain: string) => {
  const domain = baseDomain.toLowerCase().replace(/:\d+$/, '');
  const host = urlHost(url);
  return !!domain && !!host && (host === domain || host.endsWith(`.${domain}`));
};

/** The headers for one address. The token only goes to the service itself, and never in the clear. */
export const buildApiHeaders = (
  url: string | undefined,
  { baseDomain, languageTag, accessToken }: ApiHeaderSources,
): Record<string, string> => ({
  ...DEFAULT_API_HEADERS,
  'Accept-Language': languageTag,
  ...(isApiHost(url, baseDomain) &&
    isSecureUrl(url, baseDomain) && {
      'X-Wick-Contract': '2',
      ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
    }),
});

/**
 * For requests, and for pictures and videos that lie with the service. The language is asked for with each
 * address: a listener for every picture on the screen would cost more.
 */
export const useApiHeaders = () => {
  const { BASE_DOMAIN: baseDomain } = useConfig();
  const { accessToken } = useSession();
  return useMemo(
    () => ({
      getApiHeaders: (url?: string) =>
        buildApiHeaders(url, { baseDomain, accessToken, languageTag: getLocale().languageTag }),
    }),
    [accessToken, baseDomain],
  );
};
