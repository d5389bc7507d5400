import { ProjectApiService } from '@/api/projectServices';
import type { Project } from '@/shared/records/project';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { projectsEpics } from './epics';
import { createProjectsReducer, type ProjectsState } from './reducer';
import { ProjectsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    projects: ProjectsState;
  }
}

export const projectsAdapter = createEntityAdapter<Project>();

const initialState: ProjectsState = projectsAdapter.getInitialState({
  loading: false,
  loaded: false,
  currentSectionMap: {},
});

export const projectsReducer = createProjectsReducer(initialState, projectsAdapter);

export const projectsSelectors = new ProjectsSelectors((state) => state.projects);

export const projectsEpicBindings = {
  fetchActiveSpaceItems: bindEpic(projectsEpics.fetchActiveSpaceItems, currentSpaceId$),
  fetchItems: bindEpic(projectsEpics.fetchItems, watch(projectsSelectors.state), service(ProjectApiService)),
} satisfies EpicBindings;
