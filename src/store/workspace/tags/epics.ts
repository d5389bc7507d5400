import { map, type Observable } from 'rxjs';
import type { TagApiService } from '@/api/commonServices';
import { whenOrganizationEnds, whenOrganizationIsCurrent } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { changesRecord, readList, writeEach } from '@/store/core/requests';
import { tagsActions } from './actions';
import type { TagsState } from './reducer';

const { createItem, createMany, fetchActiveOrgItems, fetchItems, stateLoading, updateItem } = tagsActions;

const saving = (action$: Action$) => ({ until: whenOrganizationEnds(action$), loading: stateLoading });

export const tagsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: Observable<TagsState>, tagApi: TagApiService) =>
    readList(action$, state$, tagsActions, ({ payload }) => tagApi.getTags(payload), {
      until: whenOrganizationEnds(action$),
    }),

  createItem: (action$: Action$, tagApi: TagApiService) =>
    writeEach(
      action$,
      createItem,
      ({ payload }) => tagApi.createTag(payload.organizationId, payload.item),
      saving(action$),
    ),

  createMany: (action$: Action$, tagApi: TagApiService) =>
    writeEach(
      action$,
      createMany,
      ({ payload }) => tagApi.createTagBulkImport(payload.organizationId, { tags: payload.items }),
      saving(action$),
    ),

  updateItem: (action$: Action$, tagApi: TagApiService) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, item } }) => tagApi.updateTag(id, item).pipe(changesRecord(id)),
      saving(action$),
    ),
};
