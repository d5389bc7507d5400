import { map } from 'rxjs';
import { ProjectApiService } from '@/api/projectServices';
import type { Project } from '@/shared/records/project';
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

export const projectsAdapter = createEntityAdapter<Project>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ProjectsState = projectsAdapter.getInitialState({
  loading: false,
  loaded: false,
  currentSectionMap: {},
});

export const projectsReducer = createProjectsReducer(initialState, projectsAdapter);

export const projectsSelectors = new ProjectsSelectors((state) => state.projects);

export const projectsEpicBindings = {
  fetchActiveSpaceItems: (action$, state$) =>
    projectsEpics.fetchActiveSpaceItems(action$, currentSpaceId$(state$)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    projectsEpics.fetchItems(
      action$,
      state$.pipe(map(projectsSelectors.state)),
      ApiContainer.get(ProjectApiService),
    ),
} satisfies EpicBindings;
