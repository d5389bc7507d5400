import { type Observable, switchMap } from 'rxjs';
import type { ProjectStatusUpdateApiService } from '@/api/projectServices';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, writeEach } from '@/store/core/requests';
import { statusUpdatesActions } from './actions';

const {
  createReaction,
  createStatusUpdate,
  deleteReaction,
  deleteStatusUpdate,
  fetchItem,
  stateLoaded,
  stateLoading,
  updateStatusUpdate,
} = statusUpdatesActions;

type React = (statusUpdateId: string, reaction: object) => Observable<unknown[]>;

/** Reactions lie with another family of endpoints, which takes the update's id for that of any record. */
export type StatusUpdateApi = Pick<ProjectStatusUpdateApiService, 'get' | 'create' | 'update' | 'delete'> & {
  createReaction: React;
  deleteReaction: React;
};

export const statusUpdatesEpics = {
  /** One at a time is looked at. */
  fetchItem: (action$: Action$, updateApi: StatusUpdateApi) =>
    action$.pipe(
      isOfType(fetchItem),
      switchMap(
        read(action$, fetchItem, ({ payload: id }) => updateApi.get(id), {
          until: whenSpaceEnds(action$),
          loading: stateLoading,
          results: (update, succeed) => [succeed(update), stateLoaded(true)],
        }),
      ),
    ),

  createStatusUpdate: (action$: Action$, updateApi: StatusUpdateApi) =>
    writeEach(
      action$,
      createStatusUpdate,
      ({ payload: { sectionId, data } }) => updateApi.create(sectionId, data),
      { until: whenSpaceEnds(action$) },
    ),

  updateStatusUpdate: (action$: Action$, updateApi: StatusUpdateApi) =>
    writeEach(
      action$,
      updateStatusUpdate,
      ({ payload: { statusUpdateId, data } }) =>
        updateApi
          .update(statusUpdateId, data)
          .pipe(changesRecord(statusUpdateId, () => updateApi.get(statusUpdateId))),
      { until: whenSpaceEnds(action$) },
    ),

  deleteStatusUpdate: (action$: Action$, updateApi: StatusUpdateApi) =>
    writeEach(action$, deleteStatusUpdate, ({ payload }) => updateApi.delete(payload.statusUpdateId), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: { statusUpdateId } }) => [succeed({ statusUpdateId })],
    }),

  createReaction: (action$: Action$, updateApi: StatusUpdateApi) =>
    writeEach(
      action$,
      createReaction,
      ({ payload: { statusUpdateId, reaction } }) =>
        updateApi.createReaction(statusUpdateId, reaction as object),
      { until: whenSpaceEnds(action$) },
    ),

  deleteReaction: (action$: Action$, updateApi: StatusUpdateApi) =>
    writeEach(
      action$,
      deleteReaction,
      ({ payload: { statusUpdateId, reaction } }) =>
        updateApi.deleteReaction(statusUpdateId, reaction as object),
      { until: whenSpaceEnds(action$) },
    ),
};
