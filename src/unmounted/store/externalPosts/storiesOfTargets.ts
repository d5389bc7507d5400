import type { Story } from '@/shared/records/story';
import type { EntityId } from '@/store/core/actions';

/** Stories by their id, and which of them belong to a post, a group, an update or an asset. */
export interface StoriesOfTargets {
  storyEntities?: Record<EntityId, Story>;
  /** Never holds an empty list. */
  storyIdsByEntity?: Record<EntityId, EntityId[]>;
}

const byId = (stories: readonly Story[]) => Object.fromEntries(stories.map((story) => [story.id, story]));

const withStories = <S extends StoriesOfTargets>(state: S, stories: readonly Story[]): S => ({
  ...state,
  storyEntities: { ...state.storyEntities, ...byId(stories) },
});

/** An answer with all stories of each of these targets. */
export const setStories = <S extends StoriesOfTargets>(
  state: S,
  storiesOf: Readonly<Record<EntityId, readonly Story[]>>,
): S => {
  const told = Object.entries(storiesOf).map(
    ([id, stories]) => [id, stories.map((story) => story.id)] as const,
  );
  const lists = Object.entries({ ...state.storyIdsByEntity, ...Object.fromEntries(told) });
  return {
    ...withStories(state, Object.values(storiesOf).flat()),
    storyIdsByEntity: Object.fromEntries(lists.filter(([, ids]) => ids.length > 0)),
  };
};

/** A story that was just written. */
export const addStory = <S extends StoriesOfTargets>(state: S, targetId: EntityId, story: Story): S => {
  const ids = state.storyIdsByEntity?.[targetId] ?? [];
  return {
    ...withStories(state, [story]),
    storyIdsByEntity: { ...state.storyIdsByEntity, [targetId]: [...new Set([...ids, story.id])] },
  };
};

export const replaceStory = <S extends StoriesOfTargets>(state: S, story: Story): S =>
  withStories(state, [story]);

/** Its target goes on naming it, and shows it no more. */
export const dropStory = <S extends StoriesOfTargets>(state: S, storyId: EntityId): S => {
  const { [storyId]: _dropped, ...storyEntities } = state.storyEntities ?? {};
  return { ...state, storyEntities };
};
