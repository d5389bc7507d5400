import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { dayjs } from '@/shared/utils/dayjs';
import { getPostScheduleDate, sortByPostScheduleDate } from '@/shared/utils/posts/postSchedule';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors } from '@/store/core/selectors';
import { storiesUtils } from '@/store/workspace/stories/storiesUtils';
import {
  getApprovalItemCount,
  getApprovalPostGroupIds,
  getApprovalPostGroupItems,
  getApprovalPosts,
  getUngroupedApprovalPosts,
} from '@/unmounted/shared/utils/posts/waitingPosts';
import type { ExternalPostsState } from './reducer';

const mapValues = <T, R>(record: Readonly<Record<EntityId, T>>, toValue: (value: T) => R) =>
  Object.fromEntries(Object.entries(record).map(([id, value]) => [id, toValue(value)]));

/** From the first post to the day after the last one. */
const toDateRange = (posts: readonly PublishPost[]) => {
  const dates = sortByPostScheduleDate(posts, 'asc').map(getPostScheduleDate);
  const [first, last] = [dates[0], dates.at(-1)];
  return {
    startDate: first ? dayjs(first) : undefined,
    endDate: last ? dayjs(last).add(1, 'day') : undefined,
  };
};

export class ExternalPostsSelectors extends BaseEntitySelectors<PublishPost, ExternalPostsState> {
  /** By the id of what they were written on. */
  readonly stories = this.cs(
    [this.state],
    ({ storyIdsByEntity = {}, storyEntities = {} }): Record<EntityId, Story[]> =>
      mapValues(storyIdsByEntity, (ids) => storiesUtils.collectStories(ids, storyEntities)),
  );
  readonly commentStories = this.cs([this.stories], (storiesOf) =>
    mapValues(storiesOf, (stories) => stories.filter(({ type }) => type === 'commentAdded')),
  );
  readonly postGroupStoriesStatus = this.cs([this.state], (state) => state.postGroupStoriesStatus ?? {});

  readonly sharedLinkId = this.cs([this.state], (state) => state.sharedLinkId);
  readonly sharedCalendar = this.cs([this.state], (state) => state.sharedCalendar);
  readonly calendarEvents = this.cs([this.state], (state) => state.calendarEvents);
  readonly sharedProject = this.cs([this.state], (state) => state.sharedProject);
  readonly currentProjectSectionId = this.cs([this.state], (state) => state.currentProjectSectionId);
  readonly currentProjectSection = this.cs(
    [this.sharedProject, this.currentProjectSectionId],
    (project, sectionId) => project?.sections?.find(({ id }) => id === sectionId),
  );
  readonly currentProjectSectionType = this.cs([this.currentProjectSection], (section) => section?.type);
  readonly assetsListings = this.cs([this.state], (state) => state.assetsListings);
  readonly currentAssetsListing = this.cs([this.assetsListings, this.currentProjectSectionId], entityOf);

  /** What the reviewer may decide on, the soonest first. */
  readonly approvalPosts = this.cs([this.all], getApprovalPosts);
  readonly approvalPostsDateRange = this.cs([this.approvalPosts], toDateRange);
  readonly ungroupedApprovalPosts = this.cs([this.all], getUngroupedApprovalPosts);
  readonly approvalPostGroupEntries = this.cs([this.state], (state) => state.approvalPostGroups);
  readonly approvalPostGroupsById = this.cs([this.approvalPostGroupEntries], (entries = {}) =>
    mapValues(entries, ({ status, postGroup }) => (status === 'loaded' && postGroup) || null),
  );
  /** Those that nobody has asked for yet. */
  readonly approvalPostGroupIdsToRead = this.cs([this.all, this.approvalPostGroupEntries], (posts, entries) =>
    getApprovalPostGroupIds(posts).filter((id) => !entityOf(entries, id)),
  );
  readonly approvalPostGroupsPending = this.cs([this.all, this.approvalPostGroupEntries], (posts, entries) =>
    getApprovalPostGroupIds(posts).some((id) => (entityOf(entries, id)?.status ?? 'loading') === 'loading'),
  );
  readonly approvalPostGroupItems = this.cs(
    [this.all, this.approvalPostGroupsById],
    getApprovalPostGroupItems,
  );
  readonly approvalListDateRange = this.cs(
    [this.ungroupedApprovalPosts, this.approvalPostGroupItems],
    (posts, items) => toDateRange([...posts, ...items.map(({ soonestPost }) => soonestPost)]),
  );
  readonly approvalItemCount = this.cs([this.all, this.approvalPostGroupsById], getApprovalItemCount);
}
