import type { Story } from '@/shared/records/story';
import { entityOf } from '@/store/core/entityAdapter';
import { createJoinedEntities } from '@/store/core/joinedEntities';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { ActorsSelectors } from '../actors/selectors';
import type { StoriesState } from './reducer';

/** Hands out stories with their author, or null where the author isn't known. */
export class StoriesSelectors extends BaseEntitySelectors<Story, StoriesState> {
  constructor(state: RootSelector<StoriesState>, actors: ActorsSelectors) {
    super(
      state,
      createJoinedEntities(
        (root) => state(root)?.entities,
        actors.entities,
        (story) => [story.actor],
        (story, all): Story => ({ ...story, actor: entityOf(all, story.actor) ?? null }),
      ),
    );
  }
}
