import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors } from '@/store/core/selectors';
import { EntityProgress } from '@/unmounted/shared/utils/EntityProgress';
import type { ReportWidgetInsight, WidgetInsights } from './actions';

export class ReportWidgetInsightsSelectors extends BaseEntitySelectors<ReportWidgetInsight> {
  dataByIds(ids: readonly EntityId[]) {
    return this.mapIds(ids, (insight): WidgetInsights | null => insight?.data ?? null);
  }

  loadingByIds(ids: readonly EntityId[]) {
    return this.mapIds(ids, (insight) => insight?.status === EntityProgress.IN_PROGRESS);
  }

  private mapIds<T>(ids: readonly EntityId[], toValue: (insight: ReportWidgetInsight | undefined) => T) {
    return this.cs(
      [this.entities],
      (insights): Record<EntityId, T> =>
        Object.fromEntries(ids.map((id) => [id, toValue(entityOf(insights, id))])),
    );
  }
}
