import { type PropsWithChildren, useEffect, useMemo, useRef, useState } from 'react';
import { Provider } from 'react-redux';
import { createStore, type Middleware, type Store } from 'redux';
import { ReplaySubject, Subject, takeUntil } from 'rxjs';
import { useApiContainer } from '@/api/http/ApiContainerProvider';
import { useConfig } from '@/core/config/useConfig';
import { useLogger } from '@/core/logger/logger';
import { comeback$ } from '@/platform/absence/comeback';
import { ActionsProvider } from '../core/ActionsProvider';
import type { StoreAction } from '../core/actions';
import { usePusher } from '../core/realtime/PusherProvider';
import type { RootState } from '../core/rootState';
import { createMobileStore, createStoreActionsMiddleware } from './createMobileStore';
import { startPersistence } from './persistence';

// Nobody's state: the sign-in page need not wait for the hundreds of modules of the real one.
const createIdleStore = () => ({
  store: createStore(() => ({})) as unknown as Store<RootState, StoreAction>,
  startEpics: () => {},
  stopEpics: () => {},
});

/** A store for the services around it; other services make a new one and end the epics of the old. */
export const useMobileStore = (
  devTools = false,
  extraMiddleware: readonly Middleware[] = [],
  isNeeded = true,
) => {
  const ApiContainer = useApiContainer();
  const logger = useLogger();
  const pusher = usePusher();
  const { IS_BUILD: build } = useConfig();
  const middleware = useRef(extraMiddleware);

  const { store, startEpics, stopEpics } = useMemo(
    () =>
      isNeeded
        ? createMobileStore({ ApiContainer, logger, pusher, build, comeback$ }, devTools, middleware.current)
        : createIdleStore(),
    [ApiContainer, build, devTools, isNeeded, logger, pusher],
  );
  useEffect(() => {
    startEpics();
    return stopEpics;
  }, [startEpics, stopEpics]);
  return store;
};

interface MobileStoreProviderProps {
  devTools?: boolean;
  /** Not while nobody is signed in. */
  isNeeded?: boolean;
}

/** Draws what is below once the device has given back the member's preferences. */
export const MobileStoreProvider = ({
  devTools = false,
  isNeeded = true,
  children,
}: PropsWithChildren<MobileStoreProviderProps>) => {
  const logger = useLogger();
  const [actions] = useState(() => {
    const subject = new Subject<StoreAction>();
    return { subject, middleware: [createStoreActionsMiddleware(subject)] };
  });
  const store = useMobileStore(devTools, actions.middleware, isNeeded);
  const [isRestored, setRestored] = useState(false);

  useEffect(() => {
    if (!isNeeded) {
      setRestored(true);
      return;
    }
    const { restored, stop } = startPersistence(store, logger);
    restored.then(() => setRestored(true));
    return stop;
  }, [isNeeded, logger, store]);

  // No answer comes from a store that has ended, also to who asks it only then. Whoever went on waiting would report a
  // failure, minutes after the sign-out.
  const { ended, action$ } = useMemo(() => {
    const ended = new ReplaySubject<typeof store>(1);
    return { store, ended, action$: actions.subject.pipe(takeUntil(ended)) };
  }, [actions, store]);
  useEffect(() => () => ended.next(store), [ended, store]);
  useEffect(() => () => actions.subject.complete(), [actions]);

  return (
    <Provider store={store}>
      <ActionsProvider value={action$}>{isRestored && children}</ActionsProvider>
    </Provider>
  );
};
