import { type EntityAdapter, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import { AdaptiveListConstants } from '@/unmounted/shared/constants/AdaptiveListConstants';
import type { AdaptiveListCounter, SpaceAdaptiveLists } from './actions';
import { type AdaptiveListsState, getNewSpaceAdaptiveLists } from './reducer';

const NONE = {};

/** What a pick list puts first, by the name that the list goes by. */
export class AdaptiveListsSelectors extends BaseEntitySelectors<SpaceAdaptiveLists, AdaptiveListsState> {
  readonly lastUsed: RootSelector<SpaceAdaptiveLists['lastUsed']>;
  readonly frequentlyUsed: RootSelector<SpaceAdaptiveLists['frequentlyUsed']>;
  readonly suggestions: RootSelector<SpaceAdaptiveLists['suggestions']>;
  readonly userFrequentlyUsed: RootSelector<AdaptiveListsState['frequentlyUsed']>;
  private readonly counters: ReturnType<EntityAdapter<AdaptiveListCounter>['getSelectors']>;

  constructor(
    state: RootSelector<AdaptiveListsState>,
    spaces: Pick<SpacesSelectors, 'currentItemId'>,
    getCounterAdapter: () => EntityAdapter<AdaptiveListCounter>,
  ) {
    super(state);
    this.counters = getCounterAdapter().getSelectors();
    this.currentItem = this.cs([this.entities, spaces.currentItemId], (entries, spaceId) =>
      spaceId ? (entityOf(entries, spaceId) ?? getNewSpaceAdaptiveLists(spaceId)) : undefined,
    );
    this.lastUsed = this.cs([this.currentItem], (lists) => lists?.lastUsed ?? NONE);
    this.frequentlyUsed = this.cs([this.currentItem], (lists) => lists?.frequentlyUsed ?? NONE);
    this.suggestions = this.cs([this.currentItem], (lists) => lists?.suggestions ?? NONE);
    this.userFrequentlyUsed = this.cs([state], ({ frequentlyUsed }) => frequentlyUsed);
  }

  getFrequentlyUsed(key: string) {
    return this.cs([this.frequentlyUsed], (tables) => {
      const table = entityOf(tables, key);
      return (table ? this.counters.selectAll(table) : [])
        .filter(({ count }) => count > AdaptiveListConstants.FREQUENTLY_USED_ITEMS_USE_THRESHOLD)
        .map(({ data }) => data);
    });
  }

  getSuggestions(key: string) {
    return this.cs([this.suggestions], (tables) => {
      const table = entityOf(tables, key);
      return (table ? this.counters.selectAll(table) : []).map(({ data }) => data).filter((data) => !!data);
    });
  }

  /** The member's own favourites in all spaces together, the most used first. */
  getUserFrequentlyUsed(key: string) {
    return this.cs([this.userFrequentlyUsed], (counts) =>
      Object.entries(entityOf(counts, key) ?? NONE)
        .sort(([, a], [, b]) => (b as number) - (a as number))
        .map(([id]) => id),
    );
  }
}
