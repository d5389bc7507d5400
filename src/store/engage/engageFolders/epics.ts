import {
  EMPTY,
  filter,
  forkJoin,
  map,
  merge,
  type Observable,
  scan,
  startWith,
  switchMap,
  withLatestFrom,
} from 'rxjs';
import type { EngageFolderApiService } from '@/api/engageServices';
import type { EngageDateRange } from '@/shared/records/engageFolder';
import { engageFolderApiQuery } from '@/shared/utils/inboxQueries';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { navFoldersActions } from '../navFolders/actions';
import { engageFoldersActions, type FolderCounts } from './actions';

const { fetchOpenCounts, setItemOpenCount } = engageFoldersActions;

/** What a list has told of its own folder from now on: a slow count of all folders is older. */
const countedSince = (action$: Action$) =>
  action$.pipe(
    isOfType(setItemOpenCount),
    scan((counts: FolderCounts, { payload }) => ({ ...counts, [payload.id]: payload.openCount }), {}),
    startWith({}),
  );

export const engageFoldersEpics = {
  /** Counts on demand, and whenever the folders of the inbox have been loaded. */
  fetchOpenCounts: (
    action$: Action$,
    spaces$: Observable<{ currentItemId?: string }>,
    dateRange$: Observable<EngageDateRange>,
    folderApi: EngageFolderApiService,
  ) =>
    merge(
      action$.pipe(isOfType(fetchOpenCounts)),
      action$.pipe(
        isOfType(navFoldersActions.fetchItems.success),
        filter(({ payload }) => payload.navArea === 'engage'),
        map(({ meta }) => fetchOpenCounts({ spaceId: meta.payload.spaceId })),
      ),
    ).pipe(
      withLatestFrom(spaces$, dateRange$),
      switchMap(([action, { currentItemId }, currentDateRange]) => {
        const { dateRange = currentDateRange, spaceId = currentItemId } = action.payload ?? {};
        if (!spaceId) return EMPTY;
        const query = engageFolderApiQuery(dateRange);
        return read(
          action$,
          fetchOpenCounts,
          () =>
            forkJoin({
              openCounts: folderApi.foldersOpenCount(spaceId, query),
              unreadCounts: folderApi.foldersOpenCount(spaceId, { ...query, isUnread: true }),
            }).pipe(
              withLatestFrom(countedSince(action$)),
              map(([counts, newer]) => ({ ...counts, openCounts: { ...counts.openCounts, ...newer } })),
            ),
          { until: whenSpaceEnds(action$) },
        )(action);
      }),
    ),
};
