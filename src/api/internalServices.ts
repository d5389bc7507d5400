import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { Project } from '@/shared/records/project';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Report, ReportWidget } from '@/shared/records/report';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiRequestOptions } from './http/MobileApiService';
import { type Data, toItems } from './http/toData';
import type { WidgetInsightsQuery } from './reportServices';

// The service's own views of boards and reports. Their paths carry no version, and `internalId` is an id that
// only these views know.

export class InternalProjectsApiService extends AbstractModelApiService {
  getBoard(internalId: string) {
    return this.api.get<Project>('/internal/projects/{internalId}', { internalId });
  }

  getSectionPosts(internalId: string, sectionId: string, request: object) {
    const path = '/internal/projects/{internalId}/sections/{sectionId}/posts';
    return this.api.post<Data<PublishPost[]>>(path, { internalId, sectionId }, request).pipe(toItems());
  }

  getSectionEvents(internalId: string, sectionId: string, query: object) {
    const path = '/internal/projects/{internalId}/sections/{sectionId}/calendar_events_query';
    return this.api.get<Data<CalendarEvent[]>>(path, { internalId, sectionId }, query).pipe(toItems());
  }
}

export class InternalProjectWidgetApiService extends AbstractModelApiService {
  getWidgets(internalId: string, sectionId: string) {
    const path = '/internal/projects/{internalId}/sections/{sectionId}/widgets';
    return this.api.get<Data<ReportWidget[]>>(path, { internalId, sectionId }).pipe(toItems());
  }
}

export class InternalProjectWidgetInsightsApiService extends AbstractModelApiService {
  widgetInsights(
    internalId: string,
    widgetId: string,
    query: WidgetInsightsQuery,
    options?: ApiRequestOptions,
  ) {
    const path = '/internal/projects/{internalId}/widgets/{widgetId}/insights';
    return this.api.post<unknown>(path, { internalId, widgetId }, query, options);
  }
}

export class InternalReportInsightsApiService extends AbstractModelApiService {
  widgetInsights(
    internalId: string,
    widgetId: string,
    query: WidgetInsightsQuery,
    options?: ApiRequestOptions,
  ) {
    const path = '/internal/reports/{internalId}/widgets/{widgetId}/insights';
    return this.api.post<unknown>(path, { internalId, widgetId }, query, options);
  }
}

export class InternalReportWidgetApiService extends AbstractModelApiService {
  getWidgets(internalId: string) {
    return this.api
      .get<Data<ReportWidget[]>>('/internal/reports/{internalId}/widgets', { internalId })
      .pipe(toItems());
  }
}

export class InternalReportApiService extends AbstractModelApiService {
  getReport(internalId: string) {
    return this.api.get<Report & { widgets?: ReportWidget[] }>('/internal/reports/{internalId}', {
      internalId,
    });
  }
}

export const INTERNAL_SERVICES = [
  InternalProjectsApiService,
  InternalProjectWidgetApiService,
  InternalProjectWidgetInsightsApiService,
  InternalReportInsightsApiService,
  InternalReportWidgetApiService,
  InternalReportApiService,
];
