import type { Middleware } from 'redux';
import { ApiError, isTfaRequiredError } from '@/api/http/ApiError';
import type { StoreAction } from '../core/actions';

const MASK = '***';

/** Start actions of these requests carry a password or a one-time code, their answers an access token. */
const SECRET_ACTION = /^@user\/(login|tfaVerify)\b/;

// Any request can be refused until the second factor is given, and that refusal names the token.
const holdsToken = (payload: unknown) => payload instanceof ApiError && isTfaRequiredError(payload);

const isStoreAction = (value: unknown): value is StoreAction =>
  typeof value === 'object' && value !== null && typeof (value as StoreAction).type === 'string';

/** A copy for people to read; the action itself is never touched. */
export const maskSecrets = <A extends { type: string }>(action: A): A => {
  const { meta, payload } = action as unknown as StoreAction;
  const isSecret = SECRET_ACTION.test(action.type) || holdsToken(payload);
  if (!isSecret && !isStoreAction(meta)) return action;
  return {
    ...action,
    ...(isSecret && 'payload' in action && { payload: MASK }),
    ...(isStoreAction(meta) && { meta: maskSecrets(meta) }),
  };
};

/** Writes each action with the state before and after it to the debug console. */
export const actionLogger: Middleware = (store) => (next) => (action) => {
  const before = store.getState();
  const result = next(action);
  if (isStoreAction(action)) {
    console.groupCollapsed(`action ${action.type}`);
    console.info('before', before);
    console.info('action', maskSecrets(action));
    console.info('after', store.getState());
    console.groupEnd();
  }
  return result;
};
