import { type ApiError, apiErrorStatus } from '@/api/http/ApiError';

/** How the last read of a group stands. */
export type PostGroupLoadState =
  { status: 'loading' | 'ready' | 'not-found' | 'forbidden' } | { status: 'error'; error: ApiError };

/** Of a group that nobody has asked for. */
export const POST_GROUP_LOAD_STATE_IDLE: PostGroupLoadState = { status: 'loading' };

export const classifyPostGroupLoadFailure = (error: ApiError): PostGroupLoadState => {
  const status = apiErrorStatus(error);
  if (status === 404) return { status: 'not-found' };
  if (status === 401 || status === 403) return { status: 'forbidden' };
  return { status: 'error', error };
};

export const isRetryablePostGroupLoadState = (state: PostGroupLoadState | undefined) =>
  state?.status === 'error';
