import { type EntityState, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '../spaces/selectors';
import type { SpacePrefs } from './actions';

export class SpacePrefsSelectors extends BaseEntitySelectors<SpacePrefs> {
  /** The preferences of the current space. */
  override readonly currentItem: RootSelector<SpacePrefs | undefined>;

  constructor(state: RootSelector<EntityState<SpacePrefs>>, spaces: SpacesSelectors) {
    super(state);
    this.currentItem = this.cs([this.entities, spaces.currentItemId], entityOf);
  }
}
