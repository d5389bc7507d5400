import type { StoreAction } from './actions';

/** A request whose answer a slice waits for. */
export interface KeyedRequest {
  /** The very action that started it. */
  action: StoreAction;
  /** The slice's revision at that time. */
  revision: number;
}

export interface KeyedRequests {
  /** Raised at every reset: an older request never lands in the new state. */
  revision?: number;
  requests?: Record<string, KeyedRequest>;
}

/** Whether the slice still waits for the answer to this start action. */
export const isCurrentResult = (state: KeyedRequests, key: string, startAction: StoreAction) => {
  const request = state.requests?.[key];
  return request?.action === startAction && request.revision === (state.revision ?? 0);
};

export const recordRequest = <S extends KeyedRequests>(state: S, key: string, action: StoreAction): S => ({
  ...state,
  requests: { ...state.requests, [key]: { action, revision: state.revision ?? 0 } },
});

export const completeRequests = <S extends KeyedRequests>(state: S, keys: readonly string[]): S => {
  const ended = new Set(keys);
  const open = Object.entries(state.requests ?? {});
  const left = open.filter(([key]) => !ended.has(key));
  return left.length === open.length ? state : { ...state, requests: Object.fromEntries(left) };
};

/** Where either side names no organization, nothing speaks against the answer. */
export const isSameOrganization = (a: string | null | undefined, b: string | null | undefined) =>
  !a || !b || a === b;
