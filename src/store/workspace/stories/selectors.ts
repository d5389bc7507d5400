import type { Story } from '@/shared/records/story';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { createMemoSelector } from '@/store/core/memoSelector';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { ActorsSelectors } from '../actors/selectors';
import type { StoriesState } from './reducer';

/** Hands out stories with their author, or null where the author isn't known. */
export class StoriesSelectors extends BaseEntitySelectors<Story, StoriesState> {
  constructor(state: RootSelector<StoriesState>, actors: ActorsSelectors) {
    super(
      state,
      createMemoSelector([(root) => state(root)?.entities, actors.entities], (stories, actorsById) => {
        const joined: EntityMap<Story> = Object.create(null);
        for (const [id, story] of Object.entries(stories ?? {})) {
          joined[id] = { ...story, actor: entityOf(actorsById, story.actor) ?? null };
        }
        return joined;
      }),
    );
  }
}
