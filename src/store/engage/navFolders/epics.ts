/*
 * Carries out the requests for navigation folders and keeps the store in step with their answers.
 * Reading is tracked by a load state for each area, which also decides whether an unforced read is
 * sent at all. Creating, deleting and changing membership end with a forced reload of the area,
 * while an update relies on its own answer. The two reorderings write the new order to the store
 * before the request goes out and put the old list back on failure. Work in progress is tied to
 * the end of the space.
 */
import {
  concat,
  concatMap,
  EMPTY,
  filter,
  mergeMap,
  type Observable,
  of,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { type ApiError, UNKNOWN_ERROR } from '@/api/http/ApiError';
import type { NavFolderApiService } from '@/api/spaceServices';
import type { NavFolder } from '@/shared/records/navFolder';
import { moveItemInArray, transferArrayItem } from '@/shared/utils/listMoves';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { changesRecord, read, write, writeEach } from '@/store/core/requests';
import { type NavArea, type NavFolderLoadState, navFoldersActions } from './actions';
import type { NavFoldersState } from './reducer';

const {
  addToFolder,
  createItem,
  deleteItem,
  fetchItems,
  removeFromFolder,
  reorderFolderItems,
  reorderFolders,
  setItems,
  setLoadState,
  updateItem,
} = navFoldersActions;

/**
 * Forced, because the area is normally loaded by then and a plain fetch would be filtered out.
 */
const reload = ({ spaceId, navArea }: { spaceId: string; navArea: NavArea }) =>
  fetchItems({ spaceId, navArea, force: true });

/**
 * The answer is typed never so that success creators with different payloads all fit this one
 * function. The start action supplies the space and area to reload.
 */
const thenReload = (
  answer: unknown,
  succeed: (answer: never) => StoreAction,
  { payload }: StoreAction<{ spaceId: string; navArea: NavArea }>,
) => [succeed(answer as never), reload(payload)];

/**
 * Swaps in changed folders by id and keeps the order and the other objects as they are. A changed
 * folder that isn't in the list is left out.
 */
const withItems = (folders: readonly NavFolder[], changed: readonly NavFolder[]) =>
  folders.map((folder) => changed.find(({ id }) => id === folder.id) ?? folder);

type FolderItemMove = ReturnType<typeof reorderFolderItems>['payload'];

/** The folders that a move changes, the one it goes to first. */
const moveItem = ({
  folder,
  previousFolder,
  previousIndex,
  currentIndex,
}: FolderItemMove): [target: NavFolder, source?: NavFolder] => {
  // Within one folder a single list changes, so just one folder is returned. Treating it as a
  // transfer would give two differing copies of the same folder.
  if (folder.id === previousFolder.id) {
    return [{ ...folder, items: moveItemInArray(folder.items ?? [], previousIndex, currentIndex) }];
  }
  // The transfer changes both arrays in place, so it works on copies; the originals belong to the
  // action and may still be held by the store. Moving index 0 of [a, b] to index 0 of [c] leaves
  // [b] and [a, c].
  const source = [...(previousFolder.items ?? [])];
  const target = [...(folder.items ?? [])];
  transferArrayItem(source, target, previousIndex, currentIndex);
  return [
    { ...folder, items: target },
    { ...previousFolder, items: source },
  ];
};

/**
 * An error without a known reason is reduced to the constant itself, others stay whole. This is
 * why the load state's error can be a string or an ApiError.
 */
const reasonOf = (error: ApiError) => (error.message === UNKNOWN_ERROR ? UNKNOWN_ERROR : error);

const idsOf = (records: readonly { id: string }[] | undefined) => (records ?? []).map(({ id }) => id);

export const navFoldersEpics = {
  fetchItems: (
    action$: Action$,
    loadStates$: Observable<Record<NavArea, NavFolderLoadState>>,
    navFolderApi: NavFolderApiService,
  ) => {
    // The answer holds folders only, so the area is taken from the request for the reducer to know
    // where they belong.
    const readFolders = read(
      action$,
      fetchItems,
      ({ payload: { spaceId, navArea } }) => navFolderApi.fetchNavFolders(spaceId, navArea),
      { results: (items, succeed, { payload: { navArea } }) => [succeed({ items, navArea })] },
    );
    // An unforced read passes only if its area is neither loading nor loaded. An area without a
    // load state passes, and so does one whose last read failed, as both flags are false then.
    // Requests are keyed by area, so reading one area doesn't cancel another.
    return action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(loadStates$),
      filter(
        ([
          {
            payload: { force, navArea },
          },
          { [navArea]: loadState },
        ]) => Boolean(force || !(loadState?.loading || loadState?.loaded)),
      ),
      switchMapByKey(
        ([{ payload }]) => payload.navArea,
        ([action]) => {
          const { navArea } = action.payload;
          // Starts from cleared values, so each report replaces the whole load state: a new read
          // drops the former error and also takes loaded back to false until the answer is there.
          const tell = (loadState: Partial<NavFolderLoadState>) =>
            setLoadState({
              navArea,
              loadState: { loading: false, loaded: false, error: null, ...loadState },
            });
          // The answer goes out before the load state, so the folders have been dispatched by the
          // time the area is reported as loaded.
          return concat(
            of(tell({ loading: true })),
            readFolders(action).pipe(
              concatMap((answer) => [
                answer,
                tell(
                  isActionOf(fetchItems.fail, answer)
                    ? { error: reasonOf(answer.payload) }
                    : { loaded: true },
                ),
              ]),
            ),
          ).pipe(takeUntil(whenSpaceEnds(action$)));
        },
      ),
    );
  },

  createItem: (action$: Action$, navFolderApi: NavFolderApiService) =>
    writeEach(
      action$,
      createItem,
      ({ payload: { spaceId, navArea, data } }) => navFolderApi.createItem(spaceId, navArea, data),
      { until: whenSpaceEnds(action$), results: thenReload },
    ),

  // Has no reload, since its payload names neither space nor area. The success carries the changed
  // folder, and the cast states that the answer includes its area.
  updateItem: (action$: Action$, navFolderApi: NavFolderApiService) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { navFolderId, data } }) =>
        (navFolderApi.updateItem(navFolderId, data) as Observable<NavFolder & { navArea: NavArea }>).pipe(
          changesRecord(navFolderId),
        ),
      { until: whenSpaceEnds(action$) },
    ),

  deleteItem: (action$: Action$, navFolderApi: NavFolderApiService) =>
    writeEach(action$, deleteItem, ({ payload }) => navFolderApi.deleteItem(payload.navFolderId), {
      until: whenSpaceEnds(action$),
      // The server's answer is ignored; the success carries the id from the request, which tells
      // what to remove.
      results: (_answer: unknown, succeed, { payload }) => [succeed(payload.navFolderId), reload(payload)],
    }),

  addToFolder: (action$: Action$, navFolderApi: NavFolderApiService) =>
    writeEach(
      action$,
      addToFolder,
      ({ payload: { navFolderItemId, navFolderId } }) =>
        navFolderApi.addToFolder(navFolderItemId, navFolderId),
      { until: whenSpaceEnds(action$), results: thenReload },
    ),

  removeFromFolder: (action$: Action$, navFolderApi: NavFolderApiService) =>
    writeEach(
      action$,
      removeFromFolder,
      ({ payload }) => navFolderApi.removeFromFolder(payload.navFolderItemId),
      { until: whenSpaceEnds(action$), results: thenReload },
    ),

  /** Shown at once, and taken back when it is refused. */
  reorderFolderItems: (
    action$: Action$,
    navFolderApi: NavFolderApiService,
    state$: Observable<NavFoldersState>,
  ) => {
    // Chooses the membership request a move needs. Entering a CUSTOM folder adds the item, and
    // leaving one for a SYSTEM folder removes it. Moves within a folder or between two SYSTEM
    // folders need none. These cases still emit a value, because the order request that follows is
    // started by that value and an empty stream would skip it.
    const changeFolder = ({ folder, previousFolder, item }: FolderItemMove): Observable<unknown> => {
      if (folder.id === previousFolder.id) return of(undefined);
      if (folder.kind === 'CUSTOM') return navFolderApi.addToFolder(item.id, folder.id);
      return folder.kind === previousFolder.kind ? of(undefined) : navFolderApi.removeFromFolder(item.id);
    };
    // Moves run one after the other: the next one reads the state only when the former has been
    // answered, so its copy for undoing includes that result. Taking a single state lets each
    // inner stream complete; otherwise the queue would stop at the first move.
    return action$.pipe(
      isOfType(reorderFolderItems),
      concatMap((action) =>
        state$.pipe(
          take(1),
          concatMap(({ data }) => {
            const { payload } = action;
            const { navArea, spaceId } = payload;
            const before = data[navArea];
            // Without folders for the area there is nothing to show or undo, so the move ends with
            // neither success nor failure.
            if (!before) return EMPTY;
            const changed = moveItem(payload);
            // The target comes first in the result, and only its order is sent. The source merely
            // lost an item, so its remaining order is unchanged.
            const [{ id, items }] = changed;
            const folders = changed.filter((folder) => folder !== undefined);
            // The store changes before the request starts. On a failure not marked as late the
            // same array that was there before is set again; a late one leaves the store alone.
            return concat(
              of(setItems({ navArea, items: withItems(before, folders) })),
              write(
                reorderFolderItems,
                () =>
                  changeFolder(payload).pipe(
                    mergeMap(() => navFolderApi.reorderFolderItems(spaceId, id, idsOf(items))),
                  ),
                {
                  until: whenSpaceEnds(action$),
                  results: () => [reorderFolderItems.success(action), reload(payload)],
                },
              )(action).pipe(
                concatMap((answer) =>
                  isActionOf(reorderFolderItems.fail, answer) && !answer.isLate
                    ? [answer, setItems({ navArea, items: before })]
                    : [answer],
                ),
              ),
            );
          }),
        ),
      ),
    );
  },

  // Follows the same steps for the folders themselves, with the full list of ids as the new order:
  // moving index 0 to 2 in [x, y, z] sends [y, z, x]. It asks for no reload, and on failure the
  // old order is set before the failure is passed on.
  reorderFolders: (
    action$: Action$,
    navFolderApi: NavFolderApiService,
    state$: Observable<NavFoldersState>,
  ) =>
    action$.pipe(
      isOfType(reorderFolders),
      concatMap((action) =>
        state$.pipe(
          take(1),
          concatMap(({ data }) => {
            const { currentIndex, navArea, previousIndex, spaceId } = action.payload;
            const before = data[navArea];
            if (!before) return EMPTY;
            const items = moveItemInArray(before, previousIndex, currentIndex);
            return concat(
              of(setItems({ navArea, items })),
              write(reorderFolders, () => navFolderApi.reorderFolders(spaceId, navArea, idsOf(items)), {
                until: whenSpaceEnds(action$),
                results: () => [reorderFolders.success(action)],
              })(action).pipe(
                concatMap((answer) =>
                  isActionOf(reorderFolders.fail, answer) && !answer.isLate
                    ? [setItems({ navArea, items: before }), answer]
                    : [answer],
                ),
              ),
            );
          }),
        ),
      ),
    ),
};
