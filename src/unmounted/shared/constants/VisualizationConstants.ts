const LINE_LIKE_VISUALIZATIONS = [
  'area',
  'areastacked',
  'areaspline',
  'areasplinestacked',
  'bar',
  'barstacked',
  'column',
  'columnstacked',
  'line',
  'linestacked',
  'spline',
  'splinestacked',
] as const;
const PIE_LIKE_VISUALIZATIONS = ['pie'] as const;
const TREE_MAP_LIKE_VISUALIZATIONS = ['treemap', 'wordcloud'] as const;
const HEATMAP_LIKE_VISUALIZATIONS = ['heatmap', 'twodimensionaltable'] as const;
const TABLE_LIKE_VISUALIZATIONS = ['table'] as const;
const NUMBER_LIKE_VISUALIZATIONS = ['number', 'summarytable'] as const;
const MAP_LIKE_VISUALIZATIONS = ['map'] as const;
const CARD_LIKE_VISUALIZATIONS = ['card'] as const;
const UNKNOWN_LIKE_VISUALIZATIONS = ['gauge', 'topitems'] as const;

const SIMILAR_VISUALIZATIONS = {
  lineLike: LINE_LIKE_VISUALIZATIONS,
  pieLike: PIE_LIKE_VISUALIZATIONS,
  treemapLike: TREE_MAP_LIKE_VISUALIZATIONS,
  heatmapLike: HEATMAP_LIKE_VISUALIZATIONS,
  tableLike: TABLE_LIKE_VISUALIZATIONS,
  numberLike: NUMBER_LIKE_VISUALIZATIONS,
  mapLike: MAP_LIKE_VISUALIZATIONS,
  cardLike: CARD_LIKE_VISUALIZATIONS,
  unknownLike: UNKNOWN_LIKE_VISUALIZATIONS,
} as const;

/** The chart kinds of report widgets. The order of the families decides where a kind is looked for first. */
export const VisualizationConstants = {
  LINE_LIKE_VISUALIZATIONS,
  PIE_LIKE_VISUALIZATIONS,
  TREE_MAP_LIKE_VISUALIZATIONS,
  HEATMAP_LIKE_VISUALIZATIONS,
  TABLE_LIKE_VISUALIZATIONS,
  NUMBER_LIKE_VISUALIZATIONS,
  MAP_LIKE_VISUALIZATIONS,
  CARD_LIKE_VISUALIZATIONS,
  UNKNOWN_LIKE_VISUALIZATIONS,
  SIMILAR_VISUALIZATIONS,
} as const;
