import type { EntityTagging, Tagging } from '@/shared/records/tag';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { EntityTaggingsState } from './reducer';

const NO_TAGGINGS = createEmptyItemsArray<Tagging>();

export class EntityTaggingsSelectors extends BaseEntitySelectors<EntityTagging, EntityTaggingsState> {
  taggingsByEntityRef(id: EntityId | undefined) {
    return this.cs([this.itemById(id)], (entry) => entry?.taggings ?? NO_TAGGINGS);
  }

  tagIdsByEntityRef(id: EntityId | undefined) {
    return this.cs([this.taggingsByEntityRef(id)], (taggings) => taggings.map(({ tagId }) => tagId));
  }
}
