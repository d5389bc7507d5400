import type { Contact } from '@/shared/records/contact';
import { createEntityLister } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { ContactsSelectors } from '@/store/engage/contacts/selectors';
import type { ContactsPageState } from './reducer';

/**
 * Contacts are handed out as they are now; only `first`, `last` and `currentItem` tell them as their page brought them.
 */
export class ContactsPageSelectors extends BaseEntitySelectors<Contact, ContactsPageState> {
  readonly filters: RootSelector<unknown>;
  readonly loadedOnce: RootSelector<boolean>;

  constructor(state: RootSelector<ContactsPageState>, contacts: Pick<ContactsSelectors, 'entities'>) {
    super(state);
    const list = createEntityLister<Contact>();
    this.entities = contacts.entities;
    this.all = this.cs([this.ids, this.entities], (ids, entities) => this.emptyCheck(list(ids, entities)));
    this.filters = this.cs([state], ({ filters }) => filters);
    this.loadedOnce = this.cs([state], ({ loadedOnce = false }) => loadedOnce);
  }
}
