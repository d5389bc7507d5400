import type { Rule } from '@/shared/records/rule';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type RuleRead = { id: string; organizationId: string; refetch?: boolean };
/** `isCurrentSpace` is handed on to whoever hears of the success. */
type RuleCreation = { spaceId: string; item: object; isCurrentSpace?: boolean };

export const rulesActions = {
  ...entityActionsBuilder('@rules')<Rule>(),
  fetchActiveSpaceItems: createActionFactory('@rules/fetchActiveSpaceItems')(),
  ...requestActions('@rules/fetchItems')<{ organizationId: string; refetch?: boolean }, Rule[]>(),
  ...requestActions('@rules/fetchItem')<RuleRead, Rule>(),
  ...requestActions('@rules/createItem')<RuleCreation, { rule: Rule; isCurrentSpace?: boolean }>(),
  ...requestActions('@rules/updateItem')<{ id: string; item: object }, Rule>(),
  ...requestActions('@rules/deleteItem')<{ id: string }, string>(),
  ...requestActions('@rules/reorderItems')<{ spaceId: string; ids: string[] }, string[]>(),
};

export default rulesActions;
