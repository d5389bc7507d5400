import { map, merge, type Observable } from 'rxjs';
import type { EngageBrandKeywordApiService } from '@/api/engageServices';
import type { BrandKeyword } from '@/shared/records/brandKeyword';
import type { EntityId } from '@/store/core/actions';
import { whenNotAwaited, whenOrganizationIsCurrent } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readEach, writeAwaited } from '@/store/core/requests';
import { restartWhenCut } from '@/store/core/rereads';
import { expectAnswer } from '../expectContext';
import { brandKeywordsActions } from './actions';
import { type BrandKeywordsState, isAwaited, validEntity } from './reducer';

const { createItem, deleteItem, fetchActiveSpaceItems, fetchItem, fetchItems, updateItem } =
  brandKeywordsActions;

const MISMATCH = 'Brand keyword response does not match the requested entity and organization.';

type State$ = Observable<BrandKeywordsState>;
type Api = EngageBrandKeywordApiService;

/** Whether an answer is about the keyword that was asked for. */
const matchesContext = (state: BrandKeywordsState, keyword: BrandKeyword, id: EntityId) =>
  !!id && validEntity(state, keyword) && keyword.id === id;

const expectKeyword = (
  state$: State$,
  keyword$: Observable<BrandKeyword>,
  /** Only a new one has an id that nobody knows yet. */
  idOf: (keyword: BrandKeyword) => EntityId,
  isMeant: (keyword: BrandKeyword) => boolean = () => true,
) =>
  expectAnswer(
    state$,
    () => keyword$,
    MISMATCH,
    (keyword, state) => !!keyword && matchesContext(state, keyword, idOf(keyword)) && isMeant(keyword),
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
    merge(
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
                  matchesContext(state, keyword, keyword.id) &&
                  (!spaceIds?.length || spaceIds.includes(keyword.spaceId as EntityId)),
              ),
          ),
        { until: whenNotAwaited(state$, isAwaited) },
      ),
      restartWhenCut(action$, state$, fetchItems),
    ),

  fetchItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    readEach(
      action$,
      fetchItem,
      ({ payload: id }) => expectKeyword(state$, keywordApi.getById(id), () => id),
      { until: whenNotAwaited(state$, isAwaited) },
    ),

  createItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaited, ({ payload: { spaceId, item } }) =>
      expectKeyword(
        state$,
        keywordApi.createKeyword(spaceId, item),
        (keyword) => keyword.id,
        (keyword) => keyword.spaceId === spaceId,
      ),
    ),

  updateItem: (action$: Action$, state$: State$, keywordApi: Api) =>
    writeAwaited(action$, updateItem, state$, isAwaited, ({ payload: { id, item } }) =>
      expectKeyword(state$, keywordApi.updateKeyword(id, item), () => id),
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
