const PREVIOUS_DATE_OPTIONS = ['lastWeek', 'lastMonth', 'last7days', 'last30days'] as const;
const NEXT_DATE_OPTIONS = ['nextWeek', 'nextMonth', 'next7days', 'next30days'] as const;

/** Periods that a saved date range holds instead of fixed dates. The service turns them into dates. */
export const DateOptionConstants = {
  PREVIOUS_DATE_OPTIONS,
  NEXT_DATE_OPTIONS,
  DATE_OPTIONS: [...NEXT_DATE_OPTIONS, ...PREVIOUS_DATE_OPTIONS],
  COMPARISON_DATE_OPTIONS: ['preceding', 'precedingMonthAgo', 'precedingYearAgo'],
} as const;
