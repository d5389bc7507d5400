import type Fuse from 'fuse.js';
import type { Organization } from '@/shared/records/organization';
import type { Space } from '@/shared/records/space';
import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';

/** A row of the space chooser: the header of pinned spaces, a pinned space, or an organization. */
export type SpaceSelectListItem = {
  id: string;
  space?: Space;
  organization?: Organization;
  spaces?: Space[];
  isDraggable?: boolean;
};

type SpaceSearch = { folderItems: SpaceSelectListItem[]; searchIndex: Fuse<Space> };

const organizationRow = (organization: Organization, spaces: Space[]): SpaceSelectListItem =>
  spaces.length > 0
    ? { id: organization.id, organization, spaces, isDraggable: spaces.length > 1 }
    : { id: `${organization.id}_noSpaces`, organization };

/** Pinned spaces first, then each organization with its spaces; a pinned space is in both. */
export const getSpaceSelectListItems = (
  spaces: Space[],
  organizations: Organization[],
): SpaceSelectListItem[] => {
  const pinned = spaces.filter(({ isPinned }) => isPinned);
  return [
    ...(pinned.length > 0 ? [{ id: 'pinnedSpaces' }] : []),
    ...pinned.map((space) => ({ id: `${space.id}_pinned`, space })),
    ...organizations.map((organization) =>
      organizationRow(
        organization,
        spaces.filter(({ organizationId }) => organizationId === organization.id),
      ),
    ),
  ];
};

export const toSearchableSpaceItems = (items: SpaceSelectListItem[]): Fuse<Space> =>
  createFuzzyIndex(
    items.flatMap(({ spaces = [] }) => spaces),
    ['name'],
    { ignoreLocation: true },
  );

/** Keeps the organizations that have a matching space, each with its matching spaces only. */
export const filterSpaceItems = (
  query: string,
  { folderItems, searchIndex }: SpaceSearch,
): SpaceSelectListItem[] => {
  if (!query) return folderItems;
  const matched = new Set(searchIndex.search(query).map(({ item }) => item.id));
  return folderItems.flatMap((row) => {
    const spaces = row.spaces?.filter(({ id }) => matched.has(id)) ?? [];
    return spaces.length > 0 ? [{ ...row, spaces }] : [];
  });
};
