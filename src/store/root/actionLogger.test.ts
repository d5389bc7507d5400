import { ApiError } from '@/api/http/ApiError';
import { userActions } from '../workspace/user/actions';
import { maskSecrets } from './actionLogger';

const { login, loginFail, loginSuccess, refresh, refreshFail, tfaVerify, tfaVerifySuccess } = userActions;
const signIn = login({ mail: 'mio@example.com', pass: 'secret' });
const codeIsDue = Object.assign(new ApiError({}), { error: { type: 'TFARequired', tokenId: 'secret' } });

it.each([
  ['a password', signIn],
  ['the password that an answer belongs to', loginFail(new ApiError({}), signIn)],
  ['a new token', loginSuccess({ tokenId: 'secret' }, signIn)],
  ['a code', tfaVerifySuccess(undefined, tfaVerify({ code: 'secret' }))],
  ['the token that still owes a code', refreshFail(codeIsDue, refresh())],
])('the log of actions hides %s', (_what, action) => {
  const shown = maskSecrets(action);
  expect(shown.type).toBe(action.type);
  expect(JSON.stringify(shown)).not.toContain('secret');
});
