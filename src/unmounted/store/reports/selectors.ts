import type { Report, ReportSection } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray, type RootSelector } from '@/store/core/selectors';
import { joinCreators } from '@/store/workspace/createdBys/creators';
import type { CreatedBysSelectors } from '@/store/workspace/createdBys/selectors';
import type { ReportsState } from './reducer';
import type { StoredReport } from './reportsUtils';

const NO_SECTIONS = createEmptyItemsArray<ReportSection>();

/** Hands out reports with their creator, where the creator is known. */
export class ReportsSelectors extends BaseEntitySelectors<Report, ReportsState> {
  readonly currentItemSections = this.cs([this.currentItem], (report) => report?.sections ?? NO_SECTIONS);
  readonly currentItemOrderedSections = this.cs([this.currentItemSections], (sections) =>
    [...sections].sort((a, b) => (a.weight ?? 0) - (b.weight ?? 0)),
  );
  readonly currentSectionMap = this.cs([this.state], (state) => state.currentSectionMap);
  readonly dateRange = this.cs([this.state], (state) => state.dateRange);

  /** The section that was chosen, and none where nobody has chosen. */
  readonly currentSectionId = this.cs([this.currentSectionMap, this.currentItemId], (chosen, reportId) =>
    entityOf(chosen, reportId),
  );

  /** The same, or the first section. */
  readonly currentSection = this.cs(
    [this.currentItemSections, this.currentSectionId],
    (sections, sectionId) => sections.find(({ id }) => id === sectionId) ?? sections[0],
  );

  constructor(state: RootSelector<ReportsState>, createdBys: CreatedBysSelectors) {
    super(state, joinCreators<Report, StoredReport>(state, createdBys, { unknown: undefined }));
  }

  currentSectionIdByReportId(reportId: EntityId) {
    return this.cs(
      [this.currentSectionMap, this.itemById(reportId)],
      (chosen, report) => entityOf(chosen, reportId) ?? report?.sections?.[0]?.id,
    );
  }
}
