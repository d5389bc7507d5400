import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { ApiError } from '@/api/http/ApiError';
import { userActions } from '../workspace/user/actions';
import { actionLogger, maskSecrets } from './actionLogger';

const { login, refresh, tfaVerify } = userActions;
const signIn = login({ mail: 'mio@example.com', pass: 'secret' });
const codeIsDue = Object.assign(new ApiError({}), { error: { type: 'TFARequired', tokenId: 'secret' } });

it.each([
  ['a password', signIn],
  ['the password that an answer belongs to', login.fail(new ApiError({}), signIn)],
  ['a new token', login.success({ tokenId: 'secret' }, signIn)],
  ['a code', tfaVerify.success(undefined, tfaVerify({ code: 'secret' }))],
  ['the token that still owes a code', refresh.fail(codeIsDue, refresh())],
  ['the same token beside other facts', refresh.fail({ error: codeIsDue } as never, refresh())],
])('the log of actions hides %s', (_what, action) => {
  const shown = maskSecrets(action);
  expect(shown.type).toBe(action.type);
  expect(JSON.stringify(shown)).not.toContain('secret');
});

it('the log of states hides the token that a refused read left there', () => {
  const shown = jest.spyOn(console, 'info').mockImplementation(() => {});
  const store = createStore(
    (state: object = {}, action) => ({ ...state, itemErrors: { [action.type]: codeIsDue } }),
    applyMiddleware(actionLogger),
  );
  store.dispatch(refresh());
  expect(shown).toHaveBeenCalledTimes(3);
  expect(JSON.stringify(shown.mock.calls)).not.toContain('secret');
  shown.mockRestore();
});
