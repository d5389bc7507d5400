import { ignoreElements } from 'rxjs';
import type { EntityActions, EntityId, RequestCreator } from '@/store/core/actions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { createEntityReducer } from '@/store/core/reducers';

/** What a board holds is kept as it comes. */
export type BoardRecord = { id: EntityId; [field: string]: unknown };

type BoardActions = EntityActions<BoardRecord> & { fetchItems: RequestCreator<BoardRecord[]> };

export const createBoardReducer =
  (actions: BoardActions) => (initialState: EntityState<BoardRecord>, adapter: EntityAdapter<BoardRecord>) =>
    createEntityReducer(initialState, adapter, actions).handleAction(
      actions.fetchItems.success,
      (state, { payload }) => adapter.setAll(payload, state),
    );

/** The service has no boards yet: a host fills the slices by itself, and a wish for them is left without an answer. */
export const boardEpics = ({ fetchItems }: BoardActions) => ({
  fetchItems: (action$: Action$) => action$.pipe(isOfType(fetchItems), ignoreElements()),
});
