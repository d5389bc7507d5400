/*
 * Derives what the app reads about macros from their state, the creators and the current space.
 * The state holds lists of ids by scope, one for the organization and one for each space read, and
 * selectors turn these ids into records through the shared entities. The constructor sets the
 * selectors that need other selectors as inputs, so their order matters: the lists come first, and
 * counts, flags and folders build on them.
 */
import { NavFolderConstants } from '@/shared/constants/NavFolderConstants';
import type { Macro, StoredMacro } from '@/shared/records/macro';
import type { NavFolder } from '@/shared/records/navFolder';
import type { EntityId } from '@/store/core/actions';
import { entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray, type RootSelector } from '@/store/core/selectors';
import { joinCreators } from '../../workspace/createdBys/creators';
import type { CreatedBysSelectors } from '../../workspace/createdBys/selectors';
import type { SpacesSelectors } from '../../workspace/spaces/selectors';
import { itemKey, listKey, organizationScope, spaceScope } from './macroRequests';
import { isOpen, type MacrosState } from './reducer';

const { MACRO_SYSTEM_FOLDER_ID } = NavFolderConstants;
/**
 * One shared array, so that without macros the folder selector gives the same reference each time
 * and its readers see no change.
 */
const NO_FOLDERS = createEmptyItemsArray<NavFolder>();

/** Hands out macros with their creator, or null where the creator isn't known. */
export class MacrosSelectors extends BaseEntitySelectors<Macro, MacrosState> {
  /** Every macro of the organization, once they were read. */
  org: RootSelector<Macro[]>;
  organizationLoaded = this.cs([this.state], (own) => own?.loaded ?? false);
  /** The spaces whose list is held. */
  readSpaceIds = this.cs([this.state], (own) => {
    // An empty id leaves the bare prefix, which works as long as spaceScope puts the id last.
    // Cutting the prefix off a matching key then gives the space's id, while the organization's
    // key is passed over.
    const prefix = spaceScope('');
    return Object.keys(own?.scopeIds ?? {}).flatMap((scope) =>
      scope.startsWith(prefix) ? [scope.slice(prefix.length)] : [],
    );
  });
  organizationLoading = this.cs([this.state], (own) => own?.loading ?? false);
  organizationNavFolders: RootSelector<NavFolder[]>;

  constructor(state: RootSelector<MacrosState>, createdBys: CreatedBysSelectors, spaces: SpacesSelectors) {
    super(state, joinCreators<Macro, StoredMacro>(state, createdBys));
    // Undefined means that the space's list isn't held, which differs from a held list with no
    // ids.
    const spaceList = this.cs([this.state, spaces.currentItemId], (own, spaceId) =>
      spaceId ? own?.scopeIds[spaceScope(spaceId)] : undefined,
    );
    const organizationList = this.cs([this.state], (own) => own?.scopeIds[organizationScope()] ?? []);
    this.org = this.cs([organizationList, this.entities], (ids, macros) =>
      this.emptyCheck(entitiesOf(macros, ids)),
    );
    // Falls back on the organization's list until the space has its own, hence the filter by
    // space: with m1 of space s and m2 of space t in that list, space s gets m1 alone. An empty
    // list of the space is kept as it is and doesn't fall back. Without a current space there are
    // no macros.
    this.all = this.cs(
      [spaceList, organizationList, this.entities, spaces.currentItemId],
      (ofSpace, ofOrganization, macros, spaceId) =>
        this.emptyCheck(
          spaceId
            ? entitiesOf(macros, ofSpace ?? ofOrganization).filter((macro) => macro.spaceId === spaceId)
            : [],
        ),
    );
    this.length = this.cs([this.all], (macros) => macros.length);
    this.empty = this.cs([this.length], (length) => length === 0);
    // Either list is enough, since the macros of the space can be picked from the organization's.
    // An empty list of the space counts as loaded too.
    this.stateLoaded = this.cs(
      [this.organizationLoaded, spaceList],
      (isLoaded, ofSpace) => isLoaded || ofSpace !== undefined,
    );
    this.stateLoading = this.cs(
      [this.state, this.organizationLoading, spaces.currentItemId],
      (own, isLoading, spaceId) => isLoading || (!!spaceId && isOpen(own, listKey(spaceScope(spaceId)))),
    );
    this.organizationNavFolders = this.cs([this.org], (macros) =>
      macros.length > 0
        ? [
            {
              id: MACRO_SYSTEM_FOLDER_ID,
              kind: 'SYSTEM' as const,
              name: '',
              accepts: ['macro'],
              items: macros.map(({ id, name, icon, customNavFolderId }) => ({
                id,
                name,
                icon,
                customNavFolderId: customNavFolderId ?? undefined,
                entityType: 'macro',
                systemNavFolderId: MACRO_SYSTEM_FOLDER_ID,
              })),
            },
          ]
        : NO_FOLDERS,
    );
  }

  /** The folders with the names and icons that their macros have now. */
  navFolders(folders: RootSelector<NavFolder[]>) {
    // An item whose macro isn't among those of the current space is dropped, so folders look empty
    // until the macros are there. A folder without items gets an empty array.
    return this.cs([folders, this.all], (navFolders, macros) => {
      const byId = new Map(macros.map((macro) => [macro.id, macro]));
      return navFolders.map((folder) => ({
        ...folder,
        items: (folder.items ?? []).flatMap((item) => {
          const macro = byId.get(item.id);
          return macro ? [{ ...item, name: macro.name, icon: macro.icon }] : [];
        }),
      }));
    });
  }

  loadingById(id: EntityId) {
    return this.cs([this.state], (state) => isOpen(state, itemKey(id)));
  }

  errorById(id: EntityId) {
    return this.cs([this.state], (own) => entityOf(own?.itemErrors, id));
  }
}
