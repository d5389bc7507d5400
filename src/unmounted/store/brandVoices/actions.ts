import type { BrandVoice } from '@/shared/records/brandVoice';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { DirectoryRestart } from '@/store/core/directoryRestart';

/** `refetch` reads again what is held. */
type ListRead = { meta: { refetch?: boolean; collectionRestart?: DirectoryRestart } | undefined };
type ItemRead = { meta: { refetch?: boolean } | undefined };

export const brandVoicesActions = {
  ...entityActionsBuilder('@brandVoices')<BrandVoice>(),

  fetchActiveSpaceItems: createActionFactory('@brandVoices/fetchActiveSpaceItems')(),
  fetchActiveOrgItems: createActionFactory('@brandVoices/fetchActiveOrgItems')(),

  /** Called with the organization's id. */
  ...requestActions('@brandVoices/fetchItems')<string, BrandVoice[], ListRead>(),
  ...requestActions('@brandVoices/fetchItem')<string, BrandVoice, ItemRead>(),
  ...requestActions('@brandVoices/createItem')<{ spaceId: string; item: Partial<BrandVoice> }, BrandVoice>(),
  ...requestActions('@brandVoices/updateItem')<{ id: string; item: Partial<BrandVoice> }, BrandVoice>(),
  ...requestActions('@brandVoices/deleteItem')<string, string>(),
};
