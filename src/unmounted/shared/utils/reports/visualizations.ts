import { ReportConstants } from '../../constants/ReportConstants';
import { VisualizationConstants } from '../../constants/VisualizationConstants';

const { SIMILAR_VISUALIZATIONS } = VisualizationConstants;

export type VisualizationLike = keyof typeof SIMILAR_VISUALIZATIONS;
type Visualization = (typeof SIMILAR_VISUALIZATIONS)[VisualizationLike][number];

/** Families of visualizations that draw alike. */
export const VISUALIZATION_LIKES = Object.keys(SIMILAR_VISUALIZATIONS) as readonly VisualizationLike[];

/** What a widget can be drawn as. */
export const WIDGET_VISUALIZATIONS: readonly Visualization[] = VISUALIZATION_LIKES.filter(
  (like) => like !== 'unknownLike',
).flatMap((like) => [...SIMILAR_VISUALIZATIONS[like]]);

export const WIDGET_VISUALIZATION_DEFAULT = 'line' satisfies Visualization;

/** Whether a visualization can draw so many metrics over so many dimensions. */
type Rule = (dimensions: number, metrics: number) => boolean;

const alwaysTrue: Rule = () => true;
const alwaysFalse: Rule = () => false;
const zeroDimAnyMetric: Rule = (dimensions) => dimensions === 0;
const oneDimAnyMetric: Rule = (dimensions) => dimensions <= 1;
const oneDimOneMetric: Rule = (dimensions, metrics) => dimensions === 1 && metrics === 1;
const twoDimOneMetric: Rule = (dimensions, metrics) => dimensions === 2 && metrics === 1;
const anyDimensionOneMetric: Rule = (dimensions, metrics) => dimensions >= 1 && metrics === 1;

const anyOfRules =
  (...rules: Rule[]): Rule =>
  (dimensions, metrics) =>
    rules.some((rule) => rule(dimensions, metrics));

const RULES: Readonly<Record<VisualizationLike, Rule>> = {
  lineLike: anyOfRules(zeroDimAnyMetric, oneDimAnyMetric, twoDimOneMetric),
  pieLike: anyOfRules(zeroDimAnyMetric, anyDimensionOneMetric),
  treemapLike: anyOfRules(zeroDimAnyMetric, oneDimOneMetric),
  heatmapLike: twoDimOneMetric,
  tableLike: alwaysTrue,
  numberLike: zeroDimAnyMetric,
  mapLike: oneDimOneMetric,
  cardLike: oneDimAnyMetric,
  unknownLike: alwaysFalse,
};

/** The family of a visualization; none for a text note. */
export const getVisualizationLike = (visualization: string): VisualizationLike | undefined =>
  VISUALIZATION_LIKES.find((like) =>
    (SIMILAR_VISUALIZATIONS[like] as readonly string[]).includes(visualization),
  );

export const getSupportedVisualizations = (
  dimensionCount: number,
  metricCount: number,
  without?: string,
): Visualization[] =>
  WIDGET_VISUALIZATIONS.filter((visualization) => {
    const like = getVisualizationLike(visualization);
    return visualization !== without && like && RULES[like](dimensionCount, metricCount);
  });

const ICONS = new Map([
  ['line', 'line-chart'],
  ['topitems', 'top-item'],
  ['card', 'grid'],
]);

/** The glyph of a visualization; most have one of their own name. */
export const getVisualizationIcon = (visualization: string): string | undefined =>
  getVisualizationLike(visualization) && (ICONS.get(visualization) ?? visualization);

export const getVisualizationSelectItems = (visualizations: readonly string[]) =>
  visualizations.map((value) => ({ value, label: value, icon: getVisualizationIcon(value) }));

const SHOWS_NUMBERS: readonly string[] = ['number', 'summarytable', 'table', 'twodimensionaltable'];

export const visualizationShowPreviousData = (visualization: string) => SHOWS_NUMBERS.includes(visualization);
export const visualizationShowConditionalFormatting = visualizationShowPreviousData;

export const getMinMaxColors = (theme: string) =>
  theme === 'light' ? ReportConstants.MIN_MAX_COLORS_LIGHT_THEME : ReportConstants.MIN_MAX_COLORS_DARK_THEME;
