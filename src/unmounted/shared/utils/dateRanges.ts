import type { DateRangeInterval } from '@/shared/utils/dateRanges';

export const ENGAGE_DATE_RANGE_INTERVALS = [
  '24h',
  '48h',
  '7d',
  '28d',
  '90d',
  'all',
] as const satisfies DateRangeInterval[];

export const REPORTS_DATE_RANGE_INTERVALS = [
  'yesterday',
  '7d',
  '30d',
  '90d',
  'thisWeek',
  'lastWeek',
  'thisMonth',
  'lastMonth',
  'thisYear',
  'lastYear',
] as const satisfies DateRangeInterval[];

/** The query keys that carry a date range in a page's address. */
export const DATE_RANGE_ROUTER_QUERY_PARAMS = [
  'interval',
  'comparePeriod',
  'startDate',
  'endDate',
  'previousStartDate',
  'previousEndDate',
  'timezone',
] as const;
