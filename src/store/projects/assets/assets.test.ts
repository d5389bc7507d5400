import { of } from 'rxjs';
import type { Asset } from '@/shared/records/asset';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { assetsActions } from './actions';
import { splitAssetListingResponse } from './assetListings';
import { assetsEpics } from './epics';

const CREATE = 'AssetManagerApiService.create';
const asset = (id: string, more?: Partial<Asset>): Asset => ({ id, type: 'photo', ...more });

it('a creation can be called off by its own id, until it is done', () => {
  const start = (cancellationId: string) =>
    assetsActions.createItem({ spaceId: 's', data: {}, cancellationId });
  const { answer, dispatch, state, waiting } = createTestWorkspace(epicBindings);
  dispatch(start('one'), start('two'), assetsActions.createItemCancel('two'));
  expect(waiting(CREATE)).toHaveLength(1);
  answer(CREATE, asset('a'));
  dispatch(assetsActions.createItemCancel('one'));
  expect(state().assets.ids).toEqual(['a']);
});

it('keeps followers and tags beside the asset, also of one that is not held', () => {
  const { answer, dispatch, state } = createTestWorkspace(epicBindings);
  dispatch(assetsActions.updateItem({ assetId: 'a', asset: {} }));
  answer('AssetManagerApiService.update', asset('a', { taggings: [{ tagId: 't' }] }));
  expect(state().assets.ids).toEqual([]);
  expect(state().entityTaggings.entities.a).toEqual({ id: 'a', taggings: [{ tagId: 't' }] });
  expect(state().entityWatchers.entities.a).toEqual({ id: 'a', watchers: [] });
});

it('a folder on the way that is also listed counts once', () => {
  const folder = (id: string) => ({ id, parent: null });
  expect(
    splitAssetListingResponse({ data: [], folders: [folder('a')], path: [folder('b'), folder('a')] }),
  ).toEqual({
    assets: [],
    assetIds: [],
    folders: [folder('a'), folder('b')],
    folderIds: ['a'],
    pathIds: ['b', 'a'],
  });
});

it.each([
  ['held', { id: 'a' }, assetsActions.fetchItem('a')],
  ['not held', { id: 'b' }, assetsActions.unloadedItemUpdated('b')],
])('a change of an asset that is %s', (_why, data, expected) => {
  const pusher = { assetManagerChannel: () => of('channel'), on: () => of({ data }) };
  const seen: unknown[] = [];
  const action$ = of(assetsActions.syncInit());
  assetsEpics
    .syncInit(action$, pusher as never, of('s'), of({ a: asset('a') }))
    .subscribe((next) => seen.push(next));
  expect(seen).toEqual([expected]);
});
