import type { ReportWidget } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { ReportWidgetsState } from './reducer';

export class ReportWidgetsSelectors extends BaseEntitySelectors<ReportWidget, ReportWidgetsState> {
  widgetsByReportId(reportId: EntityId) {
    return this.itemsByMap(({ report }) => report === reportId);
  }

  widgetsBySectionId(id: EntityId) {
    return this.itemsByMap(({ sectionId }) => sectionId === id);
  }
}
