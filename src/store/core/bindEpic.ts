import { map, NEVER, type Observable } from 'rxjs';
import type { ServiceToken } from '@/api/http/AbstractModelApiService';
import type { StoreAction } from './actions';
import type { Epic, EpicDependencies } from './epicMiddleware';
import { whenSliceResets } from './lifetimes';
import { type Action$, restartOnRevision } from './operators';
import type { RootState } from './rootState';
import type { RootSelector } from './selectors';

/** Finds what an epic needs beside the actions. */
export type EpicInput<T> = (state$: Observable<RootState>, dependencies: EpicDependencies) => T;

/** Joins an epic to the store: `bindEpic(tagsEpics.fetchItems, watch(tagsSelectors.state), service(TagApiService))`. */
export const bindEpic =
  <Inputs extends unknown[]>(
    epic: (action$: Action$, ...inputs: Inputs) => Observable<StoreAction>,
    ...inputs: { [I in keyof Inputs]: EpicInput<Inputs[I]> }
  ): Epic =>
  (action$, state$, dependencies) =>
    epic(action$, ...(inputs.map((input) => input(state$, dependencies)) as Inputs));

export const watch =
  <T>(selector: RootSelector<T>): EpicInput<Observable<T>> =>
  (state$) =>
    state$.pipe(map(selector));

/** The same for a selector that is made for an argument. */
export const watchEach =
  <A, T>(select: (argument: A) => RootSelector<T>): EpicInput<(argument: A) => Observable<T>> =>
  (state$) =>
  (argument) =>
    state$.pipe(map(select(argument)));

export const service =
  <Service>(token: ServiceToken<Service>): EpicInput<Service> =>
  (_state$, { ApiContainer }) =>
    ApiContainer.get(token);

/** The realtime service, while the member is signed in. */
export const realtime: EpicInput<EpicDependencies['pusher']> = (_state$, { pusher }) => pusher;

/** When what waits need wait no longer. */
export const comeback: EpicInput<Observable<unknown>> = (_state$, { comeback$ = NEVER }) => comeback$;

type Resettable = RootSelector<{ revision?: number }>;

/** Emits each time that the slice has dropped what it held. */
export const whenReset =
  (slice: Resettable): EpicInput<Observable<unknown>> =>
  (state$) =>
    whenSliceResets(state$.pipe(map(slice)));

/** The epic begins anew each time that the slice has dropped what it held: what runs then is forgotten. */
export const restartWhenReset =
  (slice: Resettable) =>
  (epic: Epic): Epic =>
  (action$, state$, dependencies) =>
    restartOnRevision(
      epic(action$, state$, dependencies),
      state$.pipe(map((state) => slice(state).revision ?? 0)),
    );
