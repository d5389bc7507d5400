import type { Contact } from '@/shared/records/contact';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { contactsPageActions } from './actions';

/** Loaded once the last page is there. */
export type ContactsPageState = EntityState<Contact> & {
  filters?: unknown;
  /** Whether any page has come since the filter was set. */
  loadedOnce?: boolean;
};

const { fetchItems, updateFilters } = contactsPageActions;

export const createContactsPageReducer = (initialState: ContactsPageState, adapter: EntityAdapter<Contact>) =>
  createEntityReducer(initialState, adapter, contactsPageActions)
    .handleAction(fetchItems.success, (state, { payload: contacts }) => ({
      ...adapter.addMany(contacts, state),
      loadedOnce: true,
    }))
    .handleAction(updateFilters, (state, { payload: { filters } }) => ({
      ...adapter.removeAll(state),
      filters,
      loaded: false,
      loadedOnce: false,
    }))
    .handleAction(spaceEndActions, () => ({ ...initialState }));
