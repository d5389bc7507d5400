import { ColorConstants, type ColorName } from '@/shared/constants/ColorConstants';
import { getFormattingStyleFromColor } from '@/shared/utils/appColors';
import { pageIconRandom } from '@/shared/utils/pageIcon';
import { DateOptionConstants } from '../../constants/DateOptionConstants';
import { ReportConstants } from '../../constants/ReportConstants';
import { type VisualizationLike, WIDGET_VISUALIZATION_DEFAULT } from './visualizations';

/** A report that is to go out by e-mail, as its form starts. */
export const MANAGE_SCHEDULE_INITIAL_VALUE = {
  dateOption: DateOptionConstants.PREVIOUS_DATE_OPTIONS[0],
  schedule: ReportConstants.SCHEDULES[1],
  recipients: [],
  externalRecipients: [],
  options: { view: ReportConstants.REPORT_PDF_LAYOUT_VIEWS[0] },
  comparePeriod: false,
  subject: null,
  inviteeMessage: null,
  timezone: null,
};

export type ReportWidgetAxisScale = { min: number | null; max: number | null; stepInterval: number | null };

export type ReportWidgetTargetLine = {
  value: number;
  /** A colour name of the app. */
  color: string;
  label: string;
  dashStyle: (typeof ReportConstants.REPORT_WIDGET_TARGET_LINE_STYLES)[number];
};

/** Colours values that compare so. */
export type ReportWidgetConditionalFormatting = {
  id?: string;
  value: unknown;
  /** A colour name of the app. */
  format?: { background?: string | null };
  fieldKey?: string | null;
  operator: string;
};

export type ReportWidgetConfig = {
  includeDataLabels: boolean;
  hideLegend: boolean;
  yAxisZeroStart: boolean;
  axisScale: ReportWidgetAxisScale | null;
  step: (typeof ReportConstants.REPORT_WIDGET_STEP_POSITIONS)[number] | null;
  targetLines: ReportWidgetTargetLine[];
  showFullNumber: boolean;
  hidePreviousPeriod: boolean;
  previousPeriodAsNumber: boolean;
  allowOverlappingDataLabels: boolean;
};

export const WIDGET_CONFIG_STEP_DEFAULT = 'center';
export const WIDGET_CONFIG_AXIS_SCALE_DEFAULT: ReportWidgetAxisScale = {
  min: null,
  max: null,
  stepInterval: null,
};
export const WIDGET_CONFIG_TARGET_LINE_DEFAULT: ReportWidgetTargetLine = {
  value: 0,
  color: 'gray',
  label: '',
  dashStyle: 'Solid',
};
export const WIDGET_CONFIG_CONDITIONAL_FORMATTING_DEFAULT: ReportWidgetConditionalFormatting = {
  value: 0,
  format: { background: 'gray' },
  fieldKey: null,
  operator: 'eq',
};

export const WIDGET_CONFIG_DEFAULT: ReportWidgetConfig = {
  includeDataLabels: true,
  hideLegend: false,
  yAxisZeroStart: false,
  axisScale: null,
  step: null,
  targetLines: [],
  showFullNumber: false,
  hidePreviousPeriod: false,
  previousPeriodAsNumber: false,
  allowOverlappingDataLabels: false,
};

export const WIDGET_CONFIG_WITH_TARGET_LINE_DEFAULT: Partial<ReportWidgetConfig> = {
  includeDataLabels: true,
  hideLegend: false,
  yAxisZeroStart: false,
  axisScale: null,
  targetLines: [WIDGET_CONFIG_TARGET_LINE_DEFAULT],
};

/** What a new widget starts with. */
export const REPORT_WIDGET_DEFAULT = {
  name: '',
  description: null,
  visualization: WIDGET_VISUALIZATION_DEFAULT,
  metrics: [],
  dimensions: [],
  filters: [],
  sorts: [],
  config: WIDGET_CONFIG_DEFAULT,
  ignoreReportFilters: false,
  icon: pageIconRandom(),
  limit: ReportConstants.DEFAULT_TABLE_ROWS_LIMIT,
};

/** The settings that each family of visualizations heeds. */
export const VISUALIZATION_CONFIGS: Readonly<
  Record<VisualizationLike, readonly (keyof ReportWidgetConfig)[]>
> = {
  lineLike: [
    'includeDataLabels',
    'hideLegend',
    'yAxisZeroStart',
    'axisScale',
    'step',
    'targetLines',
    'allowOverlappingDataLabels',
  ],
  pieLike: ['includeDataLabels', 'hideLegend', 'allowOverlappingDataLabels'],
  treemapLike: ['includeDataLabels', 'allowOverlappingDataLabels'],
  heatmapLike: [
    'includeDataLabels',
    'hidePreviousPeriod',
    'showFullNumber',
    'previousPeriodAsNumber',
    'allowOverlappingDataLabels',
  ],
  numberLike: ['hidePreviousPeriod', 'showFullNumber', 'previousPeriodAsNumber'],
  mapLike: ['includeDataLabels', 'hideLegend', 'allowOverlappingDataLabels'],
  tableLike: ['hidePreviousPeriod', 'showFullNumber', 'previousPeriodAsNumber'],
  cardLike: [],
  unknownLike: [],
};

export const visualizationConfigExist = (setting: keyof ReportWidgetConfig, like: string): boolean =>
  (VISUALIZATION_CONFIGS as Record<string, readonly string[] | undefined>)[like]?.includes(setting) ?? false;

export enum ReportWidgetDataItemCount {
  Many = -1,
  Zero = 0,
  One = 1,
  Two = 2,
}

const { Many, Zero, One, Two } = ReportWidgetDataItemCount;

type DataShape = {
  dimensions: ReportWidgetDataItemCount;
  metrics?: ReportWidgetDataItemCount;
  allowedDimensions?: string;
};

/** The shapes of data that each family can draw. */
export const REPORT_WIDGET_VISUALIZATION_VALIDATIONS: Readonly<
  Record<VisualizationLike, readonly DataShape[]>
> = {
  lineLike: [{ dimensions: Zero }, { dimensions: One }, { dimensions: Two, metrics: One }],
  pieLike: [{ dimensions: Zero }, { dimensions: Many, metrics: One }],
  treemapLike: [{ dimensions: Zero }, { dimensions: One, metrics: One }],
  heatmapLike: [{ dimensions: Two, metrics: One }],
  tableLike: [{ dimensions: Many }],
  numberLike: [{ dimensions: Zero }],
  cardLike: [{ dimensions: One }],
  mapLike: [{ dimensions: One, metrics: One, allowedDimensions: 'country' }],
  unknownLike: [],
};

export const REPORT_GRID_ROW_HEIGHT = 270;

export const WIDGET_OVERFLOW_OPTIONS = [
  'edit',
  'delete',
  'duplicate',
  'pushToTop',
  'pushToBottom',
  'export',
  'addConditionalFormatting',
  'downloadChartImg',
] as const;

type DrawnWidget = { visualization?: string };

/** A text between the charts. */
export const isReportNoteWidget = ({ visualization }: DrawnWidget) => visualization === 'note';
export const isReportDataWidget = (widget: DrawnWidget) => !isReportNoteWidget(widget);

const matches = ({ operator, value }: ReportWidgetConditionalFormatting, data: number) => {
  if (typeof value !== 'number') return false;
  if (operator === 'eq') return data === value;
  if (operator === 'gt') return data > value;
  return operator === 'lt' && data < value;
};

/** The colours of a value. The last rule that fits it counts, even if that one has no colour. */
export const reportWidgetDataItemConditionalFormatStyle = (
  rules: readonly ReportWidgetConditionalFormatting[] | null = [],
  value?: unknown,
): Partial<ReturnType<typeof getFormattingStyleFromColor>> => {
  if (typeof value !== 'number') return {};
  const background = rules?.filter((rule) => matches(rule, value)).at(-1)?.format?.background;
  return background ? getFormattingStyleFromColor(background) : {};
};

export const reportWidgetDataItemConditionalFormatString = (
  ...args: Parameters<typeof reportWidgetDataItemConditionalFormatStyle>
): string =>
  Object.entries(reportWidgetDataItemConditionalFormatStyle(...args))
    .map(([property, value]) => `${property}: ${value};`)
    .join('\n');

type FormattedMetric = { conditionalFormattings?: ReportWidgetConditionalFormatting[] | null };

export const getReportWidgetConditionalFormattingAndMetric = <Metric extends FormattedMetric>(
  { metrics }: { metrics?: readonly Metric[] },
  ruleId: string | null | undefined,
) => {
  if (!ruleId) return undefined;
  for (const metric of metrics ?? []) {
    const formatting = metric.conditionalFormattings?.find(({ id }) => id === ruleId);
    if (formatting) return { metric, formatting };
  }
  return undefined;
};

const indexOfColor = (color: string) => ColorConstants.COLOR_NAMES.indexOf(color as ColorName);

/** Class names under which the chart's styles know the colours and dashes of its lines. */
export const chartPlotLineColor = (color: string): string => {
  const index = indexOfColor(color);
  return `highcharts-color-${index < 0 ? indexOfColor('gray') : index}`;
};

export const chartPlotLineDashStyle = (dashStyle: string): string =>
  `highcharts-plot-line-stroke-dasharray-${dashStyle.toLowerCase()}`;

export const generateWidgetFieldKey = (prefix: string): string =>
  `${prefix}_${Math.random().toString(16).slice(2)}`;
