import { PostGroupApiService, PublishPostApiService } from '@/api/publishServices';
import type { StoredPostGroup } from '@/shared/records/postGroup';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { mediasSelectors, restartWithMedias } from '../medias/slice';
import { postGroupsEpics } from './epics';
import { createPostGroupsReducer, type PostGroupsState } from './reducer';
import { PostGroupsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    postGroups: PostGroupsState;
  }
}

export const postGroupsAdapter = createEntityAdapter<StoredPostGroup>();

const initialState: PostGroupsState = postGroupsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const postGroupsReducer = createPostGroupsReducer(initialState, postGroupsAdapter);

export const postGroupsSelectors = new PostGroupsSelectors((state) => state.postGroups, mediasSelectors);

const storedPosts = watch(({ plannerPosts }) => plannerPosts.entities);
const api = service(PostGroupApiService);

export const postGroupsEpicBindings = {
  fetchItem: restartWithMedias(bindEpic(postGroupsEpics.fetchItem, api, storedPosts)),
  create: restartWithMedias(bindEpic(postGroupsEpics.create, api)),
  preview: bindEpic(postGroupsEpics.preview, api),
  update: restartWithMedias(bindEpic(postGroupsEpics.update, api)),
  patch: restartWithMedias(bindEpic(postGroupsEpics.patch, api)),
  patchChannelCustomization: restartWithMedias(bindEpic(postGroupsEpics.patchChannelCustomization, api)),
  deleteItem: bindEpic(postGroupsEpics.delete, api, storedPosts),
  approve: restartWithMedias(bindEpic(postGroupsEpics.approve, api)),
  reject: restartWithMedias(bindEpic(postGroupsEpics.reject, api)),
  recall: restartWithMedias(bindEpic(postGroupsEpics.recall, api)),
  deletePosts: restartWithMedias(bindEpic(postGroupsEpics.deletePosts, api)),
  evictPosts: restartWithMedias(bindEpic(postGroupsEpics.evictPosts, api, service(PublishPostApiService))),
} satisfies EpicBindings;
