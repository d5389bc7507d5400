import type { EntityTagging } from '@/shared/records/tag';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const entityTaggingsActions = {
  ...entityActionsBuilder('@entityTaggings')<EntityTagging>(),
  ...requestActions('@entityTaggings/fetchItem')<string, EntityTagging>(),

  /** `tags`: the ids of every tag that the record is to carry. */
  ...requestActions('@entityTaggings/updateItem')<{ id: string; tags: string[] }, EntityTagging>(),

  syncInit: createActionFactory('@entityTaggings/syncInit')(),
  syncCancel: createActionFactory('@entityTaggings/syncCancel')(),
};
