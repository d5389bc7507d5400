import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { ProjectSectionsState } from './sectionChanges';
import { isPostSectionEntity, type ProjectSectionEntity } from './sectionEntities';

const NO_IDS = createEmptyItemsArray<string>();

const postIdsOf = (section: ProjectSectionEntity | undefined) =>
  isPostSectionEntity(section) ? section.entityIds : NO_IDS;

const idsOf = (section: ProjectSectionEntity | undefined, type: 'reportDashboard' | 'updates') =>
  section?.type === type ? section.entityIds : NO_IDS;

export class ProjectSectionsSelectors extends BaseEntitySelectors<
  ProjectSectionEntity,
  ProjectSectionsState
> {
  readonly currentSectionPostIds = this.cs([this.currentItem], postIdsOf);
  readonly currentSectionWidgetIds = this.cs([this.currentItem], (section) =>
    idsOf(section, 'reportDashboard'),
  );
  readonly currentStatusUpdateIds = this.cs([this.currentItem], (section) => idsOf(section, 'updates'));
  readonly currentSectionType = this.cs([this.currentItem], (section) => section?.type);

  engageInboxSectionById(sectionId: string | undefined) {
    return this.cs([this.itemById(sectionId)], (section) =>
      section?.type === 'engageInbox' ? section : undefined,
    );
  }

  postIdsBySectionId(sectionId: string | undefined) {
    return this.cs([this.itemById(sectionId)], postIdsOf);
  }

  widgetIdsBySectionId(sectionId: string | undefined) {
    return this.cs([this.itemById(sectionId)], (section) => idsOf(section, 'reportDashboard'));
  }
}
