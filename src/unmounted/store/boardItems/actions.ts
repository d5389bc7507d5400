import { entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { BoardRecord } from '../boardRecords';

export const boardItemsActions = {
  ...entityActionsBuilder('@boardItems')<BoardRecord>(),
  ...requestActions('@boardItems/fetchItems')<unknown, BoardRecord[]>(),
};
