import type { Story } from '@/shared/records/story';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { StoriesSelectors } from '../stories/selectors';
import { storiesUtils } from '../stories/storiesUtils';
import type { EntityStory } from './actions';
import type { EntityStoriesState } from './reducer';

const { collectStories } = storiesUtils;

const COMMENT = 'commentAdded';
const POST_FAILED = 'postFailed';

const collectByEntity = (feeds: EntityMap<EntityStory>, stories: EntityMap<Story>, type?: string) =>
  Object.fromEntries(
    Object.values(feeds).map(({ id, storyIds }) => [id, collectStories(storyIds, stories, type)]),
  );

/** Methods make a new selector at each call: hold on to one for each record. */
export class EntityStoriesSelectors extends BaseEntitySelectors<EntityStory, EntityStoriesState> {
  readonly stories: RootSelector<EntityMap<Story>>;
  readonly storiesByEntity: RootSelector<Record<string, Story[]>>;
  readonly commentStoriesByEntity: RootSelector<Record<string, Story[]>>;

  constructor(state: RootSelector<EntityStoriesState>, stories: StoriesSelectors) {
    super(state);
    this.stories = stories.entities;
    this.storiesByEntity = this.cs([this.entities, this.stories], (feeds, all) =>
      collectByEntity(feeds, all),
    );
    this.commentStoriesByEntity = this.cs([this.entities, this.stories], (feeds, all) =>
      collectByEntity(feeds, all, COMMENT),
    );
  }

  storiesByEntityRef(entityId: string) {
    return this.cs([this.itemById(entityId), this.stories], (feed, stories) =>
      collectStories(feed?.storyIds, stories),
    );
  }

  commentStories(entityId: string) {
    return this.cs([this.itemById(entityId), this.stories], (feed, stories) =>
      collectStories(feed?.storyIds, stories, COMMENT),
    );
  }

  fetchedById(entityId: string) {
    return this.cs([this.itemById(entityId)], (feed) => feed?.fetched === true);
  }

  /** The first failure in the feed's own order, not by time. */
  postFailedStory(entityId: string) {
    return this.cs([this.itemById(entityId), this.stories], (feed, stories) =>
      feed?.storyIds.map((id) => entityOf(stories, id)).find((story) => story?.type === POST_FAILED),
    );
  }
}
