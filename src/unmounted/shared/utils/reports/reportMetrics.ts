import type {
  ReportMetric,
  ReportMetricCategory,
  ReportMetricConfig,
  ReportSection,
} from '@/shared/records/report';
import { fieldFilterGroupsToFieldFilters } from '../fieldFilters';

export const CREATE_REPORT_TYPES = ['template', 'blank'] as const;

/** The catalogue of metrics by category. A metric stands in each of its categories. */
export const toReportCategoryMetrics = <Category extends ReportMetricCategory, Metric extends ReportMetric>({
  categories,
  metrics,
}: {
  categories?: readonly Category[] | null;
  metrics?: readonly Metric[] | null;
}): { category: Category; metrics: Metric[] }[] =>
  (categories ?? []).map((category) => ({
    category,
    metrics: (metrics ?? []).filter((metric) => metric.categories?.includes(category.id)),
  }));

const configOf = (configs: readonly ReportMetricConfig[], metricName: string) =>
  configs.find(({ metric }) => metric.metricName === metricName);

/** By what a metric can be split. */
export const filterDimensionsByMetric = (
  configs: readonly ReportMetricConfig[],
  metricName: string,
  without: string | readonly string[] = [],
) =>
  (configOf(configs, metricName)?.dimensions ?? []).filter(
    ({ fieldName }) => !(typeof without === 'string' ? [without] : without).includes(fieldName),
  );

export const getAvailableFiltersForMetric = (configs: readonly ReportMetricConfig[], metricName: string) =>
  fieldFilterGroupsToFieldFilters(configOf(configs, metricName)?.filters ?? []);

export const getReportTopLevelSections = <Section extends Pick<ReportSection, 'parent'>>(
  sections: readonly Section[],
) => sections.filter(({ parent }) => !parent);

export const getReportSectionItems = <Section extends Pick<ReportSection, 'parent'>>(
  sections: readonly Section[],
  parent: unknown,
) => sections.filter((section) => section.parent === parent);
