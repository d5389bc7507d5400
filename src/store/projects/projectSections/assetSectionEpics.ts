import { filter, map, merge, mergeMap, type Observable, take, withLatestFrom } from 'rxjs';
import type { ProjectApiService } from '@/api/projectServices';
import type { Asset, AssetFolder } from '@/shared/records/asset';
import type { Project, ProjectSection } from '@/shared/records/project';
import { assetFolderAncestors } from '@/shared/utils/assets/assetFolders';
import { isSectionListingEnd } from '@/shared/utils/sectionListings';
import { isActionOf } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, apiActionsRace, isOfType, switchMapByKey } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { whenSliceWritten } from '@/store/core/rereads';
import { assetFoldersActions } from '@/unmounted/store/assetFolders/actions';
import { assetsActions } from '../assets/actions';
import { assetEntityActions, splitAssetListingResponse } from '../assets/assetListings';
import { projectSectionsActions } from './actions';
import type { AssetsSectionEntity, ProjectSectionEntity } from './sectionEntities';

const { fetchSectionAssets, invalidateSectionAssets } = projectSectionsActions;
const { fetchItem, unloadedItemUpdated, updateItem } = assetsActions;

const assetsSections = (sections: EntityMap<ProjectSectionEntity>) =>
  Object.values(sections).filter((section): section is AssetsSectionEntity => section.type === 'assets');

/** Whether an asset of this folder may stand in the section's list. */
export const inSectionScope = (
  folderId: string | null,
  { openFolderId }: Pick<AssetsSectionEntity, 'openFolderId'>,
  { folderId: rootId, view }: NonNullable<ProjectSection['assets']>,
  folders: EntityMap<AssetFolder>,
) => {
  if (view === 'folders') return (openFolderId ?? rootId ?? null) === folderId;
  if (!rootId || rootId === folderId) return true;
  const path = assetFolderAncestors(Object.values(folders), folderId);
  return path.length === 0 || path.some(({ id }) => id === rootId);
};

export const assetSectionEpics = {
  /** Marks the lists that an asset has left or entered. */
  invalidateOnAssetMove: (
    action$: Action$,
    sections$: Observable<EntityMap<ProjectSectionEntity>>,
    assets$: Observable<EntityMap<Asset>>,
    folders$: Observable<EntityMap<AssetFolder>>,
    projects$: Observable<EntityMap<Project>>,
  ) => {
    const readUnknown$ = action$.pipe(
      isOfType(unloadedItemUpdated),
      withLatestFrom(sections$),
      filter(([, sections]) => assetsSections(sections).length > 0),
      map(([{ payload: id }]) => fetchItem(id)),
    );

    const moved$ = action$.pipe(
      isOfType([fetchItem, updateItem]),
      withLatestFrom(assets$),
      mergeMap(([start, assets]) => {
        const before = entityOf(
          assets,
          typeof start.payload === 'string' ? start.payload : start.payload.assetId,
        );
        const request = isActionOf(fetchItem, start) ? fetchItem : updateItem;
        const { success$, fail$ } = apiActionsRace(action$, start, request.success, request.fail);
        return merge(success$, fail$).pipe(
          take(1),
          mergeMap((answer) => (isActionOf(request.success, answer) ? [answer.payload as Asset] : [])),
          filter(
            (asset) =>
              !before ||
              (before.folderId ?? null) !== (asset.folderId ?? null) ||
              before.isArchived !== asset.isArchived,
          ),
        );
      }),
    );

    return merge(
      readUnknown$,
      moved$.pipe(
        withLatestFrom(sections$, folders$, projects$),
        mergeMap(([asset, sections, folders, projects]) => {
          const isAffected = (section: AssetsSectionEntity) => {
            if (section.assetIds.includes(asset.id)) return true;
            const definition = entityOf(projects, section.projectId)?.sections?.find(
              ({ id }) => id === section.id,
            );
            if (definition?.type !== 'assets' || asset.isArchived) return false;
            return inSectionScope(asset.folderId ?? null, section, definition.assets ?? {}, folders);
          };
          return assetsSections(sections)
            .filter(isAffected)
            .map(({ id, projectId }) => invalidateSectionAssets({ sectionId: id, projectId }));
        }),
      ),
    );
  },

  fetchSectionAssets: (action$: Action$, projectApi: ProjectApiService) =>
    action$.pipe(
      isOfType(fetchSectionAssets),
      switchMapByKey(
        ({ payload }) => payload.sectionId,
        read(
          action$,
          fetchSectionAssets,
          ({ payload: { sectionId, request } }) => projectApi.getSectionAssets(sectionId, request),
          {
            changed: whenSliceWritten(action$, updateItem),
            until: whenSpaceEnds(action$),
            results: (page, succeed, { payload: { sectionId, projectId, request } }) => {
              const { assets, folders, assetIds, folderIds, pathIds } = splitAssetListingResponse(page);
              return [
                ...assetEntityActions(assets),
                assetFoldersActions.upsertMany(folders),
                succeed({
                  id: sectionId,
                  projectId,
                  type: 'assets',
                  assetIds,
                  folderIds,
                  pathIds,
                  openFolderId: request.folder?.id ?? null,
                  loading: false,
                  failed: false,
                  exhausted: isSectionListingEnd(assets.length, request.limit),
                  stale: false,
                }),
              ];
            },
          },
        ),
      ),
    ),
};
