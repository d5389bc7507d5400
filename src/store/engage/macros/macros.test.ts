import { ApiError } from '@/api/http/ApiError';
import type { Macro } from '@/shared/records/macro';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { macrosActions } from './actions';
import { organizationScope } from './macroRequests';
import { macrosSelectors } from './slice';

const OF_SPACE = 'MacrosApiService.fetchItems';
const OF_ORGANIZATION = 'MacrosApiService.getOrganizationMacros';
const { createItem, deleteItem, fetchItem, fetchItems, fetchOrganizationItems, updateItem } = macrosActions;

const macro = (id: string, spaceId = 's', fields: Partial<Macro> = {}): Macro => ({
  id,
  spaceId,
  organizationId: 'o',
  ...fields,
});

const start = () => {
  const workspace = createTestWorkspace(epicBindings);
  const { actions, dispatch, read } = workspace;
  dispatch(spaceEntityActions.setCurrentItemId('s'), organizationEntityActions.setCurrentItemId('o'));
  return {
    ...workspace,
    shown: () => read(macrosSelectors.all).map(({ id }) => id),
    ofOrganization: () => read(macrosSelectors.org).map(({ id }) => id),
    answersTo: (action: StoreAction) => actions.filter(({ meta }) => meta === action),
  };
};

it('shows the macros of the space from either list, with their creators', () => {
  const { answer, dispatch, ofOrganization, read, sentCount, shown } = start();
  answer(OF_ORGANIZATION, [macro('a'), macro('b', 'other'), macro('c', 's', { createdBy: { id: 'ann' } })]);
  expect([shown(), ofOrganization()]).toEqual([
    ['a', 'c'],
    ['a', 'b', 'c'],
  ]);
  expect(read(macrosSelectors.all).map(({ createdBy }) => createdBy)).toEqual([null, { id: 'ann' }]);
  dispatch(fetchItems('s'), fetchItems('s'));
  answer(OF_SPACE, [macro('new'), macro('a')]);
  dispatch(fetchItems('s'));
  expect(sentCount(OF_SPACE)).toBe(1);
  expect([shown(), ofOrganization()]).toEqual([
    ['new', 'a'],
    ['a', 'b', 'new'],
  ]);
  dispatch(
    fetchOrganizationItems({ organizationId: 'other' }),
    fetchOrganizationItems({ organizationId: 'o' }),
  );
  expect(sentCount(OF_ORGANIZATION)).toBe(1);
});

it.each([
  ['of another space', macro('b', 'other')],
  ['of another organization', macro('b', 's', { organizationId: 'other' })],
])('refuses a list with a macro %s', (_what, foreign) => {
  const { answer, answersTo, dispatch, shown } = start();
  const fetch = fetchItems('s');
  dispatch(fetch);
  answer(OF_SPACE, [macro('a'), foreign]);
  expect(answersTo(fetch)[0]?.payload.message).toBe(
    'Macro response does not match the requested entity, space, or organization.',
  );
  expect(shown()).toEqual([]);
});

it('takes a saved macro into every list, and asks for its folders again', () => {
  const { answer, dispatch, ofOrganization, read, shown, waiting } = start();
  answer(OF_ORGANIZATION, [macro('a')]);
  dispatch(fetchItems('s'));
  answer(OF_SPACE, [macro('a')]);
  dispatch(createItem({ spaceId: 's', item: { name: 'New' } }));
  answer('MacrosApiService.create', macro('new'));
  expect([shown(), ofOrganization(), read(macrosSelectors.organizationLoaded)]).toEqual([
    ['a', 'new'],
    ['a', 'new'],
    false,
  ]);
  expect(waiting('NavFolderApiService.fetchNavFolders')).toEqual([['s', 'macro']]);
});

it('drops what is gone from every list, and asks again for lists that were on their way', () => {
  const { answer, dispatch, ofOrganization, refuse, shown, waiting } = start();
  answer(OF_ORGANIZATION, [macro('a'), macro('b'), macro('c'), macro('d')]);
  dispatch(deleteItem({ id: 'a' }));
  answer('MacrosApiService.delete', undefined);
  dispatch(updateItem({ id: 'b', item: {} }), fetchItems('s'));
  refuse('MacrosApiService.update', Object.assign(new ApiError({}), { httpStatusCode: 404 }));
  expect([shown(), ofOrganization(), waiting(OF_SPACE)]).toEqual([['c', 'd'], ['c', 'd'], [['s']]]);
  answer(OF_SPACE, [macro('d')]);
  expect(ofOrganization()).toEqual(['d']);
});

it('asks once for the macros of a space that the list of the organization brings meanwhile', () => {
  const { answer, dispatch, read, sentCount, shown } = start();
  dispatch(fetchItems('s'));
  answer(OF_ORGANIZATION, [macro('a')]);
  expect([shown(), sentCount(OF_SPACE), read(macrosSelectors.stateLoading)]).toEqual([['a'], 1, false]);
});

it('remembers why a macro could not be read', () => {
  const { dispatch, read, refuse } = start();
  const error = new ApiError({ status: 500 });
  dispatch(fetchItem('a'));
  expect(read(macrosSelectors.loadingById('a'))).toBe(true);
  refuse('MacrosApiService.getById', error);
  expect([read(macrosSelectors.loadingById('a')), read(macrosSelectors.errorById('a'))]).toEqual([
    false,
    error,
  ]);
});

it('names a list by its spaces, whatever their order', () =>
  expect([organizationScope(['b', 'a']), organizationScope([]), organizationScope()]).toEqual([
    'organization:a,b',
    'organization',
    'organization',
  ]));
