import { entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { BoardRecord } from '../boardRecords';

export const boardViewsActions = {
  ...entityActionsBuilder('@boardViews')<BoardRecord>(),
  ...requestActions('@boardViews/fetchItems')<unknown, BoardRecord[]>(),
};
