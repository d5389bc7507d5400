import type { CustomField, CustomFieldOption } from '@/shared/records/customField';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type FieldRead = { id: string; organizationId: string; force?: boolean };
type OptionId = { id: string; optionId: string };
type OptionOrder = { id: string; optionIds: string[] };

/** In the writes of options, `id` is the field's. */
export const customFieldsActions = {
  ...entityActionsBuilder('@customFields')<CustomField>(),
  fetchActiveSpaceItems: createActionFactory('@customFields/fetchActiveSpaceItems')(),
  /** Without an organization that of the slice is meant. */
  ...requestActions('@customFields/fetchItems')<
    { organizationId?: string; force?: boolean } | undefined,
    CustomField[]
  >(),
  ...requestActions('@customFields/fetchItem')<FieldRead, CustomField>(),
  ...requestActions('@customFields/createItem')<{ spaceId: string; item: object }, CustomField>(),
  ...requestActions('@customFields/updateItem')<{ id: string; item: object }, CustomField>(),
  ...requestActions('@customFields/deleteItem')<string, string>(),
  ...requestActions('@customFields/reorderItems')<{ spaceId: string; ids: string[] }, string[]>(),
  ...requestActions('@customFields/createOption')<
    { id: string; item: object },
    { id: string; option: CustomFieldOption }
  >(),
  ...requestActions('@customFields/updateOption')<
    OptionId & { item: object },
    { id: string; item: CustomFieldOption }
  >(),
  ...requestActions('@customFields/deleteOption')<OptionId, OptionId>(),
  ...requestActions('@customFields/reorderOptions')<OptionOrder, OptionOrder>(),
};

export default customFieldsActions;
