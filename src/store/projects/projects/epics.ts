import { catchError, filter, map, mergeMap, type Observable, of, switchMap, withLatestFrom } from 'rxjs';
import { isDeniedApiError } from '@/api/http/ApiError';
import type { ProjectApiService } from '@/api/projectServices';
import type { Project, ProjectSection } from '@/shared/records/project';
import type { RequestCreator } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, writeEach } from '@/store/core/requests';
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

/** A change whose answer also tells which project or section it is about. */
const changes =
  <P, Response, Answer, Api = ProjectApiService>(
    request: RequestCreator<Answer, P>,
    call: (api: Api, payload: P) => Observable<Response>,
    toAnswer: (response: Response, payload: P) => Answer,
  ) =>
  (action$: Action$, api: Api) =>
    writeEach(
      action$,
      request,
      ({ payload }) => call(api, payload).pipe(map((response) => toAnswer(response, payload))),
      { until: whenSpaceEnds(action$) },
    );

/** Other hosts may have a service that does no more than list. */
type ListingApi = Pick<ProjectApiService, 'getAll'> & Partial<Pick<ProjectApiService, 'get'>>;

/**
 * A list can be cut short. So one that lacks the open project proves nothing until the service has been asked for the
 * project itself: only what cannot be found there is gone. Where that look fails, what is held of it stays.
 */
const readAll = (projectApi: ListingApi, spaceId: string, state$: Observable<ProjectsState>) =>
  projectApi.getAll(spaceId).pipe(
    withLatestFrom(state$),
    switchMap(([projects, { currentItemId, entities }]) => {
      if (!currentItemId || projects.some(({ id }) => id === currentItemId)) return of(projects);
      const open$: Observable<Project | undefined> = projectApi.get?.(String(currentItemId)) ?? of(undefined);
      return open$.pipe(
        catchError((error) => of(isDeniedApiError(error) ? undefined : entityOf(entities, currentItemId))),
        map((open) => (open ? [...projects, open] : projects)),
      );
    }),
  );

const toData = <T>(data: T) => ({ data });

export const projectsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<string | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(
      map(([, spaceId]) => fetchItems({ spaceId })),
    ),

  fetchItems: (action$: Action$, state$: Observable<ProjectsState>, projectApi: ListingApi) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([{ payload }, { loading, loaded }]) => payload.force === true || (!loading && !loaded)),
      map(([action]) => action),
      mergeMap(
        read(action$, fetchItems, ({ payload: { spaceId } }) => readAll(projectApi, spaceId, state$), {
          until: whenSpaceEnds(action$),
          loading: stateLoading,
          results: (projects, succeed) => [succeed(projects), stateLoaded(true)],
        }),
      ),
    ),

  createProject: changes(
    createProject,
    (projectApi, { spaceId, data }) => projectApi.create(spaceId, data),
    toData,
  ),
  updateProject: changes(
    updateProject,
    (projectApi, { projectId, data }) => projectApi.update(projectId, data),
    toData,
  ),
  deleteProject: changes(
    deleteProject,
    (projectApi, { projectId }) => projectApi.delete(projectId),
    (_done, { projectId }) => ({ projectId }),
  ),
  cloneProject: changes(
    cloneProject,
    (projectApi, { projectId, data }) => projectApi.cloneProject(projectId, data),
    toData,
  ),

  addSection: changes(
    addSection,
    (projectApi, { projectId, data }) => projectApi.addSection(projectId, data),
    (data, { projectId }) => ({ projectId, data }),
  ),
  addSectionFromTemplate: changes(
    addSectionFromTemplate,
    (templateApi: TemplateApi, { projectId, templateId, data }) =>
      templateApi.createSectionFromTemplate(projectId, templateId, data),
    (data, { projectId }) => ({ projectId, data }),
  ),
  updateSection: changes(
    updateSection,
    (projectApi, { sectionId, data }) => projectApi.updateSection(sectionId, data),
    (data, { projectId, sectionId }) => ({ projectId, sectionId, data }),
  ),
  deleteSection: changes(
    deleteSection,
    (projectApi, { sectionId }) => projectApi.deleteSection(sectionId),
    (_done, section) => section,
  ),
  duplicateSection: changes(
    duplicateSection,
    (projectApi, { projectId, sectionId }) =>
      projectApi.duplicateSection(sectionId, { targetSectionContainerId: projectId }),
    toData,
  ),
  reorderSection: changes(
    reorderSection,
    (projectApi, { id, orderedSectionIds }) => projectApi.reorderSection(id, orderedSectionIds),
    (data, { id }) => ({ id, data }),
  ),
};
