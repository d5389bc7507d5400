import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { categoriesActions } from './categories/actions';
import { categoriesSelectors } from './categories/slice';
import { urlShortnerDomainsActions } from './urlShortnerDomains/actions';

it.each([
  ['categories', 'CategoryApiService.getCategories', categoriesActions.fetchActiveSpaceItems],
  ['urlShortnerDomain', 'SpaceApiService.getShortenDomains', urlShortnerDomainsActions.fetchActiveSpaceItems],
] as const)('%s are read once for each space, and again after a failure', (slice, request, ask) => {
  const { answer, dispatch, refuse, sentCount, state, waiting } = createTestWorkspace(epicBindings);
  dispatch(ask());
  expect(sentCount(request)).toBe(0);
  dispatch(spacesActions.setCurrentItemId('s'), ask(), ask());
  expect(waiting(request)).toEqual([['s']]);
  refuse(request, new Error('no'));
  dispatch(ask());
  answer(request, [{ id: '1' }]);
  dispatch(ask());
  expect(sentCount(request)).toBe(2);
  expect(state()[slice]).toMatchObject({ ids: ['1'], loaded: true, loading: false });
  dispatch(spacesActions.setCurrentItemId('s2'), ask());
  expect(state()[slice].ids).toEqual([]);
  expect(waiting(request)).toEqual([['s2']]);
});

it('offers the active categories only', () => {
  const { dispatch, read } = createTestWorkspace(epicBindings);
  const category = (id: string, isActive: boolean) => ({ id, isActive, name: id, color: 'red' });
  dispatch(categoriesActions.setAll([category('a', true), category('b', false), category('c', true)]));
  expect(read(categoriesSelectors.active).map(({ id }) => id)).toEqual(['a', 'c']);
});
