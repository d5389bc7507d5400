const TABLE_PAGE_SIZE_OPTIONS = [5, 10, 15, 25, 50, 100] as const;

/** The vocabulary of reports and their widgets. */
export const ReportConstants = {
  REPORT_COLLABORATOR_PERMISSIONS: ['EDIT', 'VIEW'],
  REPORT_PDF_LAYOUT_VIEWS: ['stack', 'grid'],
  SCHEDULES: ['daily', 'weekly', 'biweekly', 'monthly'],
  REPORT_WIDGET_STEP_POSITIONS: ['left', 'center', 'right'],
  REPORT_WIDGET_TARGET_LINE_STYLES: ['Dot', 'LongDash', 'Solid'],
  WIDGET_CONDITIONAL_FORMATTING_OPERATORS: ['eq', 'gt', 'lt'],
  /** The colours of the lowest and the highest value. */
  MIN_MAX_COLORS_LIGHT_THEME: { minColor: '#cce6fa', maxColor: '#077ee7' },
  MIN_MAX_COLORS_DARK_THEME: { minColor: '#84c3f5', maxColor: '#0256db' },
  TABLE_PAGE_SIZE_OPTIONS,
  MIN_TABLE_PAGE_SIZE: Math.min(...TABLE_PAGE_SIZE_OPTIONS),
  DEFAULT_TABLE_PAGE_SIZE: 25,
  TABLE_ROWS_LIMIT_OPTIONS: [5, 10, 20, 50, 100, 250, 500, 1000],
  DEFAULT_TABLE_ROWS_LIMIT: 20,
} as const;
