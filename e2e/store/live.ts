import { Observable, Subject } from 'rxjs';
import { getApiContainer } from '@/api/http/ApiContainer';
import { buildApiHeaders } from '@/api/http/apiHeaders';
import { createHttpClient, type HttpClient } from '@/api/http/httpClient';
import { mendingClient } from '@/api/http/mendingClient';
import { mendShape } from '@/shared/utils/mendShape';
import type { StoreAction } from '@/store/core/actions';
import { createPusherClient } from '@/store/core/realtime/createPusherClient';
import { Pusher } from '@/store/core/realtime/Pusher';
import { PusherService } from '@/store/core/realtime/PusherService';
import type { RootState } from '@/store/core/rootState';
import { createMobileStore, createStoreActionsMiddleware } from '@/store/root/createMobileStore';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { PUSHER_KEY } from '../../service/realtime';
import { startService } from '../../service/server';

/** So many turns of the event loop without anything new, and nothing is on its way. */
const QUIET_TURNS = 12;
const REAL = ['setImmediate', 'clearImmediate', 'nextTick', 'queueMicrotask', 'hrtime'] as const;

/**
 * The real store, HTTP and realtime clients of any number of members before a service of their own, in one process and
 * in virtual time: `pass(10_000)` costs a few milliseconds, whatever polls meanwhile.
 */
export const startLive = async () => {
  const service = await startService();
  jest.useFakeTimers({ doNotFake: [...REAL], now: Date.now() });
  const domain = `localhost:${service.port}`;
  const members: { client: ReturnType<typeof createPusherClient>; leave: () => void }[] = [];
  let asking = 0;
  let steps = 0;

  const counted = (http: HttpClient): HttpClient => ({
    ...http,
    request: (request) =>
      new Observable((subscriber) => {
        asking += 1;
        const answers = http.request<never>(request).subscribe(subscriber);
        return () => {
          asking -= 1;
          answers.unsubscribe();
        };
      }),
  });

  const isBusy = () =>
    asking > service.control.waiting ||
    members.some(({ client }) => client.connection.state === 'connecting' && !service.realtime.isDown);

  /** Waits until every request is answered, or held back by a fault, and every event has arrived. */
  const settle = async () => {
    for (let quiet = 0, seen = -1, turns = 0; quiet < QUIET_TURNS; turns++) {
      const now = steps + service.control.received.length + service.realtime.sent;
      quiet = now === seen && !isBusy() ? quiet + 1 : 0;
      seen = now;
      if (turns > 200_000) throw new Error('The requests do not come to an end.');
      jest.advanceTimersByTime(0);
      await new Promise((resolve) => setImmediate(resolve));
    }
  };

  /** Lets time go by for the members and for the service. */
  const pass = async (milliseconds: number) => {
    let isOver = false;
    setTimeout(() => {
      isOver = true;
    }, milliseconds);
    while (!isOver) {
      await settle();
      jest.advanceTimersToNextTimer();
      service.clock.catchUp();
    }
    await settle();
  };

  const signIn = (mail: string) => {
    const accessToken = service.control.signIn(mail);
    const http = counted(
      mendingClient(
        createHttpClient({
          getHeaders: (url) => buildApiHeaders(url, { baseDomain: domain, accessToken, languageTag: 'en' }),
          retryPauseMs: 0,
        }),
      ),
    );
    const post: HttpClient['post'] = (url, data) => http.request({ method: 'post', url, data });
    const settings = { BASE_DOMAIN: domain, PUSHER_KEY, PUSHER_CLUSTER: '' };
    const client = createPusherClient(settings, { post });
    const logger = { error: jest.fn(), warn: jest.fn(), debug: jest.fn(), info: jest.fn(), log: jest.fn() };
    const pusher = new PusherService(client, logger as never, mendShape);
    const ApiContainer = getApiContainer({ baseDomain: domain, apiPrefix: 'api' }, undefined, {
      ...http,
      post,
    });
    const action$ = new Subject<StoreAction>();
    const actions: StoreAction[] = [];
    action$.subscribe((action) => {
      steps += 1;
      actions.push(action);
    });
    const { store, stopEpics } = createMobileStore(
      { ApiContainer, logger: logger as never, pusher, build: true },
      false,
      [createStoreActionsMiddleware(action$)],
    );
    const leave = () => {
      stopEpics();
      pusher.onDestroy();
    };
    const member = {
      store,
      client,
      logger,
      http,
      /** Every action so far, in the order of dispatch. */
      actions,
      action$,
      read: <T>(selector: (state: RootState) => T) => selector(store.getState()),
      /** Loads the spaces and chooses one; everything of it has arrived afterwards. */
      enter: async (spaceId: string) => {
        if (spacesSelectors.all(store.getState()).length === 0) store.dispatch(spacesActions.fetchItems());
        await settle();
        store.dispatch(spacesActions.setCurrentItemId(spaceId));
        await settle();
      },
      leave,
    };
    members.push(member);
    return member;
  };

  const end = async () => {
    for (const { leave } of members.splice(0)) leave();
    // The realtime library listens for the network until the process ends, and would hold each member for as long.
    Pusher.Runtime.getNetwork().unbind_all();
    jest.useRealTimers();
    await service.close();
  };

  return { service, domain, control: service.control, world: service.world, signIn, settle, pass, end };
};

export type Live = Awaited<ReturnType<typeof startLive>>;
export type LiveMember = ReturnType<Live['signIn']>;
