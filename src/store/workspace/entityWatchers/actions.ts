import type { EntityWatcher } from '@/shared/records/watcher';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const entityWatchersActions = {
  ...entityActionsBuilder('@entityWatchers')<EntityWatcher>(),
  ...requestActions('@entityWatchers/fetchItems')<string, EntityWatcher>(),

  /** `watchers`: the complete list that is to stand. */
  ...requestActions('@entityWatchers/updateItem')<EntityWatcher, EntityWatcher>(),

  syncInit: createActionFactory('@entityWatchers/syncInit')(),
  syncCancel: createActionFactory('@entityWatchers/syncCancel')(),
};
