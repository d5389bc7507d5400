import { applyMiddleware, createStore, type Middleware, type Store } from 'redux';
import type { Subject } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { createQueue } from '../core/actionQueue';
import type { StoreAction } from '../core/actions';
import { createEpicMiddleware, type EpicDependencies } from '../core/epicMiddleware';
import type { RootState } from '../core/rootState';
import { actionLogger, maskSecrets } from './actionLogger';
import { createEpics } from './rootEpic';
import { rootReducer } from './rootReducer';
import { tellSilentRequests } from './silentRequests';

/** Shows every action to the subject, in the order of dispatch, before any epic receives it. */
export const createStoreActionsMiddleware = (action$: Subject<StoreAction>): Middleware => {
  const { inOrder } = createQueue(console.error);
  return () => (next) => (action) =>
    inOrder(
      () => next(action),
      () => action$.next(action as StoreAction),
    );
};

/** The toolkit's store, which shows the actions, and whose states nobody can change in place. Members run one without it. */
const createCheckedStore = (middleware: readonly Middleware[], devTools: boolean) => {
  const { configureStore, freeze, isPlain }: typeof import('@reduxjs/toolkit') = require('@reduxjs/toolkit');
  // `removeMany` takes a test, and failures are errors: both are meant to be in actions.
  const isSerializable = (value: unknown) =>
    isPlain(value) || value instanceof ApiError || typeof value === 'function';
  const reducer: typeof rootReducer = (state, action) => freeze(rootReducer(state, action), true);
  return configureStore({
    reducer,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        serializableCheck: { isSerializable, warnAfter: 200 },
        // This would compare all that there is, twice for each action.
        immutableCheck: false,
      }).concat(middleware),
    devTools: devTools && { actionSanitizer: maskSecrets, stateSanitizer: maskSecrets },
  });
};

/** A store with its epics running. They can be stopped, with all their work, and started again. */
export const createMobileStore = (
  dependencies: EpicDependencies,
  devTools = false,
  extraMiddleware: readonly Middleware[] = [],
) => {
  const epics = createEpicMiddleware<RootState>(dependencies);
  const forDevelopers = devTools
    ? [tellSilentRequests(dependencies.logger, epics.isHeard), actionLogger]
    : [];
  const ownMiddleware = [...forDevelopers, epics.middleware, ...extraMiddleware];
  const store: Store<RootState, StoreAction> =
    process.env.NODE_ENV === 'production'
      ? createStore(rootReducer, applyMiddleware(...ownMiddleware))
      : createCheckedStore(ownMiddleware, devTools);

  let stop: (() => void) | undefined;
  const stopEpics = () => {
    stop?.();
    stop = undefined;
  };
  const startEpics = () => {
    stop ??= epics.run(createEpics());
  };
  startEpics();
  return { store, startEpics, stopEpics };
};
