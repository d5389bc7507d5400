import { map, merge, type Observable } from 'rxjs';
import type { SlackTeamApiService } from '@/api/slackServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, readList, writeEach } from '@/store/core/requests';
import { orWithoutId, withLatestId } from '../spaceWishes';
import { slackTeamsActions } from './actions';
import type { SlackTeamsState } from './reducer';

const { deleteItem, fetchActiveSpaceItems, fetchItems, removeAll, updateItem } = slackTeamsActions;

/** The slice's own `removeAll` begins it anew as well. */
const whenEmptied = (action$: Action$) => merge(whenSpaceEnds(action$), action$.pipe(isOfType(removeAll)));

export const slackTeamsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withLatestId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (action$: Action$, state$: Observable<SlackTeamsState>, teamApi: SlackTeamApiService) =>
    readList(action$, state$, slackTeamsActions, ({ payload: spaceId }) => teamApi.getTeams(spaceId), {
      until: orWithoutId(whenEmptied(action$)),
    }),

  updateItem: (action$: Action$, teamApi: SlackTeamApiService) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, item } }) => teamApi.update(id, item).pipe(changesRecord(id)),
      {
        until: whenEmptied(action$),
      },
    ),

  deleteItem: (action$: Action$, teamApi: SlackTeamApiService) =>
    writeEach(action$, deleteItem, ({ payload: id }) => teamApi.remove(id), {
      until: whenEmptied(action$),
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),
};
