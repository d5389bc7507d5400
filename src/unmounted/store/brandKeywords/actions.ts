import type { BrandKeyword } from '@/shared/records/brandKeyword';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** With `spaceIds` only the keywords of these spaces are read. */
type KeywordsRead = { organizationId: string; spaceIds?: string[]; refetch?: boolean };
type KeywordRead = { meta: { refetch?: boolean } | undefined };

export const brandKeywordsActions = {
  ...entityActionsBuilder('@brandKeywords')<BrandKeyword>(),
  fetchActiveSpaceItems: createActionFactory('@brandKeywords/fetchActiveSpaceItems')(),
  ...requestActions('@brandKeywords/fetchItems')<KeywordsRead, BrandKeyword[]>(),
  ...requestActions('@brandKeywords/fetchItem')<string, BrandKeyword, KeywordRead>(),
  ...requestActions('@brandKeywords/createItem')<{ spaceId: string; item: object }, BrandKeyword>(),
  ...requestActions('@brandKeywords/updateItem')<{ id: string; item: object }, BrandKeyword>(),
  ...requestActions('@brandKeywords/deleteItem')<string, string>(),
};

export default brandKeywordsActions;
