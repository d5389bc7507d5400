import { map } from 'rxjs';
import { ContactApiService } from '@/api/engageServices';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { whenSliceResets } from '@/store/core/requests';
import { conversationsSelectors } from '../conversations/slice';
import type { ContactConversationList } from './actions';
import { contactConversationsEpics } from './epics';
import { type ContactConversationsState, createContactConversationsReducer } from './reducer';
import { ContactConversationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    contactConversations: ContactConversationsState;
  }
}

export const contactConversationsAdapter = createEntityAdapter<ContactConversationList>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

export const contactConversationsReducer = createContactConversationsReducer(
  contactConversationsAdapter.getInitialState({ loading: false, loaded: false }),
  contactConversationsAdapter,
);

export const contactConversationsSelectors = new ContactConversationsSelectors(
  (state) => state.contactConversations,
  conversationsSelectors,
);

export const contactConversationsEpicBindings = {
  fetchItem: (action$, state$, { ApiContainer }) =>
    contactConversationsEpics.fetchItem(
      action$,
      whenSliceResets(state$.pipe(map(conversationsSelectors.state))),
      ApiContainer.get(ContactApiService),
    ),
} satisfies EpicBindings;
