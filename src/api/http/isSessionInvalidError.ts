import type { AxiosError } from 'axios';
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

/** Whether an answer with a body says that this token no longer opens the service. */
export const isSessionInvalidError = (
  { config, response }: AxiosError<ApiErrorBody>,
  accessToken: string,
) => {
  if (response?.status !== 401 || response.data?.type === 'TFARequired') return false;
  if (config?.headers?.get('Authorization') !== `Bearer ${accessToken}`.trim()) return false;
  return !SIGN_IN_PATHS.includes(new URL(config.url ?? '').pathname);
};
