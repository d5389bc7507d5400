import {
  type ActionCreator,
  type ActionOf,
  type EntityActions,
  getActionType,
  type StoreAction,
} from './actions';
import type { EntityAdapter, EntityState } from './entityAdapter';

type Handler<S> = (state: S, action: never) => S;

/** A reducer that can be extended; extending it gives a new one and leaves the old one as it is. */
export interface SliceReducer<S> {
  (state: S | undefined, action: { type: string }): S;
  /** Each type has one handler: a later one for the same type replaces the earlier one. */
  handleAction<C extends ActionCreator>(
    creators: C | readonly C[],
    handler: (state: S, action: ActionOf<C>) => S,
  ): SliceReducer<S>;
  /** As `handleAction`, for answers that say nothing without the request: one that names none changes nothing. */
  handleAnswer<C extends ActionCreator>(
    creators: C | readonly C[],
    handler: (state: S, action: ActionOf<C>) => S,
  ): SliceReducer<S>;
}

type HandledType<S> = readonly [type: string, handler: Handler<S>];

const reducerOf = <S>(initialState: S, handled: readonly HandledType<S>[]): SliceReducer<S> => {
  // Made for the first action: of a long chain of reducers only the last one ever sees any.
  let handlers: ReadonlyMap<string, Handler<S>> | undefined;
  const handleAction = (creators: ActionCreator | readonly ActionCreator[], handler: Handler<S>) => {
    const types = [creators].flat().map((creator) => getActionType(creator as ActionCreator));
    return reducerOf(initialState, [...handled, ...types.map((type) => [type, handler] as const)]);
  };
  return Object.assign(
    // Written plainly, without draft proxies: actions kept in the state must stay the very same objects.
    (state: S | undefined = initialState, action: { type: string }) => {
      handlers ??= new Map(handled);
      const handler = handlers.get(action.type);
      return handler && !(action as StoreAction).isLate ? handler(state, action as never) : state;
    },
    {
      handleAction,
      handleAnswer: (creators: ActionCreator | readonly ActionCreator[], handler: Handler<S>) =>
        handleAction(creators, (state, action: StoreAction) =>
          action.meta ? handler(state, action as never) : state,
        ),
    },
  ) as SliceReducer<S>;
};

export const createReducer = <S>(initialState: S): SliceReducer<S> => reducerOf(initialState, []);

/** Joins the fifteen entity actions to the adapter; slices chain their own handlers behind it. */
export const createEntityReducer = <T, S extends EntityState<T>>(
  initialState: S,
  adapter: EntityAdapter<T>,
  actions: EntityActions<T>,
): SliceReducer<S> =>
  createReducer(initialState)
    .handleAction(actions.addOne, (state, { payload }) => adapter.addOne(payload.entity, state))
    .handleAction(actions.addMany, (state, { payload }) => adapter.addMany(payload, state))
    .handleAction(actions.setAll, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(actions.setOne, (state, { payload }) => adapter.setOne(payload.entity, state))
    .handleAction(actions.setMany, (state, { payload }) => adapter.setMany(payload, state))
    .handleAction(actions.removeOne, (state, { payload }) => adapter.removeOne(payload.id, state))
    .handleAction(actions.removeMany, (state, { payload }) => adapter.removeMany(payload, state))
    .handleAction(actions.removeAll, (state) => adapter.removeAll(state))
    .handleAction(actions.updateOne, (state, { payload }) => adapter.updateOne(payload, state))
    .handleAction(actions.updateMany, (state, { payload }) => adapter.updateMany(payload, state))
    .handleAction(actions.upsertOne, (state, { payload }) => adapter.upsertOne(payload.entity, state))
    .handleAction(actions.upsertMany, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(actions.setCurrentItemId, (state, { payload }) => ({ ...state, currentItemId: payload.id }))
    .handleAction(actions.stateLoading, (state, { payload }) => ({ ...state, loading: payload }))
    .handleAction(actions.stateLoaded, (state, { payload }) => ({ ...state, loaded: payload }));
