// biome-ignore-all lint/suspicious/noExplicitAny: "an action of any payload" has no narrower type
import type { ApiError } from '@/api/http/ApiError';

/**
 * Everything that changes the store. Requests and their answers are matched by the identity of the start
 * action, which its success and failure carry as `meta`: never copy or change an action.
 */
export interface StoreAction<P = any, M = any> {
  type: string;
  payload: P;
  meta: M;
}

export interface ActionCreator<P = any, M = any, Args extends unknown[] = any[]> {
  (...args: Args): StoreAction<P, M>;
  readonly type: string;
}

/** The action that a creator makes. */
export type ActionOf<C extends ActionCreator> = ReturnType<C>;

export interface ApiActionNames {
  init: string;
  success: string;
  fail: string;
  cancel: string;
}

type PlainArgs<P, M> = undefined extends P ? [payload?: P, meta?: M] : [payload: P, meta?: M];

/** Marks a literal as an action type. */
export const createActionName = <T extends string>(type: T) => type;

export const createApiActionNames = (type: string): ApiActionNames => ({
  init: type,
  success: `${type}/success`,
  fail: `${type}/fail`,
  cancel: `${type}/cancel`,
});

/**
 * `createActionFactory(type)<Payload, Meta>()` gives a creator called with a payload and a meta value;
 * `createActionFactory(type, buildPayload)()` one that is called with the builder's arguments.
 */
export function createActionFactory(
  type: string,
): <P = void, M = unknown>() => ActionCreator<P, M, PlainArgs<P, M>>;
export function createActionFactory<Args extends unknown[], P>(
  type: string,
  buildPayload: (...args: Args) => P,
): () => ActionCreator<P, undefined, Args>;
export function createActionFactory(type: string, buildPayload?: (...args: unknown[]) => unknown) {
  const build = buildPayload
    ? (...args: unknown[]) => ({ type, payload: buildPayload(...args) })
    : (payload?: unknown, meta?: unknown) => ({
        type,
        // false, 0 and null are payloads: only an absent argument leaves its field out
        ...(payload === undefined ? undefined : { payload }),
        ...(meta === undefined ? undefined : { meta }),
      });
  return () => Object.assign((...args: unknown[]) => build(...args), { type });
}

type RequestActions<Name extends string, Payload, Result, Meta, Failure> = {
  [Start in Name]: ActionCreator<Payload, Meta, PlainArgs<Payload, Meta>>;
} & {
  [Success in `${Name}Success`]: ActionCreator<
    Result,
    StoreAction<Payload, Meta>,
    [result: Result, start: StoreAction<Payload, Meta>]
  >;
} & {
  [Fail in `${Name}Fail`]: ActionCreator<
    Failure,
    StoreAction<Payload, Meta>,
    [error: Failure, start: StoreAction<Payload, Meta>]
  >;
};

/**
 * The three actions of one request: `requestActions('@tags', 'fetchItems')<Payload, Result>()` gives
 * `fetchItems`, `fetchItemsSuccess` and `fetchItemsFail`.
 */
export const requestActions =
  <Name extends string>(prefix: string, name: Name, verb: string = name) =>
  <Payload = void, Result = void, Meta = undefined, Failure = ApiError>() => {
    const { init, success, fail } = createApiActionNames(`${prefix}/${verb}`);
    return {
      [name]: createActionFactory(init)(),
      [`${name}Success`]: createActionFactory(success)(),
      [`${name}Fail`]: createActionFactory(fail)(),
    } as RequestActions<Name, Payload, Result, Meta, Failure>;
  };

export const getActionType = (creator: ActionCreator) => creator.type;

export function isActionOf<C extends ActionCreator>(
  creators: C | readonly C[],
): (action: { type: string }) => action is ActionOf<C>;
export function isActionOf<C extends ActionCreator>(
  creators: C | readonly C[],
  action: { type: string },
): action is ActionOf<C>;
export function isActionOf(creators: ActionCreator | readonly ActionCreator[], action?: { type: string }) {
  const types = new Set([creators].flat().map((creator) => (creator as ActionCreator).type));
  const matches = ({ type }: { type: string }) => types.has(type);
  return action ? matches(action) : matches;
}

export type EntityId = string;

export interface EntityUpdate<T> {
  id: EntityId;
  changes: Partial<T>;
}

const buildEntityActions = <T>(prefix: string) => {
  const plain = (verb: string) => createActionFactory(`${prefix}/${verb}`);
  const oneEntity = (verb: string) => createActionFactory(`${prefix}/${verb}`, (entity: T) => ({ entity }))();
  return {
    addOne: oneEntity('addOne'),
    addMany: plain('addMany')<T[], undefined>(),
    setAll: plain('setAll')<T[], undefined>(),
    setOne: oneEntity('setOne'),
    setMany: plain('setMany')<T[], undefined>(),
    removeOne: createActionFactory(`${prefix}/removeOne`, (id: EntityId) => ({ id }))(),
    removeMany: plain('removeMany')<EntityId[] | ((entity: T) => boolean), undefined>(),
    removeAll: plain('removeAll')<void, undefined>(),
    updateOne: plain('updateOne')<EntityUpdate<T>, undefined>(),
    updateMany: plain('updateMany')<EntityUpdate<T>[], undefined>(),
    upsertOne: oneEntity('upsertOne'),
    upsertMany: plain('upsertMany')<T[], undefined>(),
    setCurrentItemId: createActionFactory(`${prefix}/setCurrentItemId`, (id?: EntityId) => ({ id }))(),
    stateLoading: plain('stateLoading')<boolean, undefined>(),
    stateLoaded: plain('stateLoaded')<boolean, undefined>(),
  };
};

export type EntityActions<T = any> = ReturnType<typeof buildEntityActions<T>>;

/** The fifteen actions that every entity slice owns: `entityActionsBuilder('@spaces')<Space>()`. */
export const entityActionsBuilder =
  (prefix: string) =>
  <T = any>(): EntityActions<T> =>
    buildEntityActions<T>(prefix);
