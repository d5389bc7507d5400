import type { Contact } from '@/shared/records/contact';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { ContactsState } from './reducer';

export class ContactsSelectors extends BaseEntitySelectors<Contact, ContactsState> {
  read(id: EntityId | undefined) {
    return this.cs([this.state], (state) => (id ? entityOf(state?.reads ?? {}, id) : undefined));
  }
}
