import type { SharedLink, SharedLinkType } from '@/shared/records/sharedLink';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import { joinCreators } from '@/store/workspace/createdBys/creators';
import type { CreatedBysSelectors } from '@/store/workspace/createdBys/selectors';
import type { SharedLinksState } from './reducer';
import type { StoredSharedLink } from './sharedLinksUtils';

/** Hands out links with their creator, or null where the creator isn't known. */
export class SharedLinksSelectors extends BaseEntitySelectors<SharedLink, SharedLinksState> {
  readonly allByPublishCalendar = this.itemsByMap(({ type }) => type === 'publishCalendar');
  readonly allByExternalProfile = this.itemsByMap(({ type }) => type === 'channelManage');

  constructor(state: RootSelector<SharedLinksState>, createdBys: CreatedBysSelectors) {
    super(state, joinCreators<SharedLink, StoredSharedLink>(state, createdBys));
  }

  allByReportId(reportId: EntityId) {
    return this.itemsByMap(
      ({ type, reportDashboard }) => type === 'reportDashboard' && reportDashboard?.id === reportId,
    );
  }

  allByProjectId(projectId: EntityId) {
    return this.itemsByMap(({ type, project }) => type === 'project' && project?.id === projectId);
  }

  allByPostId(postId: EntityId) {
    return this.itemsByMap(({ type, publishPost }) => type === 'publishPost' && publishPost === postId);
  }

  allByPostGroupId(postGroupId: EntityId) {
    return this.itemsByMap(({ type, postGroup }) => type === 'postGroup' && postGroup === postGroupId);
  }

  entitySharedLinksLoaded({ type, id }: { type: SharedLinkType; id: EntityId }) {
    return this.cs([this.state], ({ loadedRegistry }) => {
      const marks = loadedRegistry[type];
      return typeof marks === 'object' ? Object.hasOwn(marks, id) : marks;
    });
  }
}
