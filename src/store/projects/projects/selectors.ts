import type { Project, ProjectSection } from '@/shared/records/project';
import { orderByWeight } from '@/shared/utils/orderByWeight';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { ProjectsState } from './reducer';

const NO_SECTIONS = createEmptyItemsArray<ProjectSection>();

export class ProjectsSelectors extends BaseEntitySelectors<Project, ProjectsState> {
  readonly currentSectionMap = this.cs([this.state], ({ currentSectionMap }) => currentSectionMap);
  /** May name a section that was deleted; `currentSection` is then missing. */
  readonly currentSectionId = this.cs([this.currentSectionMap, this.currentItemId], (sectionIds, projectId) =>
    entityOf(sectionIds, projectId),
  );
  readonly currentItemSections = this.cs([this.currentItem], (project) => project?.sections ?? NO_SECTIONS);
  readonly currentSection = this.cs(
    [this.currentItemSections, this.currentSectionId],
    (sections, currentId) => sections.find(({ id }) => id === currentId),
  );
  readonly currentItemOrderedSections = this.cs([this.currentItemSections], orderByWeight);
}
