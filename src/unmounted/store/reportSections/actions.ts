import type { ReportSection } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

/** What a section of a report shows, in order: widgets of a dashboard, or updates. */
export type ReportSectionEntity = {
  id: EntityId;
  reportId: EntityId;
  type: ReportSection['type'];
  entityIds: EntityId[];
};

type OfSection = { sectionId: EntityId; reportId: EntityId };

export const reportSectionsActions = {
  ...entityActionsBuilder('@reportSections')<ReportSectionEntity>(),
  ...requestActions('@reportSections/fetchSectionWidgets')<OfSection, ReportSectionEntity>(),
  ...requestActions('@reportSections/fetchStatusUpdates')<OfSection, ReportSectionEntity>(),
};
