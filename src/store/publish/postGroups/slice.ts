import { map, type Observable } from 'rxjs';
import { PostGroupApiService, PublishPostApiService } from '@/api/publishServices';
import type { StoredPostGroup } from '@/shared/records/postGroup';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import type { Action$ } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
import { mediasSelectors, whenMediasEnd } from '../medias/slice';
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
  reads: {},
});

export const postGroupsReducer = createPostGroupsReducer(initialState, postGroupsAdapter);

export const postGroupsSelectors = new PostGroupsSelectors((state) => state.postGroups, mediasSelectors);

type OperationEpic = (
  action$: Action$,
  groupApi: PostGroupApiService,
  mediasEnd$: Observable<unknown>,
) => Observable<StoreAction>;

const bind =
  (epic: OperationEpic): Epic =>
  (action$, state$, { ApiContainer }) =>
    epic(action$, ApiContainer.get(PostGroupApiService), whenMediasEnd(state$));

const storedPosts$ = (state$: Observable<RootState>) =>
  state$.pipe(map(({ plannerPosts }) => plannerPosts.entities));

export const postGroupsEpicBindings = {
  fetchItem: (action$, state$, { ApiContainer }) =>
    postGroupsEpics.fetchItem(
      action$,
      ApiContainer.get(PostGroupApiService),
      storedPosts$(state$),
      whenMediasEnd(state$),
    ),
  create: bind(postGroupsEpics.create),
  preview: bind(postGroupsEpics.preview),
  update: bind(postGroupsEpics.update),
  patch: bind(postGroupsEpics.patch),
  patchChannelCustomization: bind(postGroupsEpics.patchChannelCustomization),
  deleteItem: (action$, state$, { ApiContainer }) =>
    postGroupsEpics.delete(action$, ApiContainer.get(PostGroupApiService), storedPosts$(state$)),
  approve: bind(postGroupsEpics.approve),
  reject: bind(postGroupsEpics.reject),
  recall: bind(postGroupsEpics.recall),
  deletePosts: bind(postGroupsEpics.deletePosts),
  evictPosts: (action$, state$, { ApiContainer }) =>
    postGroupsEpics.evictPosts(
      action$,
      ApiContainer.get(PostGroupApiService),
      ApiContainer.get(PublishPostApiService),
      whenMediasEnd(state$),
    ),
} satisfies EpicBindings;
