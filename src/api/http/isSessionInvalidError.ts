import type { AxiosError, AxiosHeaders } from 'axios';
import type { ApiErrorBody } from './ApiError';

// Here a 401 speaks of the password or code that was sent, not of the session.
const SIGN_IN_PATHS = [
  '/login',
  '/magic_link_login',
  '/password_reset',
  '/sso_url',
  '/user_exists',
  '/user_request_magic_link',
  '/user_tfa_verify',
];

const readToken = (headers?: Partial<AxiosHeaders>) =>
  headers?.get ? headers.get('Authorization') : headers?.Authorization;

const toPath = (url = '') => url.replace(/^\w+:\/\/[^/]*|[?#].*$/gs, '');

/** Whether an answer with a body says that the token no longer opens the service: this one, where one is named. */
export const isSessionInvalidError = (
  { config, response }: AxiosError<ApiErrorBody>,
  accessToken?: string,
) => {
  if (response?.status !== 401 || response.data?.type === 'TFARequired') return false;
  if (accessToken && readToken(config?.headers) !== `Bearer ${accessToken}`.trim()) return false;
  return !SIGN_IN_PATHS.includes(toPath(config?.url));
};
