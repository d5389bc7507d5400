import type { ApiError } from '@/api/http/ApiError';
import type { Story } from '@/shared/records/story';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

/** The feed of one record: which stories tell what happened to it. */
export type EntityStory = {
  /** The record's id. */
  id: string;
  storyIds: string[];
  /** The whole feed was read since the current space was chosen. */
  fetched?: boolean;
};

type NewStory = { text?: string; medias?: unknown[]; [field: string]: unknown };
/** Passed on as it is given. */
type Reaction = Record<string, unknown>;

type Feed = { id: string; storyIds: string[] };
type ReactionChange = { id: string; reaction: Reaction };

const fetchItemNames = createApiActionNames('@entityStories/fetchItem');
const fetchStoryItemNames = createApiActionNames('@entityStories/fetchStoryItem');
const createItemNames = createApiActionNames('@entityStories/createItem');
const deleteItemNames = createApiActionNames('@entityStories/deleteItem');
const markExternalNames = createApiActionNames('@entityStories/makeExternal');
const editItemNames = createApiActionNames('@entityStories/editItem');
const createReactionNames = createApiActionNames('@entityStories/createReaction');
const deleteReactonNames = createApiActionNames('@entityStories/deleteReacton');
const getBulkEntityStoriesNames = createApiActionNames('@entityStories/getBulkEntityStories');

export const entityStoriesActions = {
  ...entityActionsBuilder('@entityStories')<EntityStory>(),

  fetchItem: createActionFactory(fetchItemNames.init)<string>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<Feed, StoreAction>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction>(),

  fetchStoryItem: createActionFactory(fetchStoryItemNames.init)<{ id: string; storyId: string }>(),
  fetchStoryItemSuccess: createActionFactory(fetchStoryItemNames.success)<Feed, StoreAction>(),
  fetchStoryItemFail: createActionFactory(fetchStoryItemNames.fail)<ApiError, StoreAction>(),

  createItem: createActionFactory(createItemNames.init)<{ id: string; story: NewStory }>(),
  createItemSuccess: createActionFactory(createItemNames.success)<Feed, StoreAction>(),
  createItemFail: createActionFactory(createItemNames.fail)<ApiError, StoreAction>(),

  deleteItem: createActionFactory(deleteItemNames.init)<Pick<Story, 'id' | 'entity'>>(),
  deleteItemSuccess: createActionFactory(deleteItemNames.success)<
    { id: string; storyId: string },
    StoreAction | object
  >(),
  deleteItemFail: createActionFactory(deleteItemNames.fail)<ApiError, StoreAction>(),

  markExternal: createActionFactory(markExternalNames.init)<{ storyId: string; external: boolean }>(),
  markExternalSuccess: createActionFactory(markExternalNames.success)<{ storyId: string }, StoreAction>(),
  markExternalFail: createActionFactory(markExternalNames.fail)<ApiError, StoreAction>(),

  editItem: createActionFactory(editItemNames.init)<{ id: string; text: string }>(),
  editItemSuccess: createActionFactory(editItemNames.success)<Story, StoreAction>(),
  editItemFail: createActionFactory(editItemNames.fail)<ApiError, StoreAction>(),

  createReaction: createActionFactory(createReactionNames.init)<ReactionChange>(),
  createReactionSuccess: createActionFactory(createReactionNames.success)<unknown[], StoreAction>(),
  createReactionFail: createActionFactory(createReactionNames.fail)<ApiError, StoreAction>(),

  deleteReacton: createActionFactory(deleteReactonNames.init)<ReactionChange>(),
  deleteReactonSuccess: createActionFactory(deleteReactonNames.success)<unknown[], StoreAction>(),
  deleteReactonFail: createActionFactory(deleteReactonNames.fail)<ApiError, StoreAction>(),

  getBulkEntityStories: createActionFactory(getBulkEntityStoriesNames.init)<string[]>(),
  getBulkEntityStoriesSuccess: createActionFactory(getBulkEntityStoriesNames.success)<
    Record<string, Story[]>,
    StoreAction
  >(),
  getBulkEntityStoriesFail: createActionFactory(getBulkEntityStoriesNames.fail)<ApiError, StoreAction>(),

  syncInit: createActionFactory('@entityStories/syncInit')(),
  syncCancel: createActionFactory('@entityStories/syncCancel')(),
};
