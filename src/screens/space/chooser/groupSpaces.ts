import type { Organization } from '@/shared/records/organization';
import type { Space } from '@/shared/records/space';

export interface SpaceSection {
  key: string;
  title: string;
  data: Space[];
}

/** The pinned spaces, if any, then each organization with all its spaces: a pinned one stands in both. */
export const groupSpaces = (
  spaces: Space[],
  organizations: Organization[],
  pinnedTitle: string,
): SpaceSection[] => {
  const pinned = spaces.filter(({ isPinned }) => isPinned);
  // A plain record, whose keys bring ids that are whole numbers into rising order.
  const byOrganization: Record<string, Space[]> = Object.create(null);
  for (const space of spaces) {
    const id = space.organizationId ?? '';
    byOrganization[id] = [...(byOrganization[id] ?? []), space];
  }
  return [
    ...(pinned.length > 0 ? [{ key: 'pinned', title: pinnedTitle, data: pinned }] : []),
    ...Object.entries(byOrganization).map(([organizationId, data]) => ({
      key: `organization ${organizationId}`,
      title: organizations.find(({ id }) => id === organizationId)?.name ?? '',
      data,
    })),
  ];
};
