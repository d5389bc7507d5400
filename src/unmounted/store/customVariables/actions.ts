import type { CustomVariable } from '@/shared/records/customVariable';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { DirectoryRestart } from '@/store/core/directoryRestart';

/** `refetch` reads again what is held. */
type ListRead = { meta: { refetch?: boolean; restart?: DirectoryRestart } | undefined };
type ItemRead = { meta: { refetch?: boolean } | undefined };

type NewVariable = { organizationId: string; item: object };
type ChannelValue = { id: string; channelValue: { channelId: string; value: unknown } };
type ChannelValues = { id: string; channelValues: CustomVariable['channelValues'] };

export const customVariablesActions = {
  ...entityActionsBuilder('@customVariables')<CustomVariable>(),

  fetchActiveSpaceItems: createActionFactory('@customVariables/fetchActiveSpaceItems')(),
  fetchActiveOrgItems: createActionFactory('@customVariables/fetchActiveOrgItems')(),

  /** Called with the organization's id. */
  ...requestActions('@customVariables/fetchItems')<string, CustomVariable[], ListRead>(),
  ...requestActions('@customVariables/fetchItem')<string, CustomVariable, ItemRead>(),
  ...requestActions('@customVariables/createItem')<NewVariable, CustomVariable>(),
  ...requestActions('@customVariables/updateItem')<{ id: string; item: object }, CustomVariable>(),
  ...requestActions('@customVariables/addChannelValue')<ChannelValue, ChannelValues>(),
  ...requestActions('@customVariables/bulkUpdateChannelValues')<
    { spaceId: string; changes: unknown[] },
    { items: CustomVariable[] }
  >(),
  ...requestActions('@customVariables/deleteItem')<string, string>(),
};
