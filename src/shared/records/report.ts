import type { CreatedBy } from './createdBy';
import type { FieldFilterGroup } from './fieldFilter';

/** A part of a report: a dashboard of widgets, or a feed of updates. Further fields are kept as the server sends them. */
export type ReportSection = {
  id: string;
  type: 'reportDashboard' | 'updates';
  /** The lowest comes first. */
  weight?: number;
  /** The section that contains it; empty at the top level. */
  parent?: unknown;
  /** Of a dashboard only. */
  filters?: unknown;
};

/** Further fields are kept as the server sends them. */
export type Report = {
  id: string;
  spaceId?: string;
  sections?: ReportSection[];
  createdBy?: CreatedBy | null;
};

/** A report template of an organization. Further fields are kept as the server sends them. */
export type ReportTemplate = { id: string };

/** A widget of a report or of a project's dashboard. Further fields are kept as the server sends them. */
export type ReportWidget = { id: string; report?: string; sectionId: string };

/** A post in the "updates" section of a report or a project. Further fields are kept as they come. */
export type StatusUpdate = { id: string; isPinned?: boolean; createdAt?: string; reactions?: unknown[] };

export type ReportMetric = {
  /** Its key. */
  metricName: string;
  /** Ids of the categories that list it. */
  categories?: string[];
};

export type ReportMetricCategory = { id: string };

/** How a metric can be split and filtered. */
export type ReportMetricConfig = {
  metric: ReportMetric;
  dimensions?: { fieldName: string }[];
  filters?: FieldFilterGroup[];
};

/** A report that goes out by e-mail at set times. Further fields are kept as the server sends them. */
export type ReportSchedule = {
  id: string;
  report: { id: string };
  createdBy?: CreatedBy | null;
};
