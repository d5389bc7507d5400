import type { LinkPreset } from '@/shared/records/linkPreset';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { DirectoryRestart } from '@/store/core/directoryRestart';

/** `refetch` reads again what is held. */
type ListRead = { meta: { refetch?: boolean; collectionRestart?: DirectoryRestart } | undefined };
type ItemRead = { meta: { refetch?: boolean } | undefined };

export const linkPresetsActions = {
  ...entityActionsBuilder('@linkPresets')<LinkPreset>(),

  fetchActiveSpaceItems: createActionFactory('@linkPresets/fetchActiveSpaceItems')(),
  fetchActiveOrgItems: createActionFactory('@linkPresets/fetchActiveOrgItems')(),

  /** Called with the organization's id. */
  ...requestActions('@linkPresets/fetchItems')<string, LinkPreset[], ListRead>(),
  ...requestActions('@linkPresets/fetchItem')<string, LinkPreset, ItemRead>(),
  ...requestActions('@linkPresets/createItem')<{ spaceId: string; item: object }, LinkPreset>(),
  ...requestActions('@linkPresets/updateItem')<{ id: string; item: object }, LinkPreset>(),
  ...requestActions('@linkPresets/setAsDefault')<{ id: string; isDefault: boolean }>(),
};
