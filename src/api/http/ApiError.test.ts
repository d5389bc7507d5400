import { ApiError, apiErrorStatus, isRefusal, isUnavailableApiError, toApiError } from './ApiError';

it.each([
  ['its own status first', { httpStatusCode: 500, error: { status: 404 } }, 500],
  ['then that of the body', { error: { status: 404 } }, 404],
  ['a text is no status', { originalError: { status: '404' } }, undefined],
])('reads the status: %s', (_what, fields, status) => {
  const error = Object.assign(new ApiError(new Error()), fields);
  expect(apiErrorStatus(error)).toBe(status);
  expect(isUnavailableApiError(error)).toBe(status === 404);
});

const refused = { httpStatusCode: 404, error: { title: 'Gone' } };
const known = new ApiError(new Error());

it.each<[what: string, reason: unknown, failure: unknown]>([
  ['of the app', known, known],
  ['of another host', refused, refused],
  ['without an answer', { message: 'Offline' }, { message: 'Offline' }],
  ['with a body alone', { error: { title: 'No' } }, { error: { title: 'No' } }],
  ['of an action that names the record', { id: 'a', error: refused }, refused],
])('a failure %s stays as it is', (_what, reason, failure) => {
  expect(toApiError(reason)).toEqual(failure);
});

it.each([new TypeError('x is undefined'), 'busy', undefined])(
  '%s becomes a failure that pages can read',
  (reason) => {
    expect(toApiError(reason)).toBeInstanceOf(ApiError);
  },
);

it.each<[failure: object, isRead: boolean]>([
  [{ httpStatusCode: 400 }, true],
  [{ httpStatusCode: 408 }, false],
  [{ httpStatusCode: 502, error: { title: 'Bad gateway' } }, false],
  [{ error: { title: 'Too long' } }, true],
  [{ message: 'Offline' }, false],
])('%j is a refusal: %s', (failure, isRead) => {
  expect(isRefusal(failure as ApiError)).toBe(isRead);
});
