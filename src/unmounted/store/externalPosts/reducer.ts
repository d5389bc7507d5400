import type { SharedProjectDetails } from '@/api/sharedLinkServices';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import type { ActionOf, EntityId, StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { adjustMbByBytes } from '@/unmounted/shared/utils/sharedLinks';
import { externalPostsActions } from './actions';
import { type ApprovalPostGroupEntry, EMPTY_LISTING, type SectionAssetsListing } from './records';
import { addStory, dropStory, replaceStory, type StoriesOfTargets, setStories } from './storiesOfTargets';

export type ExternalPostsState = EntityState<PublishPost> &
  StoriesOfTargets & {
    /** Choosing one drops everything else. */
    sharedLinkId?: EntityId;
    approvalPostGroups?: Record<EntityId, ApprovalPostGroupEntry>;
    sharedCalendar?: unknown;
    sharedProject?: SharedProjectDetails;
    currentProjectSectionId?: EntityId;
    assetsListings?: Record<EntityId, SectionAssetsListing>;
    calendarEvents?: CalendarEvent[];
    postGroupStoriesStatus?: Record<EntityId, 'loading' | 'loaded' | 'error'>;
  };

const own = externalPostsActions;
type State = ExternalPostsState;

const setGroup = (state: State, id: EntityId, entry: ApprovalPostGroupEntry): State => ({
  ...state,
  approvalPostGroups: { ...state.approvalPostGroups, [id]: entry },
});

const isGroupAwaited = ({ approvalPostGroups }: State, id: EntityId) =>
  entityOf(approvalPostGroups, id)?.status === 'loading';

const setGroupStoriesStatus = (
  state: State,
  id: EntityId,
  status: 'loading' | 'loaded' | 'error',
): State => ({
  ...state,
  postGroupStoriesStatus: { ...state.postGroupStoriesStatus, [id]: status },
});

const setListing = (state: State, sectionId: EntityId, listing: SectionAssetsListing): State => ({
  ...state,
  assetsListings: { ...state.assetsListings, [sectionId]: listing },
});

const addPage = (state: State, { payload: page, meta }: ActionOf<typeof own.fetchSectionAssets.success>) => {
  const { sharedLinkId, sectionId, folderId, skip } = meta.payload;
  if (sharedLinkId !== state.sharedLinkId) return state;
  // A first page replaces what was there.
  const base = skip ? entityOf(state.assetsListings, sectionId) : undefined;
  const assets = new Map((base?.assets ?? []).map((asset) => [asset.id, asset]));
  for (const asset of page.assets) if (!assets.has(asset.id)) assets.set(asset.id, asset);
  const { folders, path } = base ?? page;
  return setListing(state, sectionId, {
    assets: [...assets.values()],
    folders,
    path,
    exhausted: page.exhausted,
    openFolderId: folderId ?? null,
    loading: false,
    failed: false,
  });
};

/** What visitors may upload grows by what they have deleted. */
const giveBack = (project: SharedProjectDetails | undefined, bytes: number) => {
  const { upload } = project ?? {};
  if (!project || upload?.remainingMb == null) return project;
  const freed = Math.max(0, adjustMbByBytes(upload.remainingMb, bytes));
  return { ...project, upload: { ...upload, remainingMb: Math.min(upload.maxMb ?? freed, freed) } };
};

const dropAsset = (state: State, { meta }: ActionOf<typeof own.deleteSectionAsset.success>): State => {
  const { sharedLinkId, sectionId, assetId, fileSize } = meta.payload;
  if (sharedLinkId !== state.sharedLinkId) return state;
  const listing = entityOf(state.assetsListings, sectionId);
  const assets = listing?.assets.filter(({ id }) => id !== assetId) ?? [];
  const next = listing ? setListing(state, sectionId, { ...listing, assets }) : state;
  return { ...next, sharedProject: giveBack(state.sharedProject, fileSize) };
};

export const createExternalPostsReducer = (initialState: State, adapter: EntityAdapter<PublishPost>) =>
  createEntityReducer(initialState, adapter, own)
    .handleAction(
      [own.fetchItem.success, own.fetchSharedLinkPost.success],
      (state, { payload }: StoreAction<PublishPost>) => adapter.upsertOne(payload, state),
    )
    .handleAction(
      [own.fetchItems.success, own.fetchPublishCalendarPosts.success, own.fetchProjectsPosts.success],
      (state, { payload }: StoreAction<PublishPost[]>) => ({
        ...adapter.setAll(payload, state),
        approvalPostGroups: {},
      }),
    )
    .handleAction(own.fetchApprovalPostGroups, (state, { payload: { postGroupIds } }) =>
      postGroupIds.reduce((next, id) => setGroup(next, id, { status: 'loading' }), state),
    )
    .handleAction(own.fetchApprovalPostGroups.success, (state, { payload: postGroup }) =>
      isGroupAwaited(state, postGroup.id)
        ? setGroup(state, postGroup.id, { status: 'loaded', postGroup })
        : state,
    )
    .handleAction(own.fetchApprovalPostGroups.fail, (state, { payload: { postGroupId } }) =>
      isGroupAwaited(state, postGroupId) ? setGroup(state, postGroupId, { status: 'failed' }) : state,
    )
    .handleAction(own.setApprovalPostGroup, (state, { payload: postGroup }) =>
      setGroup(state, postGroup.id, { status: 'loaded', postGroup }),
    )
    .handleAction(own.fetchCalendarDetails.success, (state, { payload: sharedCalendar }) => ({
      ...state,
      sharedCalendar,
    }))
    .handleAction(own.fetchProjectDetails.success, (state, { payload: sharedProject }) => ({
      ...state,
      sharedProject,
    }))
    .handleAction(own.setCurrentProjectSectionId, (state, { payload: currentProjectSectionId }) => ({
      ...state,
      currentProjectSectionId,
    }))
    .handleAction(own.fetchSectionAssets, (state, { payload: { sectionId, folderId = null } }) =>
      setListing(state, sectionId, {
        ...(entityOf(state.assetsListings, sectionId) ?? EMPTY_LISTING),
        openFolderId: folderId,
        loading: true,
        failed: false,
      }),
    )
    .handleAnswer(own.fetchSectionAssets.success, addPage)
    .handleAnswer(own.fetchSectionAssets.fail, (state, { meta }) => {
      const { sharedLinkId, sectionId } = meta.payload;
      const listing = entityOf(state.assetsListings, sectionId);
      return listing && sharedLinkId === state.sharedLinkId
        ? setListing(state, sectionId, { ...listing, loading: false, failed: true })
        : state;
    })
    .handleAnswer(own.deleteSectionAsset.success, dropAsset)
    .handleAction(own.fetchCalendarEvents.success, (state, { payload: calendarEvents }) => ({
      ...state,
      calendarEvents,
    }))
    .handleAction(own.fetchCalendarEvent.success, (state, { payload: event }) => ({
      ...state,
      calendarEvents: [...(state.calendarEvents ?? []), event],
    }))
    .handleAction(
      [own.fetchBulkSharedLinkStories.success, own.fetchBulkStories.success],
      (state, { payload }: StoreAction<Record<EntityId, Story[]>>) => setStories(state, payload),
    )
    .handleAction(own.fetchStories.success, (state, { payload: { postId, stories } }) =>
      setStories(state, { [postId]: stories }),
    )
    .handleAction(own.fetchStatusUpdateStories.success, (state, { payload: { statusUpdateId, stories } }) =>
      setStories(state, { [statusUpdateId]: stories }),
    )
    .handleAction(own.createStatusUpdateStory.success, (state, { payload: { statusUpdateId, story } }) =>
      addStory(state, statusUpdateId, story),
    )
    .handleAction(own.fetchPostGroupStories, (state, { payload: { postGroupId } }) =>
      setGroupStoriesStatus(state, postGroupId, 'loading'),
    )
    .handleAction(own.fetchPostGroupStories.success, (state, { payload: { postGroupId, stories } }) =>
      setGroupStoriesStatus(setStories(state, { [postGroupId]: stories }), postGroupId, 'loaded'),
    )
    .handleAnswer(own.fetchPostGroupStories.fail, (state, { meta }) =>
      setGroupStoriesStatus(state, meta.payload.postGroupId, 'error'),
    )
    .handleAction(own.createPostGroupStory.success, (state, { payload: { postGroupId, story } }) =>
      addStory(state, postGroupId, story),
    )
    .handleAction(own.fetchAssetStories.success, (state, { payload: { assetId, stories } }) =>
      setStories(state, { [assetId]: stories }),
    )
    .handleAction(own.createAssetStory.success, (state, { payload: { assetId, story } }) =>
      addStory(state, assetId, story),
    )
    .handleAction(
      [own.createStory.success, own.createSharedLinkStory.success],
      (state, { payload: { postId, story } }: StoreAction<{ postId: EntityId; story: Story }>) =>
        addStory(state, postId, story),
    )
    .handleAction(own.editStory.success, (state, { payload: { story } }) => replaceStory(state, story))
    .handleAction(own.deleteStory.success, (state, { payload: { storyId } }) => dropStory(state, storyId))
    .handleAction(
      [own.approvePost.success, own.rejectPost.success],
      (state, { payload: { id, ...changes } }: StoreAction<PublishPost>) =>
        adapter.updateOne({ id, changes }, state),
    )
    .handleAction(own.setSharedLinkId, (_state, { payload: sharedLinkId }) => ({
      ...initialState,
      sharedLinkId,
    }));
