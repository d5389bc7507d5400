import { map } from 'rxjs';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { userSelectors } from '../../workspace/user/slice';
import type { InboxCollision } from './actions';
import { inboxCollisionsEpics } from './epics';
import { createInboxCollisionsReducer, type InboxCollisionsState } from './reducer';
import { InboxCollisionsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    inboxCollisionsState: InboxCollisionsState;
  }
}

export const inboxCollisionsAdapter = createEntityAdapter<InboxCollision>({
  selectId: ({ id }) => id,
  sortComparer: (a, b) =>
    a.collisionType - b.collisionType ||
    Number(a.active) - Number(b.active) ||
    Date.parse(b.lastUpdated) - Date.parse(a.lastUpdated),
});

export const inboxCollisionsReducer = createInboxCollisionsReducer(
  inboxCollisionsAdapter.getInitialState({ loading: false, loaded: false }),
  inboxCollisionsAdapter,
);

export const inboxCollisionsSelectors = new InboxCollisionsSelectors((state) => state.inboxCollisionsState);

export const inboxCollisionsEpicBindings = {
  initSync: (action$, state$, { build, pusher }) =>
    inboxCollisionsEpics.syncInit(
      action$,
      pusher,
      currentSpaceId$(state$),
      state$.pipe(map(userSelectors.id)),
      build,
    ),
  pushConversationViewCollision: (action$, state$, { pusher }) =>
    inboxCollisionsEpics.pushConversationViewCollision(action$, pusher, currentSpaceId$(state$)),
  pushConversationTypingCollision: (action$, state$, { pusher }) =>
    inboxCollisionsEpics.pushConversationTypingCollision(action$, pusher, currentSpaceId$(state$)),
} satisfies EpicBindings;
