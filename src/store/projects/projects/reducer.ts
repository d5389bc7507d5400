import { isNotFound } from '@/api/http/ApiError';
import type { Project, ProjectSection } from '@/shared/records/project';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { orderByWeight } from '@/shared/utils/orderByWeight';
import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { projectSectionsActions } from '../projectSections/actions';
import { projectsActions } from './actions';

const { fetchSectionConversations, fetchSectionPosts } = projectSectionsActions;

export type ProjectsState = EntityState<Project> & {
  /** The open section of each project, by their ids. */
  currentSectionMap: Record<string, string>;
};

export const createProjectsReducer = (initialState: ProjectsState, adapter: EntityAdapter<Project>) => {
  /** Changes nothing when the project has gone meanwhile. */
  const changeSections = (
    state: ProjectsState,
    projectId: string,
    change: (sections: ProjectSection[]) => ProjectSection[],
  ) => {
    const sections = change(entityOf(state.entities, projectId)?.sections ?? []);
    return adapter.updateOne({ id: projectId, changes: { sections } }, state);
  };

  return createEntityReducer(initialState, adapter, projectsActions)
    .handleAction(projectsActions.fetchItems.success, (state, { payload }) => {
      // What an answer only repeats is drawn and asked for no second time.
      const projects = payload.map((project) => {
        const held = entityOf(state.entities, project.id);
        return isDeepEqual(held, project) ? held! : project;
      });
      const isOpenOneThere = projects.some(({ id }) => id === state.currentItemId);
      const next = adapter.setAll(projects, state);
      return isOpenOneThere ? next : { ...next, currentItemId: undefined };
    })
    .handleAction([fetchSectionPosts.fail, fetchSectionConversations.fail], (state, { payload: error }) =>
      // With its project, perhaps. The list stays until it has been read again.
      isNotFound(error) ? { ...state, loaded: false } : state,
    )
    .handleAction(projectsActions.createProject.success, (state, { payload: { data } }) =>
      adapter.addOne(data, state),
    )
    .handleAnswer(projectsActions.cloneProject.success, (state, { payload: { data }, meta }) =>
      data.spaceId === meta.payload.sourceSpaceId ? adapter.addOne(data, state) : state,
    )
    .handleAction(projectsActions.updateProject.success, (state, { payload: { data } }) =>
      adapter.upsertOne(data, state),
    )
    .handleAction(projectsActions.deleteProject.success, (state, { payload: { projectId } }) =>
      adapter.removeOne(projectId, state),
    )
    .handleAction(projectsActions.setCurrentSection, (state, { payload: { id, sectionId } }) => ({
      ...state,
      currentSectionMap: { ...state.currentSectionMap, [id]: sectionId },
    }))
    .handleAction(
      [projectsActions.addSection.success, projectsActions.addSectionFromTemplate.success],
      (state, { payload: { projectId, data } }) =>
        changeSections(state, projectId, (sections) => [...sections, data]),
    )
    .handleAction(
      projectsActions.updateSection.success,
      (state, { payload: { projectId, sectionId, data } }) =>
        changeSections(state, projectId, (sections) =>
          sections.map((section) => (section.id === sectionId ? data : section)),
        ),
    )
    .handleAction(projectsActions.deleteSection.success, (state, { payload: { projectId, sectionId } }) =>
      changeSections(state, projectId, (sections) => sections.filter(({ id }) => id !== sectionId)),
    )
    .handleAction(projectsActions.duplicateSection.success, (state, { payload: { data } }) =>
      data.parent?.entityType === 'project'
        ? changeSections(state, data.parent.id, (sections) => orderByWeight([...sections, data]))
        : state,
    )
    .handleAction(projectsActions.reorderSection.success, (state, { payload: { id, data } }) =>
      changeSections(state, id, () => data.sections),
    )
    .handleAction(spaceEndActions, () => initialState);
};
