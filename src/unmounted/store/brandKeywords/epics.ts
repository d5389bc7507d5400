import { map, type Observable } from 'rxjs';
import type { EngageBrandKeywordApiService } from '@/api/engageServices';
import type { BrandKeyword } from '@/shared/records/brandKeyword';
import type { EntityId } from '@/store/core/actions';
import type { Action$ } from '@/store/core/operators';
import { readEach, whenNotAwaited, whenOrganizationIsCurrent, writeAwaited } from '@/store/core/requests';
import { expectAnswer } from '../expectContext';
import { brandKeywordsActions } from './actions';
import { type BrandKeywordsState, isAwaited, isValidKeyword } from './reducer';

const { createItem, deleteItem, fetchActiveSpaceItems, fetchItem, fetchItems, updateItem } =
  brandKeywordsActions;

const MISMATCH = 'Brand keyword response does not match the requested entity and organization.';

type State$ = Observable<BrandKeywordsState>;
type Api = EngageBrandKeywordApiService;

const expectKeyword = (
  state$: State$,
  keyword$: Observable<BrandKeyword>,
  isMeant: (keyword: BrandKeyword) => boolean,
) =>
  expectAnswer(
    state$,
    () => keyword$,
    MISMATCH,
    (keyword, state) => isValidKeyword(state, keyword) && isMeant(keyword),
  );

/** Which requests run, and whose answers count, is the reducer's to say. */
export const brandKeywordsEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<EntityId | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveSpaceItems, organizationId$).pipe(
      map(([action, organizationId]) =>
        fetchItems({ organizationId }, action.type === fetchActiveSpaceItems.type ? action : undefined),
      ),
    ),

  fetchItems: (action$: Action$, state$: State$, keywordApi: Api) =>
    readEach(
      action$,
      fetchItems,
      ({ payload: { organizationId, spaceIds } }) =>
        expectAnswer(
          state$,
          () => keywordApi.getOrganizationKeywords(organizationId, spaceIds),
          MISMATCH,
          (keywords, state) =>
            keywords.every(
              (keyword) =>
                isValidKeyword(state, keyword) &&
                (!spaceIds?.length || spaceIds.includes(keyword.spaceId as EntityId)),
            ),
        ),
      { until: whenNotAwaited(state$, isAwaited) },
    ),

  fetchItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    readEach(
      action$,
      fetchItem,
      ({ payload: id }) => expectKeyword(state$, keywordApi.getById(id), (keyword) => keyword.id === id),
      { until: whenNotAwaited(state$, isAwaited) },
    ),

  createItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaited, ({ payload: { spaceId, item } }) =>
      expectKeyword(
        state$,
        keywordApi.createKeyword(spaceId, item),
        (keyword) => !!keyword.id && keyword.spaceId === spaceId,
      ),
    ),

  updateItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    writeAwaited(action$, updateItem, state$, isAwaited, ({ payload: { id, item } }) =>
      expectKeyword(state$, keywordApi.updateKeyword(id, item), (keyword) => keyword.id === id),
    ),

  deleteItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      isAwaited,
      ({ payload: id }) => keywordApi.deleteKeyword(id),
      (_answer, succeed, { payload: id }) => [succeed(id)],
    ),
};
