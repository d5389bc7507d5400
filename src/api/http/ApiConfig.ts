import { isLocalDomain } from '@/shared/utils/isSecureUrl';

export const HTTP_API_PREFIXES = ['api', 'api-stage'] as const;

export class ApiConfig {
  constructor(
    readonly baseDomain: string,
    readonly apiPrefix: string,
    /** A fixed origin without a scheme ("//" and the host) in place of the computed one. */
    readonly apiOrigin?: string,
  ) {}
}

export const resolveApiOrigin = ({ apiOrigin, apiPrefix, baseDomain }: ApiConfig, prefix?: string) => {
  if (apiOrigin) return apiOrigin;
  return isLocalDomain(baseDomain) ? `//${baseDomain}` : `//${prefix ?? apiPrefix}.${baseDomain}`;
};
