import { ContactApiService } from '@/api/engageServices';
import type { Contact } from '@/shared/records/contact';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { contactsEpics } from './epics';
import { type ContactsState, createContactsReducer } from './reducer';
import { ContactsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    contacts: ContactsState;
  }
}

export const contactsAdapter = createEntityAdapter<Contact>();

const initialState: ContactsState = contactsAdapter.getInitialState({
  currentItemId: undefined,
  loading: false,
  loaded: false,
});

export const contactsReducer = createContactsReducer(initialState, contactsAdapter);

export const contactsSelectors = new ContactsSelectors((state) => state.contacts);

const api = service(ContactApiService);

export const contactsEpicBindings = {
  fetchItem: bindEpic(contactsEpics.fetchItem, watch(contactsSelectors.state), api),
  updateItem: bindEpic(contactsEpics.updateItem, api),
  updateTags: bindEpic(contactsEpics.updateTags, api),
  banUser: bindEpic(contactsEpics.banUser, api),
  followUser: bindEpic(contactsEpics.followUser, api),
} satisfies EpicBindings;
