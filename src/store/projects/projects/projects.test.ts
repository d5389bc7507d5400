import { ApiError } from '@/api/http/ApiError';
import type { ProjectSection } from '@/shared/records/project';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { projectsActions } from './actions';
import { projectsSelectors } from './slice';

const REQUEST = 'ProjectApiService.getAll';

const section = (id: string, weight?: number, parentId = 'p'): ProjectSection => ({
  id,
  type: 'list',
  weight,
  parent: { entityType: 'project', id: parentId },
});
const project = (...sections: ProjectSection[]) => ({ id: 'p', spaceId: 's', sections });

const open = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  workspace.dispatch(spacesActions.setCurrentItemId('s'), ...actions);
  return workspace;
};

it('reads the projects of a space once, and again when told to', () => {
  const { answer, dispatch, state, waiting, sentCount } = open(
    projectsActions.fetchActiveSpaceItems(),
    projectsActions.fetchActiveSpaceItems(),
  );
  expect(waiting(REQUEST)).toEqual([['s']]);
  answer(REQUEST, [project()]);
  dispatch(projectsActions.fetchActiveSpaceItems());
  expect(sentCount(REQUEST)).toBe(1);
  dispatch(projectsActions.fetchItems({ spaceId: 's', force: true }));
  answer(REQUEST, []);
  expect(state().projects).toMatchObject({ ids: [], loaded: true, loading: false });
});

const failure = (httpStatusCode: number) => Object.assign(new ApiError({}), { httpStatusCode });

it.each([
  ['it cannot be found either', 404, undefined, []],
  ['nobody answers', 500, 'p', ['p']],
  ['it is there', undefined, 'p', ['p']],
])('asks for the open project when a list lacks it: %s', (_what, status, openId, ids) => {
  const ONE = 'ProjectApiService.get';
  const { answer, refuse, state, waiting } = open(
    projectsActions.setAll([project()]),
    projectsActions.setCurrentItemId('p'),
    projectsActions.fetchItems({ spaceId: 's', force: true }),
  );
  answer(REQUEST, []);
  expect(waiting(ONE)).toEqual([['p']]);
  if (status) refuse(ONE, failure(status));
  else answer(ONE, project());
  expect(state().projects).toMatchObject({ currentItemId: openId, ids });
});

const { addSection, deleteSection, duplicateSection, reorderSection, updateSection } = projectsActions;
const ofSection = { projectId: 'p', sectionId: 'a' };

it.each([
  [
    'a new one comes last',
    addSection.success({ projectId: 'p', data: section('c', 0) }, addSection({ projectId: 'p', data: {} })),
    ['a', 'b', 'c'],
  ],
  ['a deleted one goes', deleteSection.success(ofSection, deleteSection(ofSection)), ['b']],
  [
    'a copy follows those of its weight',
    duplicateSection.success({ data: section('c', 2) }, duplicateSection(ofSection)),
    ['b', 'a', 'c'],
  ],
  [
    'a copy elsewhere is not ours',
    duplicateSection.success({ data: section('c', 2, 'q') }, duplicateSection(ofSection)),
    ['a', 'b'],
  ],
  [
    'a new order holds as it is sent',
    reorderSection.success(
      { id: 'p', data: { sections: [section('b')] } },
      reorderSection({ id: 'p', orderedSectionIds: ['b'] }),
    ),
    ['b'],
  ],
  [
    'a changed one keeps its place',
    updateSection.success(
      { ...ofSection, data: section('a', 9) },
      updateSection({ ...ofSection, data: { weight: 9 } }),
    ),
    ['a', 'b'],
  ],
])('sections of a project: %s', (_why, change, ids) => {
  const { state } = open(projectsActions.setAll([project(section('a', 2), section('b', 1))]), change);
  expect(state().projects.entities.p.sections?.map(({ id }) => id)).toEqual(ids);
});

it('remembers the open section, also after it was deleted, until the space is chosen again', () => {
  const { dispatch, read, state } = open(
    projectsActions.setAll([project(section('a', 2), section('c'), section('b', 1))]),
    projectsActions.setCurrentItemId('p'),
    projectsActions.setCurrentSection({ id: 'p', sectionId: 'a' }),
  );
  expect(read(projectsSelectors.currentSection)?.id).toBe('a');
  expect(read(projectsSelectors.currentItemOrderedSections).map(({ id }) => id)).toEqual(['b', 'a', 'c']);
  dispatch(deleteSection.success(ofSection, deleteSection(ofSection)));
  expect([read(projectsSelectors.currentSectionId), read(projectsSelectors.currentSection)]).toEqual([
    'a',
    undefined,
  ]);
  dispatch(spacesActions.setCurrentItemId('s'));
  expect(state().projects).toMatchObject({ ids: [], currentSectionMap: {} });
});
