import type { PageIcon } from './pageIcon';

export type TagScope = 'publish' | 'engage' | 'contact';

/** A label of the organization that members put on messages, contacts, posts and other records. */
export type Tag = {
  id: string;
  name: string;
  /** The label that lists show, and by which they are ordered. */
  path: string;
  icon?: PageIcon;
  /** Absent for a top-level tag. */
  parentId?: string;
  /** Where the tag may be used. */
  scope?: TagScope[];
  /** False for an archived tag. */
  isActive: boolean;
  createdAt?: string;
  createdBy?: { id: string };
  /** The spaces that offer the tag; null means every space. */
  spaceIds?: string[] | null;
  /** Read only where `spaceIds` is missing. */
  spaceId?: string;
};

/** One tag on one record. */
export type Tagging = { tagId: string };

export type EntityTagging = { id: string; taggings: Tagging[] };
