import { map, merge, type Observable } from 'rxjs';
import type { ActionCreator, EntityId, RequestCreator } from './actions';
import { whenNotAwaited, whenOrganizationIsCurrent } from './lifetimes';
import { type Action$, isOfType } from './operators';
import { type OwnedDirectory, ownedDirectory } from './ownedDirectory';
import { type AnswerOf, readEach } from './requests';
import { restartWhenCut } from './rereads';

interface DirectoryActions<List extends RequestCreator, Item extends RequestCreator> {
  fetchActiveOrgItems: ActionCreator<void>;
  /** Called with the organization's id. */
  fetchItems: List;
  /** Called with the record's id. */
  fetchItem: Item;
}

interface DirectoryReads<Api, List extends RequestCreator, Item extends RequestCreator> {
  /** What changes the records: both reads are asked again then. */
  changes?: readonly ActionCreator[];
  list: (api: Api, organizationId: EntityId) => Observable<AnswerOf<List>>;
  read: (api: Api, id: EntityId) => Observable<AnswerOf<Item>>;
}

const toRunningReads = ({ collectionRequest: action, organizationId }: OwnedDirectory) => ({
  revision: organizationId,
  requests: action && { list: { action } },
});

/** The epics of a slice that keeps an `OwnedDirectory`. Its reducer decides which of the actions may read. */
export const ownedDirectoryEpics = <Api, List extends RequestCreator, Item extends RequestCreator>(
  { fetchActiveOrgItems, fetchItem, fetchItems }: DirectoryActions<List, Item>,
  { changes = [], list, read }: DirectoryReads<Api, List, Item>,
) => ({
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<EntityId | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: Observable<OwnedDirectory>, api: Api) =>
    merge(
      readEach<List>(action$, fetchItems, ({ payload }) => list(api, payload), {
        changed: action$.pipe(isOfType(changes)),
        until: whenNotAwaited(state$, ownedDirectory.isAwaited),
      }),
      restartWhenCut(action$, state$.pipe(map(toRunningReads)), fetchItems),
    ),

  fetchItem: (action$: Action$, state$: Observable<OwnedDirectory>, api: Api) =>
    readEach<Item>(action$, fetchItem, ({ payload }) => read(api, payload), {
      changed: action$.pipe(isOfType(changes)),
      until: whenNotAwaited(state$, ownedDirectory.isItemAwaited),
    }),
});
