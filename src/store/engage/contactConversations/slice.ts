import { ContactApiService } from '@/api/engageServices';
import { bindEpic, service } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { conversationsSelectors, whenConversationsEnd } from '../conversations/slice';
import type { ContactConversationList } from './actions';
import { contactConversationsEpics } from './epics';
import { type ContactConversationsState, createContactConversationsReducer } from './reducer';
import { ContactConversationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    contactConversations: ContactConversationsState;
  }
}

export const contactConversationsAdapter = createEntityAdapter<ContactConversationList>();

export const contactConversationsReducer = createContactConversationsReducer(
  contactConversationsAdapter.getInitialState({ loading: false, loaded: false }),
  contactConversationsAdapter,
);

export const contactConversationsSelectors = new ContactConversationsSelectors(
  (state) => state.contactConversations,
  conversationsSelectors,
);

export const contactConversationsEpicBindings = {
  fetchItem: bindEpic(contactConversationsEpics.fetchItem, service(ContactApiService), whenConversationsEnd),
} satisfies EpicBindings;
