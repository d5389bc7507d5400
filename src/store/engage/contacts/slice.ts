import { map, type Observable } from 'rxjs';
import { ContactApiService } from '@/api/engageServices';
import type { Contact } from '@/shared/records/contact';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import type { Action$ } from '@/store/core/operators';
import { contactsEpics } from './epics';
import { type ContactsState, createContactsReducer } from './reducer';
import { ContactsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    contacts: ContactsState;
  }
}

export const contactsAdapter = createEntityAdapter<Contact>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ContactsState = contactsAdapter.getInitialState({
  currentItemId: undefined,
  loading: false,
  loaded: false,
});

export const contactsReducer = createContactsReducer(initialState, contactsAdapter);

export const contactsSelectors = new ContactsSelectors((state) => state.contacts);

type ContactEpic = (
  action$: Action$,
  state$: Observable<ContactsState>,
  contactApi: ContactApiService,
) => Observable<StoreAction>;

const bind =
  (epic: ContactEpic): Epic =>
  (action$, state$, { ApiContainer }) =>
    epic(action$, state$.pipe(map(contactsSelectors.state)), ApiContainer.get(ContactApiService));

export const contactsEpicBindings = {
  fetchItem: bind(contactsEpics.fetchItem),
  updateItem: bind(contactsEpics.updateItem),
  updateTags: bind(contactsEpics.updateTags),
  banUser: bind(contactsEpics.banUser),
  followUser: bind(contactsEpics.followUser),
} satisfies EpicBindings;
