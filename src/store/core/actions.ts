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
  /**
   * The outcome of a write whose records were dropped meanwhile, or could not be read after it: it reaches whoever
   * waits, but no reducer.
   */
  isLate?: boolean;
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

/** Starts a request, and knows the creators of its two answers, whose `meta` is the start action. */
export interface RequestCreator<
  Answer = any,
  P = any,
  M = any,
  Args extends unknown[] = any[],
  Trigger = any,
  Failure = any,
> extends ActionCreator<P, M, Args> {
  readonly success: ActionCreator<Answer, Trigger, [answer: Answer, startedBy?: Trigger]>;
  readonly fail: ActionCreator<Failure, Trigger, [failure: Failure, startedBy?: Trigger]>;
}

/** The action that starts a request. */
export type StartOf<R extends RequestCreator> = ActionOf<R['success']>['meta'];

const requestTypes = new Set<string>();

/** Whether an action of this type starts a request. */
export const isRequestType = (type: string) => requestTypes.has(type);

/** What requests that change nothing are called. */
const READ_NAMES = /^((fetch|get|read)[A-Z]\w*|load|preview|refresh|sync|translate)$/;

/** By slice: each read asks for them. */
const writes = new Map<string, RequestCreator[]>();

const noteRequest = (request: RequestCreator) => {
  requestTypes.add(request.type);
  const [slice, name = ''] = request.type.split('/');
  if (!READ_NAMES.test(name)) writes.set(slice, [...writesBeside(request), request]);
};

/** The requests of the same slice that change its records. */
export const writesBeside = ({ type }: ActionCreator) => writes.get(type.split('/')[0]) ?? [];

type VerbOf<Type extends string> = Type extends `${string}/${infer Rest}` ? VerbOf<Rest> : Type;

type RequestActions<Verb extends string, R extends RequestCreator> = { [K in Verb]: R } & {
  [K in `${Verb}Success`]: R['success'];
} & { [K in `${Verb}Fail`]: R['fail'] };

interface RequestTypes {
  /** The second argument of the start creator. */
  meta?: unknown;
  /** What the answers carry as `meta`, where other actions than the request's own can start it. */
  trigger?: unknown;
  /** What a failure tells, where that is more than the error. */
  failure?: unknown;
}

type MetaOf<X extends RequestTypes> = X extends { meta: infer M } ? M : unknown;
type FailureOf<X extends RequestTypes> = X extends { failure: infer F } ? F : ApiError;
type TriggerOf<X extends RequestTypes, P> = X extends { trigger: infer T } ? T : StoreAction<P, MetaOf<X>>;

/**
 * The three actions of a request, named after its verb. `requestActions('@tags/fetchItems')<string, Tag[]>()`
 * gives `fetchItems`, called with a string, `fetchItems.success`, called with tags, and `fetchItems.fail`. For readers
 * from outside the answers are also there as `fetchItemsSuccess` and `fetchItemsFail`.
 * After the type can follow another name for the three, or a builder of the payload; with a builder only the
 * answer's type is named.
 */
export function requestActions<Type extends string>(
  type: Type,
): <P = void, Answer = void, X extends RequestTypes = object>() => RequestActions<
  VerbOf<Type>,
  RequestCreator<Answer, P, MetaOf<X>, PlainArgs<P, MetaOf<X>>, TriggerOf<X, P>, FailureOf<X>>
>;
export function requestActions<Name extends string>(
  type: string,
  name: Name,
): <P = void, Answer = void, X extends RequestTypes = object>() => RequestActions<
  Name,
  RequestCreator<Answer, P, MetaOf<X>, PlainArgs<P, MetaOf<X>>, TriggerOf<X, P>>
>;
export function requestActions<Type extends string, Args extends unknown[], P>(
  type: Type,
  buildPayload: (...args: Args) => P,
): <Answer = void, X extends RequestTypes = object>() => RequestActions<
  VerbOf<Type>,
  RequestCreator<Answer, P, undefined, Args, TriggerOf<X, P>, FailureOf<X>>
>;
export function requestActions(type: string, option?: string | ((...args: unknown[]) => unknown)) {
  const name = typeof option === 'string' ? option : type.slice(type.lastIndexOf('/') + 1);
  const names = createApiActionNames(type);
  return () => {
    const success = createActionFactory(names.success)<any, any>();
    const fail = createActionFactory(names.fail)<any, any>();
    const start =
      typeof option === 'function'
        ? createActionFactory(names.init, option)()
        : createActionFactory(names.init)<any, any>();
    const request = Object.assign(start, { success, fail });
    noteRequest(request);
    return {
      [name]: request,
      [`${name}Success`]: success,
      [`${name}Fail`]: fail,
    } as never;
  };
}

export const getActionType = (creator: ActionCreator) => creator.type;

export function isActionOf<C extends ActionCreator>(
  creators: C | readonly C[],
): (action: { type: string }) => action is ActionOf<C>;
export function isActionOf<C extends ActionCreator>(
  creators: C | readonly C[],
  action: { type: string },
): action is ActionOf<C>;
export function isActionOf(creators: ActionCreator | readonly ActionCreator[], action?: { type: string }) {
  const all = [creators].flat() as ActionCreator[];
  if (action) return all.some(({ type }) => type === action.type);
  const types = new Set(all.map(({ type }) => type));
  return ({ type }: { type: string }) => types.has(type);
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
