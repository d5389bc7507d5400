import { isPlainRecord } from '@/shared/utils/isPlainRecord';

export enum ApiErrorType {
  SERVER = 'SERVER',
  NETWORK = 'NETWORK',
  OTHERS = 'OTHERS',
}

/** The server's answer to a request that it refused. */
export interface ApiErrorBody {
  /** The message for the member. */
  title?: string;
  status?: number;
  /** "TFARequired" when the sign-in needs a second factor; then `login` and `tokenId` are there too. */
  type?: string;
  login?: boolean;
  tokenId?: string;
  /** What a post that is being composed breaks. */
  violations?: unknown[];
}

interface OriginalError {
  name?: string;
  message?: string;
  code?: string;
  status?: number;
}

// The HTTP client's failures hold the whole request: token, password, one-time code. An ApiError travels
// through actions, logs and crash reports, so it keeps only what names the failure.
const describe = (error: unknown): OriginalError => {
  const { name, message, code, status } = (error ?? {}) as Record<string, unknown>;
  return {
    ...(typeof name === 'string' && { name }),
    ...(typeof message === 'string' && { message }),
    ...(typeof code === 'string' && { code }),
    ...(typeof status === 'number' && { status }),
  };
};

/** The error with which every call of the app's own client fails. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly originalError: OriginalError;
  errorType = ApiErrorType.OTHERS;
  /** Absent when no answer arrived. */
  httpStatusCode?: number;
  error?: ApiErrorBody;

  constructor(originalError: unknown) {
    const description = describe(originalError);
    super(description.message);
    this.originalError = description;
  }

  toJSON() {
    return { error: this.error, originalError: JSON.stringify(this.originalError) };
  }
}

/** Of a failure that says nothing at all. */
export const UNKNOWN_ERROR = 'Unknown Error';

const isFailure = (value: unknown) =>
  value instanceof ApiError || (isPlainRecord(value) && ('httpStatusCode' in value || 'error' in value));

/**
 * What a call has thrown, or a failure action carries. Whatever another host gives for a failure stays as it is; only
 * exceptions of the code itself get a shape that pages can read.
 */
export const toApiError = (reason: unknown): ApiError => {
  if (reason instanceof ApiError) return reason;
  if (!isPlainRecord(reason)) return new ApiError(reason ?? { message: UNKNOWN_ERROR });
  // Some actions also tell which record has failed.
  return (isFailure(reason.error) ? reason.error : reason) as ApiError;
};

export const getApiErrorTitle = (error: ApiError): string | null => {
  const title: unknown = error.error?.title;
  return typeof title === 'string' && title.trim() ? title : null;
};

/** The HTTP status with which the service refused, wherever the error carries it. */
export const apiErrorStatus = ({ httpStatusCode, error, originalError }: ApiError): number | undefined =>
  httpStatusCode ??
  error?.status ??
  (typeof originalError?.status === 'number' ? originalError.status : undefined);

/** The service has read the request, and wants none of it. Any other failure may have had its effect. */
export const isRefusal = (error: ApiError) => {
  const status = apiErrorStatus(error);
  // What another host hands on may be no more than the service's words.
  if (status === undefined) return getApiErrorTitle(error) !== null;
  return status >= 400 && status < 500 && status !== 408;
};

/** The record is gone for this member, or no longer theirs to see. */
export const isUnavailableApiError = (error: ApiError) =>
  [401, 403, 404].includes(apiErrorStatus(error) as number);

/** The record is gone or closed to the member, who is still signed in. */
export const isDeniedApiError = (error: ApiError) => [403, 404].includes(apiErrorStatus(error) as number);

/** The member is led to the sign-in page, which says so. */
export const isSessionEnd = (error: ApiError) =>
  apiErrorStatus(error) === 401 && error.error?.type !== 'TFARequired';

export const isNotFound = (error: ApiError) => apiErrorStatus(error) === 404;

export const isForbidden = (error: ApiError) => apiErrorStatus(error) === 403;

/** A sign-in that still needs the second factor. The token vouches for the member until then. */
export type TfaRequiredError = ApiError & { error: ApiErrorBody & { type: 'TFARequired' } };

export const isTfaRequiredError = (error: ApiError): error is TfaRequiredError =>
  error.error?.type === 'TFARequired';
