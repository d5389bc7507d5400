import type { ReportSection } from '@/shared/records/report';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { DateRange } from '@/unmounted/shared/utils/dateRanges';
import type { StoredReport } from './reportsUtils';

/** The periods that insights are read for after the change; the service is not told of them. */
type InsightsWish = { range?: InsightsRange; timezone?: string };
export type InsightsRange = { current: DateRange; previous?: DateRange };

type SectionAnswer = { id: string; sectionId: string; data: ReportSection };
type NewSection = { id: string; data: ReportSection };
type Answered = { data: StoredReport };

/** `id` and `reportId` are those of the report, `data` is the body that goes to the service. */
export const reportsActions = {
  ...entityActionsBuilder('@reports')<StoredReport>(),

  fetchActiveSpaceItems: createActionFactory('@reports/fetchActiveSpaceItems')(),
  updateDateRange: createActionFactory('@reports/updateDateRange')<DateRange>(),
  setCurrentSection: createActionFactory('@reports/setCurrentSection')<{ id: string; sectionId: string }>(),

  ...requestActions('@reports/fetchItems')<{ spaceId: string; force?: boolean }, StoredReport[]>(),
  ...requestActions('@reports/createReport')<{ spaceId: string; data: object }, Answered>(),
  ...requestActions('@reports/createReportFromTemplate')<
    { spaceId: string; templateId: string; data: object },
    Answered
  >(),
  ...requestActions('@reports/cloneReport')<
    { reportId: string; data: object; sourceSpaceId: string },
    Answered
  >(),
  ...requestActions('@reports/updateReport')<{ reportId: string; data: object }, Answered>(),
  ...requestActions('@reports/refreshFromTemplate')<{ reportId: string }, StoredReport>(),
  ...requestActions('@reports/unlinkTemplate')<{ reportId: string }, StoredReport>(),
  ...requestActions('@reports/patchItem')<
    InsightsWish & { id: string; updates: object; fetchWidgetInsights?: boolean },
    StoredReport
  >(),

  ...requestActions('@reports/addSection')<{ id: string; data: object }, NewSection>(),
  ...requestActions('@reports/addSectionFromTemplate')<
    { id: string; templateId: string; data?: object },
    NewSection
  >(),
  ...requestActions('@reports/updateSection')<
    InsightsWish & { id: string; sectionId: string; data: object },
    InsightsWish & SectionAnswer
  >(),
  ...requestActions('@reports/deleteSection')<
    { id: string; sectionId: string },
    { id: string; sectionId: string }
  >(),
  ...requestActions('@reports/duplicateSection')<
    { id: string; sectionId: string; data: object },
    NewSection
  >(),
  ...requestActions('@reports/sectionsReorder')<{ id: string; data: object }, Answered & { id: string }>(),
  ...requestActions('@reports/updateSectionFilters')<
    InsightsWish & { id: string; sectionId: string; filters: unknown },
    InsightsWish & SectionAnswer
  >(),
  ...requestActions('@reports/updateSectionLayout')<
    { id: string; sectionId: string; data: object },
    SectionAnswer
  >(),
};
