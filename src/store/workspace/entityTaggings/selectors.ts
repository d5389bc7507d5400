import type { EntityTagging, Tagging } from '@/shared/records/tag';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { EntityTaggingsState } from './reducer';

const NO_TAGGINGS = createEmptyItemsArray<Tagging>();

export class EntityTaggingsSelectors extends BaseEntitySelectors<EntityTagging, EntityTaggingsState> {
  taggingsByEntityRef(id: EntityId | undefined) {
    const chosen = this.cs([this.state], (own) => entityOf(own?.choices, id)?.payload.tags);
    return this.cs([this.itemById(id), chosen], (entry, tagIds): Tagging[] => {
      const taggings = entry?.taggings ?? NO_TAGGINGS;
      return tagIds?.map((tagId) => taggings.find((one) => one.tagId === tagId) ?? { tagId }) ?? taggings;
    });
  }

  tagIdsByEntityRef(id: EntityId | undefined) {
    return this.cs([this.taggingsByEntityRef(id)], (taggings) => taggings.map(({ tagId }) => tagId));
  }
}
