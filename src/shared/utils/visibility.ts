import type { Visibility } from '@/shared/records/visibility';

/** Everyone, the users and groups of a list, or only the author. */
export const SHARED_WITH_OPTIONS = ['all', 'other', 'me'] as const;

export type SharedWith = (typeof SHARED_WITH_OPTIONS)[number];

/** What the share-with selector edits. */
export type VisibilityInnerValue = { sharedWith: SharedWith; userOrGroupIds?: string[] };

/** A record that says nothing is visible to everyone. */
export const visibilityOuterToInner = (visibility?: Visibility | null): Required<VisibilityInnerValue> => {
  const userOrGroupIds = visibility?.userOrGroupIds ?? [];
  if (!visibility || visibility.visibleToAll) return { sharedWith: 'all', userOrGroupIds };
  return { sharedWith: userOrGroupIds.length > 0 ? 'other' : 'me', userOrGroupIds };
};

/** A selector without a value shares with nobody. */
export const visibilityInnerToOuter = (value?: VisibilityInnerValue | null): Visibility => {
  if (value?.sharedWith === 'all') return { visibleToAll: true, userOrGroupIds: null };
  return {
    visibleToAll: false,
    userOrGroupIds: value?.sharedWith === 'me' ? [] : (value?.userOrGroupIds ?? []),
  };
};

/**
 * The same list for the same readers, however they are written; none for everyone. "Only me" is an empty list of people,
 * and yet more than nothing.
 */
export const toReaders = (visibility?: Visibility | null): string[] =>
  !visibility || visibility.visibleToAll ? [] : ['author', ...(visibility.userOrGroupIds ?? [])].sort();
