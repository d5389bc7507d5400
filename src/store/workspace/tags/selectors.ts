import type { Tag, TagScope } from '@/shared/records/tag';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { SpacelessEntitySelectors } from '@/store/core/selectors';
import type { TagsState } from './reducer';

export class TagsSelectors extends SpacelessEntitySelectors<Tag, TagsState> {
  active = this.cs([this.all], (tags) => tags.filter(({ isActive }) => isActive));
  archived = this.cs([this.all], (tags) => tags.filter(({ isActive }) => !isActive));
  parentTags = this.cs([this.active], (tags) => tags.filter(({ parentId }) => !parentId));
  publishTags = this.activeWithScope('publish');
  contactTags = this.activeWithScope('contact');
  engageTags = this.activeWithScope('engage');

  /** Looked up in the whole organization: the parent may not be offered in the current space. */
  parentTag(id: EntityId | undefined) {
    return this.cs([this.entities], (tags) => entityOf(tags, entityOf(tags, id)?.parentId));
  }

  childTags(parentId: EntityId) {
    return this.itemsByMap((tag) => tag.parentId === parentId);
  }

  private activeWithScope(scope: TagScope) {
    return this.cs([this.active], (tags) => tags.filter((tag) => tag.scope?.includes(scope)));
  }
}
