import type {
  Report,
  ReportMetric,
  ReportMetricCategory,
  ReportMetricConfig,
  ReportSchedule,
  ReportSection,
  ReportTemplate,
  ReportWidget,
} from '@/shared/records/report';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiRequestOptions } from './http/MobileApiService';
import { AS_FILE, withCsvExport } from './http/requestOptions';
import { type Data, toData, toItems } from './http/toData';

/** `entity` is the id of what holds the sections: a report or a project. */
export class ReportApiService extends AbstractModelApiService {
  fetchItems(spaceId: string) {
    return this.api.get<Data<Report[]>>('/v1/spaces/{spaceId}/reports', { spaceId }).pipe(toItems());
  }

  create(spaceId: string, report: object) {
    return this.api.post<Report>('/v1/spaces/{spaceId}/reports', { spaceId }, report);
  }

  createFromTemplate(spaceId: string, templateId: string, report: object) {
    const path = '/v1/spaces/{spaceId}/report_templates/{templateId}/create_report';
    return this.api.post<Report>(path, { spaceId, templateId }, report);
  }

  /** Takes over what has changed in the report's template. */
  refreshFromTemplate(reportId: string) {
    return this.api.post<Report>('/v1/reports/{reportId}/template_refresh', { reportId });
  }

  unlinkTemplate(reportId: string) {
    return this.api.delete<Report>('/v1/reports/{reportId}/template_refresh', { reportId });
  }

  getReport(reportId: string) {
    return this.api.get<Report>('/v1/reports/{reportId}', { reportId });
  }

  update(reportId: string, report: object) {
    return this.api.put<Report>('/v1/reports/{reportId}', { reportId }, report);
  }

  updateReport(reportId: string, report: object) {
    return this.update(reportId, report);
  }

  patchItem(reportId: string, changes: object) {
    return this.api.patch<Report>('/v1/reports/{reportId}', { reportId }, changes);
  }

  deleteReport(reportId: string) {
    return this.api.delete<unknown>('/v1/reports/{reportId}', { reportId });
  }

  cloneReport(entity: string, request: object) {
    return this.api.post<Report>('/v1/entity_section_container/{entity}/clone', { entity }, request);
  }

  /** What the report can show. */
  getDataSources(reportId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/reports/{reportId}/available_data_sources', { reportId })
      .pipe(toItems());
  }

  /** What a new report of the space can show. */
  getReportsCreateDataSources(spaceId: string) {
    return this.api
      .get<Data<unknown>>('/v1/spaces/{spaceId}/data_sources_access/REPORTS_CREATE', { spaceId })
      .pipe(toData());
  }

  getCollaborators(entity: string) {
    return this.api.get<Data<unknown[]>>('/v1/entity/{entity}/collaborators', { entity }).pipe(toItems());
  }

  addCollaborators(entity: string, collaborators: unknown[]) {
    return this.api
      .post<Data<unknown[]>>('/v1/entity/{entity}/collaborators', { entity }, { collaborators })
      .pipe(toItems());
  }

  addSection(entity: string, section: object) {
    return this.api.post<ReportSection>('/v1/entity/{entity}/sections', { entity }, section);
  }

  updateSection(sectionId: string, section: object) {
    return this.api.put<ReportSection>('/v1/sections/{sectionId}', { sectionId }, section);
  }

  deleteSection(sectionId: string) {
    return this.api.delete<unknown>('/v1/sections/{sectionId}', { sectionId });
  }

  duplicateSection(sectionId: string, request: object) {
    return this.api.post<ReportSection>('/v1/sections/{sectionId}/clone', { sectionId }, request);
  }

  sectionsReorder(entity: string, order: object) {
    return this.api.put<Report>('/v1/entity/{entity}/sections_reorder', { entity }, order);
  }

  updatePicture(reportId: string, media: object) {
    return this.api.post<unknown>('/v1/reports/{reportId}/logo_media', { reportId }, media);
  }

  removePicture(reportId: string) {
    return this.api.delete<unknown>('/v1/reports/{reportId}/logo_media', { reportId });
  }
}

/** The figures of one period. Dates are unix seconds. */
export interface WidgetInsightsQuery {
  startDate: number;
  endDate: number;
  timezone?: string;
  metadata?: boolean;
}

export class ReportInsightsApiService extends AbstractModelApiService {
  spaceInsights(spaceId: string, query: object, options?: ApiRequestOptions) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/insights', { spaceId }, query, options);
  }

  reportInsights(sectionId: string, query: object, options?: ApiRequestOptions) {
    return this.api.post<unknown>('/v1/sections/{sectionId}/insights', { sectionId }, query, options);
  }

  widgetInsights(widgetId: string, query: WidgetInsightsQuery, options?: ApiRequestOptions) {
    return this.api.post<unknown>('/v1/report_widgets/{widgetId}/insights', { widgetId }, query, options);
  }
}

interface ReportMetricsAnswer {
  metrics: ReportMetric[];
  categories: ReportMetricCategory[];
}

/** What can be measured. */
export class ReportMetricApiService extends AbstractModelApiService {
  getMetricConfig(spaceId: string, metricName: string) {
    const path = '/v1/spaces/{spaceId}/report_metric_config/{metricName}';
    return this.api.get<ReportMetricConfig>(path, { spaceId, metricName }, { v: 2 });
  }

  getReportMetrics(spaceId: string) {
    return this.api.get<ReportMetricsAnswer>('/v1/spaces/{spaceId}/report_metrics', { spaceId });
  }
}

export class ReportTemplateApiService extends AbstractModelApiService {
  getReportTemplates(orgId: string) {
    return this.api
      .get<Data<ReportTemplate[]>>('/v1/organizations/{orgId}/report_templates', { orgId })
      .pipe(toItems());
  }

  /** `containerType` tells what is to hold the section. */
  getSectionTemplates(orgId: string, containerType: string) {
    const path = '/v1/organizations/{orgId}/section_templates';
    return this.api.get<Data<unknown[]>>(path, { orgId }, { containerType }).pipe(toItems());
  }

  createSectionFromTemplate(entity: string, templateId: string, body: object = {}) {
    const path = '/v1/entity/{entity}/section_templates/{templateId}/create_section';
    return this.api.post<ReportSection>(path, { entity, templateId }, body);
  }
}

export class ReportWidgetApiService extends AbstractModelApiService {
  getWidgets(sectionId: string) {
    return this.api
      .get<Data<ReportWidget[]>>('/v1/sections/{sectionId}/widgets', { sectionId })
      .pipe(toItems());
  }

  createWidget(sectionId: string, widget: object) {
    return this.api.post<ReportWidget>('/v1/sections/{sectionId}/widgets', { sectionId }, widget);
  }

  getWidget(widgetId: string) {
    return this.api.get<ReportWidget>('/v1/report_widgets/{widgetId}', { widgetId });
  }

  patchWidget(widgetId: string, changes: object) {
    return this.api.patch<ReportWidget>('/v1/report_widgets/{widgetId}', { widgetId }, changes);
  }

  updateNoteWidget(widgetId: string, note: unknown) {
    return this.patchWidget(widgetId, { note });
  }

  deleteWidget(widgetId: string) {
    return this.api.delete<unknown>('/v1/report_widgets/{widgetId}', { widgetId });
  }

  /** Without a section the copy goes beside the widget. */
  duplicateWidget(widgetId: string, sectionId?: string) {
    const path = '/v1/report_widgets/{widgetId}/clone';
    return this.api.post<ReportWidget>(path, { widgetId }, sectionId ? { sectionId } : {});
  }

  addNoteWidget(sectionId: string) {
    return this.api.post<ReportWidget>('/v1/sections/{sectionId}/widget_note_add', { sectionId });
  }

  addWidgetConditionalFormattings(widgetId: string, rule: object) {
    const path = '/v1/report_widgets/{widgetId}/conditional_formattings';
    return this.api.post<unknown>(path, { widgetId }, rule);
  }

  getWidgetConditionalFormatting(widgetId: string, id: string) {
    const path = '/v1/report_widgets/{widgetId}/conditional_formattings/{id}';
    return this.api.get<unknown>(path, { widgetId, id });
  }

  updateWidgetConditionalFormatting(widgetId: string, id: string, rule: object) {
    const path = '/v1/report_widgets/{widgetId}/conditional_formattings/{id}';
    return this.api.put<unknown>(path, { widgetId, id }, rule);
  }

  deleteWidgetConditionalFormattings(widgetId: string, id: string) {
    const path = '/v1/report_widgets/{widgetId}/conditional_formattings/{id}';
    return this.api.delete<unknown>(path, { widgetId, id });
  }

  /** Takes the member's wish in words. */
  proposeWidget(spaceId: string, query: string, currentWidget?: unknown) {
    const path = '/v1/spaces/{spaceId}/ai/widgets/propose';
    return this.api.post<unknown>(path, { spaceId }, { query, currentWidget });
  }
}

/** Reports that go out by e-mail at set times. */
export class ReportDeliveryTaskApiService extends AbstractModelApiService {
  getReportDeliveryTasks(spaceId: string, report: string) {
    return this.api
      .get<Data<ReportSchedule[]>>('/v1/spaces/{spaceId}/report_delivery_tasks', { spaceId }, { report })
      .pipe(toItems());
  }

  fetchAllForSpace(spaceId: string) {
    return this.api
      .get<Data<ReportSchedule[]>>('/v1/spaces/{spaceId}/report_delivery_tasks', { spaceId })
      .pipe(toItems());
  }

  getReportDeliveryTask(scheduleId: string) {
    return this.api.get<ReportSchedule>('/v1/report_delivery_tasks/{scheduleId}', { scheduleId });
  }

  createReportDeliveryTask(spaceId: string, schedule: object) {
    const path = '/v1/spaces/{spaceId}/report_delivery_tasks';
    return this.api.post<ReportSchedule>(path, { spaceId }, schedule);
  }

  updateReportDeliveryTask(scheduleId: string, schedule: object) {
    return this.api.put<ReportSchedule>('/v1/report_delivery_tasks/{scheduleId}', { scheduleId }, schedule);
  }

  deleteReportDeliveryTask(scheduleId: string) {
    return this.api.delete<unknown>('/v1/report_delivery_tasks/{scheduleId}', { scheduleId });
  }
}

export class TabularReportsApiService extends AbstractModelApiService {
  getInboundMessageList(spaceId: string, query: object) {
    return this.api
      .post<Data<unknown[]>>('/v1/spaces/{spaceId}/inbound_message_list', { spaceId }, query)
      .pipe(toItems());
  }

  getInboundMessageListCSV(spaceId: string, query: object) {
    const path = '/v1/spaces/{spaceId}/inbound_message_list';
    return this.api.post<Blob>(path, { spaceId }, withCsvExport(query), AS_FILE);
  }
}

export const REPORTS_SERVICES = [
  ReportApiService,
  ReportInsightsApiService,
  ReportMetricApiService,
  ReportTemplateApiService,
  ReportWidgetApiService,
  ReportDeliveryTaskApiService,
  TabularReportsApiService,
];
