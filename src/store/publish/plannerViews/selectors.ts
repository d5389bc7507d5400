import type { PlannerView } from '@/shared/records/plannerView';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { PlannerViewsState } from './reducer';

const NO_POSTS = createEmptyItemsArray<string>();

export class PlannerViewsSelectors extends BaseEntitySelectors<PlannerView, PlannerViewsState> {
  readonly currentViewPostIds = this.cs([this.currentItem], (view) => view?.postIds ?? NO_POSTS);
  readonly currentViewSortOption = this.cs([this.state, this.currentItemId], ({ sortOptions }, id) =>
    id ? (entityOf(sortOptions, id) ?? null) : null,
  );
  readonly currentViewLoading = this.cs([this.currentItem], (view) => view?.loading ?? false);
  readonly currentViewFilter = this.cs([this.state], ({ viewFilter }) => viewFilter);
  readonly filters = this.cs([this.state], ({ filters }) => filters);
  readonly allPostsHasMore = this.cs([this.state], ({ allPostsPaging }) =>
    Boolean(allPostsPaging.nextCursor),
  );
  readonly allPostsLoadingMore = this.cs([this.state], ({ allPostsPaging }) => allPostsPaging.loadingMore);
  readonly postsLoading = this.cs(
    [this.stateLoading, this.allPostsLoadingMore],
    (isLoading, isLoadingMore) => isLoading || isLoadingMore,
  );
  readonly allPostsLoadedCount = this.cs(
    [this.entities],
    (views) => entityOf(views, 'all')?.postIds.length ?? 0,
  );
  readonly allMyViews = this.all;

  viewById(id: string | undefined) {
    return this.cs([this.itemById(id)], (view) => view ?? null);
  }
}
