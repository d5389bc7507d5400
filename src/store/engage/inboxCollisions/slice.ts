import { bindEpic, comeback, realtime, watch } from '@/store/core/bindEpic';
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
  initSync: bindEpic(
    inboxCollisionsEpics.syncInit,
    currentSpaceId$,
    realtime,
    watch(userSelectors.id),
    (_state$, { build }) => build,
    comeback,
  ),
  pushConversationViewCollision: bindEpic(
    inboxCollisionsEpics.pushConversationViewCollision,
    currentSpaceId$,
    realtime,
  ),
  pushConversationTypingCollision: bindEpic(
    inboxCollisionsEpics.pushConversationTypingCollision,
    currentSpaceId$,
    realtime,
  ),
} satisfies EpicBindings;
