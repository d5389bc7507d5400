import type { Story } from '@/shared/records/story';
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
        (story) => story.actor,
        (story, actor): Story => ({ ...story, actor }),
      ),
    );
  }
}
