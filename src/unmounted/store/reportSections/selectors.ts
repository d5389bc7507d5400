import type { ReportSection } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray, type RootSelector } from '@/store/core/selectors';
import type { ReportsSelectors } from '../reports/selectors';
import type { ReportSectionEntity } from './actions';
import type { ReportSectionsState } from './reducer';

const NO_IDS = createEmptyItemsArray<EntityId>();

const idsOf = (section: ReportSectionEntity | undefined, type: ReportSection['type']) =>
  section?.type === type ? section.entityIds : NO_IDS;

/** "Current" is the section that was chosen in the open report; as long as nobody has chosen, there is none. */
export class ReportSectionsSelectors extends BaseEntitySelectors<ReportSectionEntity, ReportSectionsState> {
  readonly currentSectionWidgetIds: RootSelector<EntityId[]>;
  readonly currentStatusUpdateIds: RootSelector<EntityId[]>;
  readonly currentSectionLoaded: RootSelector<boolean>;

  constructor(state: RootSelector<ReportSectionsState>, reports: Pick<ReportsSelectors, 'currentSectionId'>) {
    super(state);
    const current = this.cs([this.entities, reports.currentSectionId], entityOf);
    this.currentSectionWidgetIds = this.cs([current], (section) => idsOf(section, 'reportDashboard'));
    this.currentStatusUpdateIds = this.cs([current], (section) => idsOf(section, 'updates'));
    this.currentSectionLoaded = this.cs([current], (section) => section !== undefined);
  }

  widgetIdsBySectionId(sectionId: EntityId) {
    return this.cs([this.itemById(sectionId)], (section) => idsOf(section, 'reportDashboard'));
  }
}
