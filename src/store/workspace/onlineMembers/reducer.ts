import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { spacesActions } from '../spaces/actions';
import { type OnlineMember, onlineMembersActions } from './actions';

export type OnlineMembersState = EntityState<OnlineMember> & {
  /** The signed-in member's own presence. */
  me?: OnlineMember;
};

export const createOnlineMembersReducer = (
  initialState: OnlineMembersState,
  adapter: EntityAdapter<OnlineMember>,
) =>
  createEntityReducer(initialState, adapter, onlineMembersActions)
    .handleAction(onlineMembersActions.setMe, (state, { payload }) => ({ ...state, me: payload }))
    .handleAction(spacesActions.removeAll, () => initialState);
