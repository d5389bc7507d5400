import { ApiError, apiErrorStatus, isUnavailableApiError } from './ApiError';

it.each([
  ['its own status first', { httpStatusCode: 500, error: { status: 404 } }, 500],
  ['then that of the body', { error: { status: 404 } }, 404],
  ['a text is no status', { originalError: { status: '404' } }, undefined],
])('reads the status: %s', (_what, fields, status) => {
  const error = Object.assign(new ApiError(new Error()), fields);
  expect(apiErrorStatus(error)).toBe(status);
  expect(isUnavailableApiError(error)).toBe(status === 404);
});
