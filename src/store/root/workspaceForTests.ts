import { applyMiddleware, createStore, type Reducer } from 'redux';
import { defer, filter, finalize, of, Subject, take } from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
import {
  combineEpics,
  createEpicMiddleware,
  type EpicBindings,
  type EpicDependencies,
} from '@/store/core/epicMiddleware';
import type { RealtimeEvent } from '@/store/core/realtime/AbstractPusherService';
import type { RootState } from '../core/rootState';
import { createStoreActionsMiddleware } from './createMobileStore';
import { combineSlices } from './rootReducer';

interface Call {
  /** Class and method, as "SpaceApiService.getSpaces". */
  name: string;
  args: unknown[];
  answer$: Subject<unknown>;
  isOpen: boolean;
}

interface Options {
  slowChannels?: boolean;
  /** Slices that the app does not mount, by their state keys. */
  unmounted?: Record<string, Reducer>;
}

/** The mounted slices in a real store. The services answer when the test says so, however late. */
export const createTestWorkspace = (
  bindings: Record<string, EpicBindings>,
  { slowChannels = false, unmounted }: Options = {},
) => {
  const calls: Call[] = [];
  const actions: StoreAction[] = [];
  const events$ = new Subject<RealtimeEvent & { channel: unknown }>();
  const channels$ = new Subject<string>();
  const comeback$ = new Subject<void>();

  const serviceOf = (className: string) =>
    new Proxy({} as Record<string, unknown>, {
      get:
        (_service, method) =>
        (...args: unknown[]) =>
          defer(() => {
            const call: Call = {
              name: `${className}.${String(method)}`,
              args,
              answer$: new Subject(),
              isOpen: true,
            };
            calls.push(call);
            return call.answer$.pipe(
              take(1),
              finalize(() => {
                call.isOpen = false;
              }),
            );
          }),
    });
  const channelOf = (name: string) =>
    slowChannels
      ? channels$.pipe(
          filter((ready) => ready === name),
          take(1),
        )
      : of(name);

  const dependencies = {
    ApiContainer: { get: ({ name }: { name: string }) => serviceOf(name) },
    logger: console,
    build: true,
    comeback$,
    pusher: {
      spaceChannelId: (spaceId: string) => `space ${spaceId}`,
      spaceChannel: (spaceId: string) => channelOf(`space ${spaceId}`),
      engageChannel: (spaceId: string) => channelOf(`engage ${spaceId}`),
      publishChannel: (spaceId: string) => channelOf(`publish ${spaceId}`),
      assetManagerChannel: (spaceId: string) => channelOf(`assets ${spaceId}`),
      storyChannel: (spaceId: string) => channelOf(`stories ${spaceId}`),
      on: (eventName: string, channel: unknown) =>
        events$.pipe(filter((event) => event.eventName === eventName && event.channel === channel)),
    },
  } as unknown as EpicDependencies;

  const epics = createEpicMiddleware<RootState>(dependencies);
  const action$ = new Subject<StoreAction>();
  const store = createStore(
    combineSlices(unmounted),
    applyMiddleware(
      () => (next) => (action) => {
        actions.push(action as StoreAction);
        return next(action);
      },
      epics.middleware,
      createStoreActionsMiddleware(action$),
    ),
  );
  const stop = epics.run(combineEpics<RootState>(bindings));

  const open = (name: string) => calls.filter((call) => call.name === name && call.isOpen);
  const newest = (name: string) => {
    const call = open(name).at(-1);
    if (!call) throw new Error(`${name} was not called`);
    return call;
  };

  return {
    store,
    action$,
    stop,
    actions,
    dispatch: (...sent: StoreAction[]) => {
      for (const action of sent) store.dispatch(action);
    },
    state: () => store.getState() as RootState,
    read: <T>(selector: (state: RootState) => T) => selector(store.getState() as RootState),
    /** Arguments of the calls that still wait for their answer. */
    waiting: (name: string) => open(name).map(({ args }) => args),
    sentCount: (name: string) => calls.filter((call) => call.name === name).length,
    answer: (name: string, answer: unknown) => newest(name).answer$.next(answer),
    refuse: (name: string, error: unknown) => newest(name).answer$.error(error),
    comeBack: () => comeback$.next(),
    openChannel: (name: string) => channels$.next(name),
    emit: (channel: string, eventName: string, data: object, userId?: string) =>
      events$.next({
        channel,
        eventName,
        data: data as Record<string, unknown>,
        metadata: { user_id: userId },
      }),
  };
};
