import { isDeniedApiError } from '@/api/http/ApiError';
import type { ReportTemplate } from '@/shared/records/report';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { reportTemplatesActions } from './actions';

export type ReportTemplatesState = EntityState<ReportTemplate> & {
  /** Whose templates these are. */
  organizationId?: EntityId;
  /** Raised whenever everything is dropped. */
  revision?: number;
  /** The read whose answer the slice waits for. */
  request?: StoreAction<EntityId>;
};

const { fetchItems, removeAll, requestStarted } = reportTemplatesActions;

export const revisionOf = ({ revision = 0 }: ReportTemplatesState) => revision;

export const createReportTemplatesReducer = (
  initialState: ReportTemplatesState,
  adapter: EntityAdapter<ReportTemplate>,
) => {
  const reset = (state: ReportTemplatesState, organizationId?: EntityId): ReportTemplatesState => ({
    ...initialState,
    organizationId,
    revision: revisionOf(state) + 1,
    request: undefined,
  });
  const isAwaited = ({ organizationId, request }: ReportTemplatesState, start: StoreAction<EntityId>) =>
    request === start && organizationId === start.payload;

  return createEntityReducer(initialState, adapter, reportTemplatesActions)
    .handleAction(requestStarted, (state, { payload: { action, revision } }) => {
      const isOwn = !state.organizationId || state.organizationId === action.payload;
      return isOwn && revision === revisionOf(state)
        ? { ...state, organizationId: action.payload, request: action, loading: true }
        : state;
    })
    .handleAnswer(fetchItems.success, (state, { payload, meta }) =>
      isAwaited(state, meta)
        ? { ...adapter.setAll(payload, state), request: undefined, loading: false, loaded: true }
        : state,
    )
    .handleAnswer(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const ended = { ...state, request: undefined, loading: false };
      return isDeniedApiError(error) ? { ...adapter.removeAll(ended), loaded: false } : ended;
    })
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));
};
