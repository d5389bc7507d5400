import type { Project, ProjectSection } from '@/shared/records/project';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type NewProject = { spaceId: string; data: Partial<Project> };
type ProjectCopy = { projectId: string; sourceSpaceId: string; data: object };
type OfProject<Extra = unknown> = { projectId: string } & Extra;
type OfSection<Extra = unknown> = { projectId: string; sectionId: string } & Extra;
type ProjectAnswer = { data: Project };
type SectionAnswer = { projectId: string; data: ProjectSection };

export const projectsActions = {
  ...entityActionsBuilder('@projects')<Project>(),

  fetchActiveSpaceItems: createActionFactory('@projects/fetchActiveSpaceItems')(),
  /** `id` is the project's. */
  setCurrentSection: createActionFactory('@projects/setCurrentSection')<{ id: string; sectionId: string }>(),

  /** `force` reads again what is held. */
  ...requestActions('@projects/fetchItems')<{ spaceId: string; force?: boolean }, Project[]>(),
  ...requestActions('@projects/createProject')<NewProject, ProjectAnswer>(),
  ...requestActions('@projects/updateProject')<OfProject<{ data: Partial<Project> }>, ProjectAnswer>(),
  ...requestActions('@projects/deleteProject')<OfProject, OfProject>(),
  ...requestActions('@projects/cloneProject')<ProjectCopy, ProjectAnswer>(),

  ...requestActions('@projects/addSection')<OfProject<{ data: Partial<ProjectSection> }>, SectionAnswer>(),
  ...requestActions('@projects/addSectionFromTemplate')<
    OfProject<{ templateId: string; data?: object }>,
    SectionAnswer
  >(),
  ...requestActions('@projects/updateSection')<
    OfSection<{ data: Partial<ProjectSection> }>,
    OfSection<{ data: ProjectSection }>
  >(),
  ...requestActions('@projects/deleteSection')<OfSection, OfSection>(),
  ...requestActions('@projects/duplicateSection')<OfSection, { data: ProjectSection }>(),
  ...requestActions('@projects/reorderSection')<
    { id: string; orderedSectionIds: string[] },
    { id: string; data: { sections: ProjectSection[] } }
  >(),
};
