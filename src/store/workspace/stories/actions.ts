import type { StoredStory } from '@/shared/records/story';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

export const storiesActions = {
  ...entityActionsBuilder('@stories')<StoredStory>(),
  ...requestActions('@stories/fetchItems')<unknown, { items: StoredStory[] }>(),
};
