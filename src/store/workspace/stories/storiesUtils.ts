import type { StoredStory, Story, StoryOf } from '@/shared/records/story';
import { type EntityMap, entitiesOf } from '@/store/core/entityAdapter';
import {
  extractNormalizedEntitiesMainEntities,
  extractNormalizedEntitiesSubEntities,
  normalizeEntity,
} from '@/store/core/normalizeEntity';
import { actorsActions } from '../actors/actions';
import { storiesActions } from './actions';

const normalizeStory = (story: Story) => normalizeEntity(story, ['actor']);
const normalizeStories = (stories: readonly Story[]) => stories.map(normalizeStory);

/** Puts stories into the store: their authors first, then the stories with the authors' ids. */
const extractNormalizedStoriesActions = (stories: Story | readonly Story[]) => {
  const normalized = normalizeStories([stories].flat() as Story[]);
  const actors = extractNormalizedEntitiesSubEntities(normalized, 'actor').filter((actor) => actor != null);
  return [
    actorsActions.upsertMany(actors),
    storiesActions.upsertMany(extractNormalizedEntitiesMainEntities(normalized) as StoredStory[]),
  ] as const;
};

const byTime = (a: StoryOf<unknown>, b: StoryOf<unknown>) => {
  if (a.createdAt === b.createdAt) return 0;
  if (!a.createdAt) return 1;
  if (!b.createdAt) return -1;
  return a.createdAt < b.createdAt ? -1 : 1;
};

/** The stories of a feed that are in the store, oldest first; with a type, only those of that type. */
const collectStories = <S extends StoryOf<unknown>>(
  storyIds: readonly string[] | undefined,
  stories: EntityMap<S>,
  type?: string,
): S[] =>
  entitiesOf(stories, storyIds ?? [])
    .filter((story) => type === undefined || story.type === type)
    .sort(byTime);

export const storiesUtils = { extractNormalizedStoriesActions, collectStories };
