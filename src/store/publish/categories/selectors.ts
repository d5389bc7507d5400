import type { PublishCategory } from '@/shared/records/publishCategory';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class CategoriesSelectors extends BaseEntitySelectors<PublishCategory> {
  /** Those that a post can be queued into. */
  readonly active = this.cs([this.all], (categories) =>
    this.emptyCheck(categories.filter(({ isActive }) => isActive)),
  );
}
