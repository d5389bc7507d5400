import type { Middleware } from 'redux';
import { ApiError, isTfaRequiredError } from '@/api/http/ApiError';
import { isActionOf, type StoreAction } from '../core/actions';
import { userActions } from '../workspace/user/actions';

const MASK = '***';

/** Start actions of these requests carry a password or a one-time code, their answers an access token. */
const holdsSecret = isActionOf(
  [userActions.login, userActions.tfaVerify].flatMap((request) => [request, request.success, request.fail]),
);

const isStoreAction = (value: unknown): value is StoreAction =>
  typeof value === 'object' && value !== null && typeof (value as StoreAction).type === 'string';

const isRecord = (value: object) => [Object.prototype, null].includes(Object.getPrototypeOf(value));

const maskEntries = (value: object): object => {
  const entries = Object.entries(value).map(([key, child]) => [key, child, maskSecrets(child)] as const);
  if (entries.every(([, child, masked]) => child === masked)) return value;
  return Array.isArray(value)
    ? entries.map(([, , masked]) => masked)
    : Object.fromEntries(entries.map(([key, , masked]) => [key, masked]));
};

const mask = (value: object): unknown => {
  // Any request can be refused until the second factor is given, and that refusal names the token.
  if (value instanceof ApiError) return isTfaRequiredError(value) ? MASK : value;
  if (isStoreAction(value) && holdsSecret(value) && 'payload' in value) {
    return { ...value, payload: MASK, ...('meta' in value && { meta: maskSecrets(value.meta) }) };
  }
  return Array.isArray(value) || isRecord(value) ? maskEntries(value) : value;
};

// State and actions never change in place, so whatever was looked through once needs no second look.
const seen = new WeakMap<object, unknown>();

/** An action or a state for people to read: the very same one where it holds no secret. */
export const maskSecrets = <T>(value: T): T => {
  if (typeof value !== 'object' || value === null) return value;
  if (!seen.has(value)) {
    seen.set(value, MASK);
    seen.set(value, mask(value));
  }
  return seen.get(value) as T;
};

/** Writes each action with the state before and after it to the debug console. */
export const actionLogger: Middleware = (store) => (next) => (action) => {
  const before = store.getState();
  const result = next(action);
  if (isStoreAction(action)) {
    console.groupCollapsed(`action ${action.type}`);
    console.info('before', maskSecrets(before));
    console.info('action', maskSecrets(action));
    console.info('after', maskSecrets(store.getState()));
    console.groupEnd();
  }
  return result;
};
