import type { PostSectionType } from '@/shared/constants/ProjectConstants';
import type { InboxConversationsQuery } from '@/shared/records/conversation';
import type { Paging } from '@/shared/utils/paging';
import { isPostSectionType } from '@/shared/utils/projectSectionTypes';

// What an opened section of a project lists. The records themselves lie in the slices that own them.

type SectionOf<Type extends string, Listing> = { id: string; projectId: string; type: Type } & Listing;

/** Posts, report widgets or status updates, by their ids. */
export type PostSectionEntity = SectionOf<PostSectionType, { entityIds: string[] }>;
export type DashboardSectionEntity = SectionOf<'reportDashboard', { entityIds: string[] }>;
export type UpdatesSectionEntity = SectionOf<'updates', { entityIds: string[] }>;

/** Dates are ISO 8601 times. */
export type SectionInboxQuery = Pick<InboxConversationsQuery, 'state' | 'sortDir' | 'sortBy'> & {
  startDate?: string;
  endDate?: string;
};

/** The conversation that was opened from a section. */
export type SectionThreadState = {
  conversationId: string | null;
  loading: boolean;
  failed: boolean;
  failedCursorType?: 'before' | 'after';
  /** Whether the conversation can be read through the section; "pending" when absent. */
  read?: 'pending' | 'found' | 'failed' | 'gone';
};

export type EngageInboxSectionEntity = SectionOf<
  'engageInbox',
  {
    query?: SectionInboxQuery;
    conversationIds: string[];
    count: number;
    cursor: Paging['cursor'];
    loading: boolean;
    /** The last request asked for a further page. */
    pagingMore?: boolean;
    failed: boolean;
    /** Where the page that failed begins; null for the first page. */
    failedAfter?: string | null;
    exhausted: boolean;
    /** What left the list since the latest request: its answer may still name it. */
    droppedIds?: string[];
    thread: SectionThreadState;
  }
>;

export type AssetsSectionEntity = SectionOf<
  'assets',
  {
    assetIds: string[];
    folderIds: string[];
    pathIds: string[];
    /** Null for the section's own folder. */
    openFolderId: string | null;
    exhausted: boolean;
    loading: boolean;
    failed: boolean;
    /** Something changed that the list may show: it is to be read again. */
    stale: boolean;
  }
>;

export type ProjectSectionEntity =
  | PostSectionEntity
  | DashboardSectionEntity
  | UpdatesSectionEntity
  | EngageInboxSectionEntity
  | AssetsSectionEntity;

export const isPostSectionEntity = (
  section: ProjectSectionEntity | undefined,
): section is PostSectionEntity => isPostSectionType(section?.type);

/** A list of conversations, empty but for the given fields. */
export const engageInboxSectionEntity = (
  { sectionId, projectId }: { sectionId: string; projectId: string },
  fields: Partial<EngageInboxSectionEntity>,
): EngageInboxSectionEntity => ({
  id: sectionId,
  projectId,
  type: 'engageInbox',
  conversationIds: [],
  count: 0,
  cursor: {},
  loading: false,
  failed: false,
  exhausted: false,
  thread: { conversationId: null, loading: false, failed: false },
  ...fields,
});
