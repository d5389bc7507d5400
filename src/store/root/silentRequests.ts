import type { Middleware } from 'redux';
import type { Logger } from '@/core/logger/logger';
import { isRequestType, type StoreAction } from '../core/actions';

/**
 * For development. Many requests of mounted slices are for other hosts: this store does not run their epics, and whoever
 * waits for an answer would wait for ever.
 */
export const tellSilentRequests =
  (logger: Logger, isHeard: (type: string) => boolean): Middleware =>
  () =>
  (next) =>
  (action) => {
    const { type } = action as StoreAction;
    if (isRequestType(type) && !isHeard(type)) logger.warn(`Nobody answers ${type}: no epic for it runs.`);
    return next(action);
  };
