import { isAction, type Middleware } from 'redux';
import {
  BehaviorSubject,
  catchError,
  defer,
  EMPTY,
  finalize,
  merge,
  type Observable,
  Subject,
  Subscription,
} from 'rxjs';
import type { Injector } from '@/api/http/AbstractModelApiService';
import type { Logger } from '@/core/logger/logger';
import { createQueue } from './actionQueue';
import type { StoreAction } from './actions';
import type { Action$ } from './operators';
import type { PusherService } from './realtime/PusherService';
import type { RootState } from './rootState';

/** What every epic may use besides the actions and the state. */
export interface EpicDependencies {
  ApiContainer: Injector;
  logger: Logger;
  /** Absent while signed out. */
  pusher?: PusherService;
  /** True in release builds. */
  build: boolean;
  /** Emits when the network comes back, or the member after a while: what was to be asked later is asked now. */
  comeback$?: Observable<unknown>;
}

/**
 * Gets every action after the reducers have handled it, together with a state stream that gives the state
 * as of that action at once and later every changed one. What it emits is dispatched.
 */
export type Epic<State = RootState> = (
  action$: Action$,
  state$: Observable<State>,
  dependencies: EpicDependencies,
) => Observable<StoreAction>;

/** The epics of one slice, joined to the store and the services. */
export type EpicBindings = Record<string, Epic>;

/**
 * Many epics as one. An epic that fails starts anew and the others never notice; one that fails again before
 * another action came is given up.
 */
export const combineEpics =
  <State>(bindings: Record<string, Record<string, Epic<State>>>): Epic<State> =>
  (action$, state$, dependencies) =>
    defer(() => {
      let actionCount = 0;
      const counting = action$.subscribe(() => {
        actionCount += 1;
      });
      const guard = (name: string, epic: Epic<State>) => {
        let failedAt = -1;
        return defer(() => epic(action$, state$, dependencies)).pipe(
          catchError((error, again) => {
            dependencies.logger.error(`The epic ${name} failed`, error);
            if (failedAt === actionCount) return EMPTY;
            failedAt = actionCount;
            return again;
          }),
        );
      };
      const guarded = Object.entries(bindings).flatMap(([slice, epics]) =>
        Object.entries(epics).map(([name, epic]) => guard(`${slice}.${name}`, epic)),
      );
      return merge(...guarded).pipe(finalize(() => counting.unsubscribe()));
    });

/** Reducers first, then the epics; their actions wait until the one that runs has reached every epic. */
export const createEpicMiddleware = <State>(dependencies: EpicDependencies) => {
  const { takePlace, inOrder } = createQueue((error) =>
    dependencies.logger.error('A dispatched action failed', error),
  );
  const action$ = new Subject<StoreAction>();
  const byType = new Map<string, Subject<StoreAction>>();
  let state$: BehaviorSubject<State>;
  let dispatch: (action: StoreAction) => unknown;

  const middleware: Middleware<object, State> = (store) => {
    state$ = new BehaviorSubject(store.getState());
    dispatch = store.dispatch as typeof dispatch;
    // Whoever sees the action first may dispatch another upon it, which must reach the epics after it.
    return (next) => (action) =>
      inOrder(
        () => ({ result: next(action), state: store.getState() }),
        ({ state }) => {
          if (state !== state$.value) state$.next(state);
          if (!isAction(action)) return;
          action$.next(action as StoreAction);
          byType.get(action.type)?.next(action as StoreAction);
        },
      ).result;
  };

  const actionsWithContext: Action$ = Object.assign(action$.asObservable(), {
    ofType: (type: string) => {
      const known = byType.get(type) ?? new Subject<StoreAction>();
      byType.set(type, known);
      return known.asObservable();
    },
    organizationId: () => (state$.value as Partial<RootState>).organizations?.currentItemId,
  });

  /** Gives a function that ends the epic with all its work. */
  const run = (epic: Epic<State>) => {
    const running = new Subscription();
    takePlace()(() => {
      running.add(
        epic(actionsWithContext, state$.asObservable(), dependencies).subscribe((action) =>
          takePlace()(() => {
            if (!running.closed) dispatch(action);
          }),
        ),
      );
    });
    return () => running.unsubscribe();
  };

  /** Whether any epic that runs waits for actions of this type. */
  const isHeard = (type: string) => byType.get(type)?.observed ?? false;

  return { middleware, run, isHeard };
};
