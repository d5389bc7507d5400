import type { Tag } from '@/shared/records/tag';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const tagsActions = {
  ...entityActionsBuilder('@tags')<Tag>(),
  fetchActiveOrgItems: createActionFactory('@tags/fetchActiveOrgItems')(),
  ...requestActions('@tags/fetchItems')<string, Tag[]>(),
  ...requestActions('@tags/createItem')<{ organizationId: string; item: Partial<Tag> }, Tag>(),
  ...requestActions('@tags/createMany')<{ organizationId: string; items: Partial<Tag>[] }, Tag[]>(),
  ...requestActions('@tags/updateItem')<{ id: string; item: Partial<Tag> }, Tag>(),
};
