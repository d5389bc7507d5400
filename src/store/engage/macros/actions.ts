import type { Macro, StoredMacro } from '@/shared/records/macro';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const macrosActions = {
  ...entityActionsBuilder('@macros')<StoredMacro>(),

  fetchActiveSpaceItems: createActionFactory('@macros/fetchActiveSpaceItems')(),

  /** Takes the space's id. Nothing answers when the list is already there, unless `refetch` reads it anew. */
  ...requestActions('@macros/fetchItems')<
    string,
    StoredMacro[],
    { meta: { refetch?: boolean } | undefined }
  >(),
  ...requestActions('@macros/fetchOrganizationItems')<
    { organizationId: string; spaceIds?: string[]; force?: boolean },
    StoredMacro[]
  >(),
  ...requestActions('@macros/fetchItem')<
    string,
    StoredMacro,
    { meta: { organizationId?: string; refetch?: boolean } | undefined }
  >(),

  ...requestActions('@macros/createItem')<{ spaceId: string; item: Partial<Macro> }, StoredMacro>(),
  ...requestActions('@macros/updateItem')<{ id: string; item: Partial<Macro> }, StoredMacro>(),
  ...requestActions('@macros/deleteItem')<{ id: string; spaceId?: string }, string>(),
  ...requestActions('@macros/bulkCreateItems')<{ spaceId: string; formData: FormData }, StoredMacro[]>(),
};
