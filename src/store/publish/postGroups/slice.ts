import { map, type Observable } from 'rxjs';
import { PostGroupApiService, PublishPostApiService } from '@/api/publishServices';
import type { StoredPostGroup } from '@/shared/records/postGroup';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import type { Action$ } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
import { mediasSelectors, restartWithMedias } from '../medias/slice';
import { postGroupsEpics } from './epics';
import { createPostGroupsReducer, type PostGroupsState } from './reducer';
import { PostGroupsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    postGroups: PostGroupsState;
  }
}

export const postGroupsAdapter = createEntityAdapter<StoredPostGroup>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: PostGroupsState = postGroupsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const postGroupsReducer = createPostGroupsReducer(initialState, postGroupsAdapter);

export const postGroupsSelectors = new PostGroupsSelectors((state) => state.postGroups, mediasSelectors);

type OperationEpic = (action$: Action$, groupApi: PostGroupApiService) => Observable<StoreAction>;

const bind =
  (epic: OperationEpic): Epic =>
  (action$, _state$, { ApiContainer }) =>
    epic(action$, ApiContainer.get(PostGroupApiService));

const storedPosts$ = (state$: Observable<RootState>) =>
  state$.pipe(map(({ plannerPosts }) => plannerPosts.entities));

export const postGroupsEpicBindings = {
  fetchItem: restartWithMedias((action$, state$, { ApiContainer }) =>
    postGroupsEpics.fetchItem(action$, ApiContainer.get(PostGroupApiService), storedPosts$(state$)),
  ),
  create: restartWithMedias(bind(postGroupsEpics.create)),
  preview: bind(postGroupsEpics.preview),
  update: restartWithMedias(bind(postGroupsEpics.update)),
  patch: restartWithMedias(bind(postGroupsEpics.patch)),
  patchChannelCustomization: restartWithMedias(bind(postGroupsEpics.patchChannelCustomization)),
  deleteItem: (action$, state$, { ApiContainer }) =>
    postGroupsEpics.delete(action$, ApiContainer.get(PostGroupApiService), storedPosts$(state$)),
  approve: restartWithMedias(bind(postGroupsEpics.approve)),
  reject: restartWithMedias(bind(postGroupsEpics.reject)),
  recall: restartWithMedias(bind(postGroupsEpics.recall)),
  deletePosts: restartWithMedias(bind(postGroupsEpics.deletePosts)),
  evictPosts: restartWithMedias((action$, _state$, { ApiContainer }) =>
    postGroupsEpics.evictPosts(
      action$,
      ApiContainer.get(PostGroupApiService),
      ApiContainer.get(PublishPostApiService),
    ),
  ),
} satisfies EpicBindings;
