import type { Contact } from '@/shared/records/contact';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const contactsPageActions = {
  ...entityActionsBuilder('@contactsPage')<Contact>(),
  updateFilters: createActionFactory('@contactsPage/updateFilters')<{ spaceId: string; filters: unknown }>(),
  /** Called with the space's id; brings the next page. */
  ...requestActions('@contactsPage/fetchItems')<string, Contact[]>(),
};

export default contactsPageActions;
