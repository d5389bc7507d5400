import type { ApiError } from '@/api/http/ApiError';
import type { NewStory, SharedProjectDetails } from '@/api/sharedLinkServices';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { SectionAssetsListing } from './records';

/** What a link leads to that holds posts. */
type LinkType = 'publishPost' | 'publishCalendar' | 'project';

type GroupLinkType = 'postGroup' | 'publishCalendar' | 'project';

/** The group behind a link; absent for a reviewer who has signed in. */
type GroupLink = { sharedLinkId: EntityId; target: { type: GroupLinkType; postGroupId?: EntityId } };

type EventsTarget = { type: 'publishCalendar' | 'project'; sectionId?: EntityId };

type OfAsset = { sharedLinkId: EntityId; sectionId: EntityId; assetId: EntityId };
type Stories<Id extends string> = { [K in Id]: EntityId } & { stories: Story[] };
type Created<Id extends string> = { [K in Id]: EntityId } & { story: Story };

/** A shared calendar's details, kept as they come. */
export type SharedCalendarDetails = Record<string, unknown>;

/** What people outside the workspace see: reviewers, and visitors of a shared link. */
export const externalPostsActions = {
  ...entityActionsBuilder('@externalPosts')<PublishPost>(),

  ...requestActions('@externalPosts/fetchItems')<void, PublishPost[]>(),
  ...requestActions('@externalPosts/fetchApprovalPostGroups')<
    { postGroupIds: EntityId[]; sharedLink?: { sharedLinkId: EntityId; type: GroupLinkType } },
    PostGroup,
    { failure: { postGroupId: EntityId; error: ApiError } }
  >(),
  setApprovalPostGroup: createActionFactory('@externalPosts/setApprovalPostGroup')<PostGroup>(),
  ...requestActions('@externalPosts/fetchItem')<EntityId, PublishPost>(),
  ...requestActions('@externalPosts/fetchPublishCalendarPosts')<{ params: object }, PublishPost[]>(),
  ...requestActions('@externalPosts/fetchSharedLinkPost')<
    { type: LinkType; postId: EntityId },
    PublishPost
  >(),
  ...requestActions('@externalPosts/fetchProjectsPosts')<
    { sectionId: EntityId; params: object },
    PublishPost[]
  >(),
  ...requestActions('@externalPosts/fetchCalendarDetails')<void, SharedCalendarDetails>(),
  ...requestActions('@externalPosts/fetchProjectDetails')<void, SharedProjectDetails>(),

  /** `skip`: how many assets are there already. Without a folder the top level is meant. */
  ...requestActions('@externalPosts/fetchSectionAssets')<
    { sharedLinkId: EntityId; sectionId: EntityId; folderId?: EntityId; skip: number },
    Pick<SectionAssetsListing, 'assets' | 'folders' | 'path' | 'exhausted'>
  >(),
  ...requestActions('@externalPosts/deleteSectionAsset')<
    OfAsset & { fileSize: number },
    Omit<OfAsset, 'sharedLinkId'> & { fileSize: number }
  >(),
  ...requestActions('@externalPosts/fetchCalendarEvents')<
    { event: EventsTarget; params: object },
    CalendarEvent[]
  >(),
  ...requestActions('@externalPosts/fetchCalendarEvent')<
    { event: EventsTarget; eventId: EntityId },
    CalendarEvent
  >(),

  ...requestActions('@externalPosts/approvePost')<EntityId, PublishPost>(),
  ...requestActions('@externalPosts/rejectPost')<{ postId: EntityId; data: string }, PublishPost>(),

  ...requestActions('@externalPosts/fetchBulkSharedLinkStories')<
    { sharedLinkId: EntityId; postIds: EntityId[] },
    Record<EntityId, Story[]>
  >(),
  ...requestActions('@externalPosts/fetchBulkStories')<{ postIds: EntityId[] }, Record<EntityId, Story[]>>(),
  ...requestActions('@externalPosts/fetchStories')<
    { postId: EntityId; sharedLinkId?: EntityId; type?: LinkType },
    Stories<'postId'>
  >(),
  ...requestActions('@externalPosts/fetchStatusUpdateStories')<
    { statusUpdateId: EntityId; sharedLinkId?: EntityId },
    Stories<'statusUpdateId'>
  >(),
  ...requestActions('@externalPosts/createStatusUpdateStory')<
    { statusUpdateId: EntityId; story: NewStory; sharedLinkId?: EntityId },
    Created<'statusUpdateId'>
  >(),
  ...requestActions('@externalPosts/fetchPostGroupStories')<
    { postGroupId: EntityId; sharedLink?: GroupLink },
    Stories<'postGroupId'>
  >(),
  ...requestActions('@externalPosts/createPostGroupStory')<
    { postGroupId: EntityId; story: NewStory; sharedLink?: GroupLink },
    Created<'postGroupId'>
  >(),
  ...requestActions('@externalPosts/fetchAssetStories')<OfAsset, Stories<'assetId'>>(),
  ...requestActions('@externalPosts/createAssetStory')<OfAsset & { story: NewStory }, Created<'assetId'>>(),
  ...requestActions('@externalPosts/createStory')<{ postId: EntityId; story: NewStory }, Created<'postId'>>(),
  ...requestActions('@externalPosts/createSharedLinkStory')<
    { postId: EntityId; story: NewStory; type: LinkType; sharedLinkId: EntityId },
    Created<'postId'>
  >(),
  ...requestActions('@externalPosts/editStory')<{ storyId: EntityId; text: string }, { story: Story }>(),
  ...requestActions('@externalPosts/deleteStory')<{ storyId: EntityId }, { storyId: EntityId }>(),

  /** Begins anew with this link, also when it is the same one. */
  setSharedLinkId: createActionFactory('@externalPosts/setSharedLinkId')<EntityId>(),
  setCurrentProjectSectionId: createActionFactory('@externalPosts/setCurrentProjectSectionId')<EntityId>(),
};
