import { map, type Observable } from 'rxjs';
import { ConversationMessagesApiService } from '@/api/engageServices';
import type { AssociatedMessage } from '@/shared/records/message';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import type { Action$ } from '@/store/core/operators';
import { associatedMessagesEpics } from './epics';
import { type AssociatedMessagesState, createAssociatedMessagesReducer } from './reducer';
import { AssociatedMessagesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    associatedMessages: AssociatedMessagesState;
  }
}

export const associatedMessagesAdapter = createEntityAdapter<AssociatedMessage>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: AssociatedMessagesState = associatedMessagesAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const associatedMessagesReducer = createAssociatedMessagesReducer(
  initialState,
  associatedMessagesAdapter,
);

export const associatedMessagesSelectors = new AssociatedMessagesSelectors(
  (state) => state.associatedMessages,
);

type MessageEpic = (
  action$: Action$,
  state$: Observable<AssociatedMessagesState>,
  messagesApi: ConversationMessagesApiService,
) => Observable<StoreAction>;

const bind =
  (epic: MessageEpic): Epic =>
  (action$, state$, { ApiContainer }) =>
    epic(
      action$,
      state$.pipe(map(associatedMessagesSelectors.state)),
      ApiContainer.get(ConversationMessagesApiService),
    );

export const associatedMessagesEpicBindings = {
  fetchItem: bind(associatedMessagesEpics.fetchItem),
  updateSentiment: bind(associatedMessagesEpics.updateSentiment),
  updateItem: bind(associatedMessagesEpics.updateItem),
  executeMacroAction: bind(associatedMessagesEpics.executeMacroAction),
} satisfies EpicBindings;
