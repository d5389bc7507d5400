export const DATE_RANGE_INTERVALS = [
  'all',
  '24h',
  '48h',
  'yesterday',
  '7d',
  '28d',
  '30d',
  '90d',
  'thisWeek',
  'lastWeek',
  'thisMonth',
  'lastMonth',
  'thisYear',
  'lastYear',
] as const;

export type DateRangeInterval = (typeof DATE_RANGE_INTERVALS)[number];
