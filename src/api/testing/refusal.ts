import { ApiError } from '../http/ApiError';

/** The error of a request that the service refused; without a status no answer came at all. */
export const refusal = (httpStatusCode?: number) =>
  Object.assign(new ApiError(new Error('refused')), { httpStatusCode });
