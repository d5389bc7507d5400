import type { Story } from '@/shared/records/story';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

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

export const entityStoriesActions = {
  ...entityActionsBuilder('@entityStories')<EntityStory>(),
  ...requestActions('@entityStories/fetchItem')<string, Feed>(),
  ...requestActions('@entityStories/fetchStoryItem')<{ id: string; storyId: string }, Feed>(),
  ...requestActions('@entityStories/createItem')<{ id: string; story: NewStory }, Feed>(),
  ...requestActions('@entityStories/deleteItem')<
    Pick<Story, 'id' | 'entity'>,
    { id: string; storyId: string }
  >(),
  ...requestActions('@entityStories/makeExternal', 'markExternal')<
    { storyId: string; external: boolean },
    { storyId: string }
  >(),
  ...requestActions('@entityStories/editItem')<{ id: string; text: string }, Story>(),
  ...requestActions('@entityStories/createReaction')<ReactionChange, unknown[]>(),
  ...requestActions('@entityStories/deleteReacton')<ReactionChange, unknown[]>(),
  ...requestActions('@entityStories/getBulkEntityStories')<string[], Record<string, Story[]>>(),

  syncInit: createActionFactory('@entityStories/syncInit')(),
  syncCancel: createActionFactory('@entityStories/syncCancel')(),
};
