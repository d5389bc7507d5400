import { filter, map, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { ProjectApiService } from '@/api/projectServices';
import type { ProjectSection } from '@/shared/records/project';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, whenSpaceEnds, withCurrentId, writeEach } from '@/store/core/requests';
import { projectsActions } from './actions';
import type { ProjectsState } from './reducer';

const {
  addSection,
  addSectionFromTemplate,
  cloneProject,
  createProject,
  deleteProject,
  deleteSection,
  duplicateSection,
  fetchActiveSpaceItems,
  fetchItems,
  reorderSection,
  stateLoaded,
  stateLoading,
  updateProject,
  updateSection,
} = projectsActions;

/** Report templates offer it for everything that has sections. */
interface TemplateApi {
  createSectionFromTemplate: (
    entity: string,
    templateId: string,
    body?: object,
  ) => Observable<ProjectSection>;
}

export const projectsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<string | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(
      map(([, spaceId]) => fetchItems({ spaceId })),
    ),

  fetchItems: (action$: Action$, state$: Observable<ProjectsState>, projectApi: ProjectApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([{ payload }, { loading, loaded }]) => payload.force === true || (!loading && !loaded)),
      map(([action]) => action),
      mergeMap(
        read(fetchItems, ({ payload: { spaceId } }) => projectApi.getAll(spaceId), {
          until: whenSpaceEnds(action$),
          loading: stateLoading,
          results: (projects, succeed) => [succeed(projects), stateLoaded(true)],
        }),
      ),
    ),

  createProject: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(action$, createProject, ({ payload: { spaceId, data } }) => projectApi.create(spaceId, data), {
      until: whenSpaceEnds(action$),
      results: (project, succeed) => [succeed({ data: project })],
    }),

  updateProject: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(
      action$,
      updateProject,
      ({ payload: { projectId, data } }) => projectApi.update(projectId, data),
      { until: whenSpaceEnds(action$), results: (project, succeed) => [succeed({ data: project })] },
    ),

  deleteProject: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(action$, deleteProject, ({ payload: { projectId } }) => projectApi.delete(projectId), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: { projectId } }) => [succeed({ projectId })],
    }),

  cloneProject: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(
      action$,
      cloneProject,
      ({ payload: { projectId, data } }) => projectApi.cloneProject(projectId, data),
      { until: whenSpaceEnds(action$), results: (project, succeed) => [succeed({ data: project })] },
    ),

  addSection: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(
      action$,
      addSection,
      ({ payload: { projectId, data } }) => projectApi.addSection(projectId, data),
      {
        until: whenSpaceEnds(action$),
        results: (section, succeed, { payload: { projectId } }) => [succeed({ projectId, data: section })],
      },
    ),

  addSectionFromTemplate: (action$: Action$, templateApi: TemplateApi) =>
    writeEach(
      action$,
      addSectionFromTemplate,
      ({ payload: { projectId, templateId, data } }) =>
        templateApi.createSectionFromTemplate(projectId, templateId, data),
      {
        until: whenSpaceEnds(action$),
        results: (section, succeed, { payload: { projectId } }) => [succeed({ projectId, data: section })],
      },
    ),

  updateSection: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(
      action$,
      updateSection,
      ({ payload: { sectionId, data } }) => projectApi.updateSection(sectionId, data),
      {
        until: whenSpaceEnds(action$),
        results: (section, succeed, { payload: { projectId, sectionId } }) => [
          succeed({ projectId, sectionId, data: section }),
        ],
      },
    ),

  deleteSection: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(action$, deleteSection, ({ payload: { sectionId } }) => projectApi.deleteSection(sectionId), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload }) => [succeed(payload)],
    }),

  duplicateSection: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(
      action$,
      duplicateSection,
      ({ payload: { projectId, sectionId } }) =>
        projectApi.duplicateSection(sectionId, { targetSectionContainerId: projectId }),
      { until: whenSpaceEnds(action$), results: (section, succeed) => [succeed({ data: section })] },
    ),

  reorderSection: (action$: Action$, projectApi: ProjectApiService) =>
    writeEach(
      action$,
      reorderSection,
      ({ payload: { id, orderedSectionIds } }) => projectApi.reorderSection(id, orderedSectionIds),
      {
        until: whenSpaceEnds(action$),
        results: (data, succeed, { payload: { id } }) => [succeed({ id, data })],
      },
    ),
};
