import { AssetManagerApiService } from '@/api/assetManagerServices';
import * as api from '@/api/sharedLinkServices';
import { refusal } from '@/api/testing/refusal';
import { bindEpic, realtime, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentSpaceId$ } from '@/store/core/operators';
import { assetsActions } from '@/store/projects/assets/actions';
import { assetsSelectors } from '@/store/projects/assets/slice';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { assetFoldersActions } from '../assetFolders/actions';
import { assetFoldersEpics } from '../assetFolders/epics';
import { createAssetFoldersReducer } from '../assetFolders/reducer';
import { assetManagerPageActions } from '../assetManagerPage/actions';
import { assetManagerPageEpics } from '../assetManagerPage/epics';
import { createAssetManagerPageReducer } from '../assetManagerPage/reducer';
import { AssetManagerPageSelectors } from '../assetManagerPage/selectors';
import { externalPostsActions } from './actions';
import { externalPostsEpics } from './epics';
import { createExternalPostsReducer } from './reducer';
import { ExternalPostsSelectors } from './selectors';

const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });
const slice = (name: string) => (state: any) => state[name];

const posts = new ExternalPostsSelectors(slice('external'));
const page = new AssetManagerPageSelectors(slice('page'), assetsSelectors);

const user = service(api.ExternalUserApiService) as any;
const calendar = service(api.SharedLinkCalendarApiService) as any;
const assets = service(api.SharedLinkProjectAssetApiService) as any;
const updates = service(api.SharedLinkStatusUpdateApiService) as any;
const state = watch(slice('external') as any) as any;

/** What each epic is given beside the actions. */
const inputsOf = (name: string): any[] => {
  if (/^(fetchApprovalPostGroups|fetchStories|\w+PostGroupStor\w+)$/.test(name)) return [user, calendar];
  if (/StatusUpdateStor/.test(name)) return [user, updates];
  if (/Asset/.test(name)) return [assets];
  if (name === 'createSharedLinkStory') return [calendar];
  if (/^fetch(Publish|SharedLinkPost|Projects|Project|Calendar)/.test(name)) return [calendar, state];
  return [user];
};

const open = () => {
  const bound = Object.entries(externalPostsEpics).map(([name, epic]) => [
    name,
    bindEpic(epic as any, ...(inputsOf(name) as any)),
  ]);
  const { fetchItems: listFolders, fetchItemsOnReload, ...otherFolders } = assetFoldersEpics;
  const { fetchItems, fetchNewItems, fetchItemSync, syncInit, fetchItemsOnMetaUpdate } =
    assetManagerPageEpics;
  const manager = service(AssetManagerApiService);
  const pageState = watch(page.state);
  return createTestWorkspace(
    {
      external: Object.fromEntries(bound),
      folders: {
        list: bindEpic(listFolders, watch(slice('folders') as any) as any, manager),
        reload: bindEpic(fetchItemsOnReload),
        ...Object.fromEntries(
          Object.entries(otherFolders).map(([name, epic]) => [name, bindEpic(epic as any, manager as any)]),
        ),
      },
      page: {
        fetchItems: bindEpic(fetchItems, pageState, manager),
        fetchNewItems: bindEpic(fetchNewItems, pageState, manager),
        fetchItemSync: bindEpic(fetchItemSync, pageState),
        fetchItemsOnMetaUpdate: bindEpic(fetchItemsOnMetaUpdate),
        syncInit: bindEpic(syncInit, currentSpaceId$, realtime),
      },
    },
    {
      unmounted: {
        external: createExternalPostsReducer(emptyState, adapter) as any,
        folders: createAssetFoldersReducer(emptyState, adapter) as any,
        page: createAssetManagerPageReducer({ assetIds: [], loading: false, loaded: false }) as any,
      },
    },
  );
};

describe('the visitor of a link', () => {
  const POSTS = 'SharedLinkCalendarApiService.getCalendarPosts';
  const ASSETS = 'SharedLinkProjectAssetApiService.getAssets';
  const {
    deleteSectionAsset,
    fetchProjectDetails,
    fetchPublishCalendarPosts,
    fetchSectionAssets,
    setSharedLinkId,
  } = externalPostsActions;

  it('sees what is behind that link alone, and without one nothing is asked', () => {
    const { actions, answer, dispatch, read, waiting } = open();
    dispatch(fetchPublishCalendarPosts({ params: {} }));
    expect(actions).toHaveLength(1);
    dispatch(setSharedLinkId('a'), fetchPublishCalendarPosts({ params: {} }));
    expect(waiting(POSTS)).toEqual([['a', {}]]);
    dispatch(setSharedLinkId('b'));
    expect(() => answer(POSTS, { data: [{ id: 'p' }] })).toThrow();
    expect([read(posts.total), read(posts.stateLoading)]).toEqual([0, false]);
  });

  it('reads the assets of a section page by page, and may upload as much as was deleted', () => {
    const { answer, dispatch, read, waiting } = open();
    const many = Array.from({ length: 50 }, (_, at) => ({ id: `${at}` }));
    dispatch(
      setSharedLinkId('a'),
      fetchProjectDetails(),
      externalPostsActions.setCurrentProjectSectionId('x'),
    );
    answer('SharedLinkCalendarApiService.getBoardDetails', {
      sections: [{ id: 'x' }],
      upload: { maxMb: 10, remainingMb: 9 },
    });
    const ask = (skip: number) =>
      dispatch(fetchSectionAssets({ sharedLinkId: 'a', sectionId: 'x', folderId: 'f', skip }));
    ask(0);
    answer(ASSETS, { data: many, folders: [{ id: 'g' }] });
    expect(read(posts.currentAssetsListing)).toMatchObject({ exhausted: false, openFolderId: 'f' });
    ask(50);
    dispatch(deleteSectionAsset({ sharedLinkId: 'a', sectionId: 'x', assetId: '0', fileSize: 0 }));
    answer('SharedLinkProjectAssetApiService.deleteSectionAsset', undefined);
    expect(waiting(ASSETS)).toMatchObject([['a', 'x', { skip: 49 }]]);
    answer(ASSETS, { data: [{ id: '49' }, { id: 'last' }] });
    expect(read(posts.currentAssetsListing)).toMatchObject({ exhausted: true, folders: [{ id: 'g' }] });
    expect(read(posts.currentAssetsListing)?.assets).toHaveLength(50);
    dispatch(deleteSectionAsset({ sharedLinkId: 'a', sectionId: 'x', assetId: 'last', fileSize: 1_500_000 }));
    answer('SharedLinkProjectAssetApiService.deleteSectionAsset', undefined);
    expect(read(posts.currentAssetsListing)?.assets).toHaveLength(49);
    expect(read(posts.sharedProject)?.upload).toEqual({ maxMb: 10, remainingMb: 10 });
  });
});

describe('an outside reviewer', () => {
  const GROUP = 'ExternalUserApiService.getPostGroup';
  const { createPostGroupStory, deleteStory, fetchApprovalPostGroups, fetchItems, setApprovalPostGroup } =
    externalPostsActions;
  const post = (id: string, more?: object) => ({
    id,
    approval: { type: 'USERS' },
    permission: { canApprove: true },
    scheduler: { deliveryAt: '2027-01-05T10:00:00Z' },
    ...more,
  });

  it('decides on single posts and on groups, each of which is read once', () => {
    const { answer, dispatch, read, refuse, waiting } = open();
    dispatch(fetchItems());
    answer('ExternalUserApiService.getApprovalPosts', [
      post('p'),
      post('q', { type: 'post', postGroupId: 'g' }),
      post('r', { type: 'post', postGroupId: 'h' }),
    ]);
    const ids = read(posts.approvalPostGroupIdsToRead);
    expect(ids).toEqual(['g', 'h']);
    dispatch(fetchApprovalPostGroups({ postGroupIds: [...ids, 'g'] }));
    expect(waiting(GROUP)).toEqual([['g'], ['h']]);
    expect(read(posts.approvalPostGroupsPending)).toBe(true);
    refuse(GROUP, refusal(404));
    dispatch(setApprovalPostGroup({ id: 'g', canApprove: true } as never));
    answer(GROUP, { id: 'g', canApprove: false });
    expect(read(posts.approvalPostGroupsPending)).toBe(false);
    expect([read(posts.approvalItemCount), read(posts.approvalPostGroupIdsToRead)]).toEqual([2, []]);
  });

  it('reads the comments of a group again after writing one', () => {
    const { answer, dispatch, read } = open();
    const story = (id: string) => ({ id, type: 'commentAdded', createdAt: id });
    dispatch(createPostGroupStory({ postGroupId: 'g', story: { text: 'Fine' } }));
    answer('ExternalUserApiService.addPostGroupStory', story('2'));
    expect(read(posts.postGroupStoriesStatus)).toEqual({ g: 'loading' });
    answer('ExternalUserApiService.getPostGroupStories', [story('2'), story('1')]);
    expect(read(posts.commentStories).g?.map(({ id }) => id)).toEqual(['1', '2']);
    dispatch(deleteStory({ storyId: '1' }));
    answer('ExternalUserApiService.deleteStory', undefined);
    expect(read(posts.stories).g).toHaveLength(1);
  });

  it('keeps the comment that was written while the comments were on their way, and none that never arrived', () => {
    const { actions, answer, dispatch, read, sentCount } = open();
    const write = externalPostsActions.createStory({ postId: 'p', story: { text: 'Fine' } });
    dispatch(externalPostsActions.fetchStories({ postId: 'p' }), write);
    answer('ExternalUserApiService.addPostStory', { id: 'new' });
    expect(sentCount('ExternalUserApiService.getPostStories')).toBe(2);
    answer('ExternalUserApiService.getPostStories', [{ id: 'old' }, { id: 'new' }]);
    expect(read(posts.stories).p).toHaveLength(2);

    const lost = externalPostsActions.createStory({ postId: 'p', story: { text: 'Lost' } });
    dispatch(lost);
    answer('ExternalUserApiService.addPostStory', undefined);
    expect(actions.find(({ meta }) => meta === lost)?.type).toBe(externalPostsActions.createStory.fail.type);
  });
});

describe('the page of assets', () => {
  const ASSETS = 'AssetManagerApiService.getAssets';
  const { fetchItems, syncCancel, syncInit, updateFilters, updateSort } = assetManagerPageActions;
  const asset = (id: string, more?: object): any => ({ id, type: 'photo', ...more });
  const openPage = () => {
    const host = open();
    host.dispatch(
      spacesActions.setCurrentItemId('s'),
      updateSort({ spaceId: 's', sort: { sortField: 'x', sortDir: 'ASC' } }),
    );
    return { ...host, shown: () => host.read(page.all).map(({ id }) => id) };
  };

  it('begins anew when something else is to be shown; an order that nobody knows is the usual one', () => {
    const { answer, dispatch, shown, waiting } = openPage();
    dispatch(updateFilters({ spaceId: 's', filters: [{}] }));
    expect(waiting(ASSETS)).toEqual([
      ['s', { filters: [{}], skip: 0, limit: 50, isArchived: false, sortBy: 'createdAt', sortDir: 'DESC' }],
    ]);
    answer(ASSETS, [asset('a'), asset('b')]);
    dispatch(fetchItems({ spaceId: 's' }));
    expect([shown(), waiting(ASSETS)]).toEqual([['a', 'b'], []]);
    dispatch(assetsActions.updateItem.success(asset('a', { isArchived: true })));
    expect(shown()).toEqual(['b']);
  });

  it('shows new assets of its own space at the top, as long as somebody listens', () => {
    const { answer, dispatch, emit, shown, waiting } = openPage();
    answer(ASSETS, [asset('a')]);
    dispatch(syncInit());
    emit('assets s', 'assetCreated', { spaceId: 's2' });
    expect(waiting(ASSETS)).toEqual([]);
    emit('assets s', 'assetCreated', { spaceId: 's' });
    answer(ASSETS, [asset('new'), asset('a')]);
    expect(shown()).toEqual(['new', 'a']);
    dispatch(syncCancel());
    emit('assets s', 'assetCreated', { spaceId: 's' });
    expect(waiting(ASSETS)).toEqual([]);
  });

  it('is read again with its folders after one of them was deleted', () => {
    const { answer, dispatch, shown, waiting } = openPage();
    answer(ASSETS, [asset('a')]);
    dispatch(assetFoldersActions.deleteItem({ spaceId: 's', assetFolderId: 'f' }));
    answer('AssetManagerApiService.deleteFolder', undefined);
    expect(waiting('AssetManagerApiService.getFoldersWithCounts')).toEqual([['s']]);
    expect([shown(), waiting(ASSETS).length]).toEqual([[], 1]);
  });

  it('of two folders deleted one after the other none comes back', () => {
    const LIST = 'AssetManagerApiService.getFoldersWithCounts';
    const { answer, dispatch, sentCount, waiting } = openPage();
    for (const assetFolderId of ['f', 'g']) {
      dispatch(assetFoldersActions.deleteItem({ spaceId: 's', assetFolderId }));
      answer('AssetManagerApiService.deleteFolder', undefined);
    }
    expect([waiting(LIST).length, sentCount(LIST)]).toEqual([1, 2]);
  });
});
