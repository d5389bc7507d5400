/**
 * Defines the planner's views, the sort orders that each one offers and starts with, and the
 * layouts it can be displayed in. The view names are kept in two lists, joined into one, and that
 * list gives the type `PlannerMyView`. Both lookup tables are records over this type, so a new
 * view name compiles only once it has a filter entry and a default sort.
 */
const PLANNER_MY_VIEWS_ALWAYS_SHOWN = ['all'] as const;
const PLANNER_MY_VIEWS_CUSTOMIZABLE = [
  'shared_with_me',
  'draft',
  'approval',
  'rejected',
  'failed',
  'recall',
  'past_reminder',
] as const;
/**
 * The spread order counts: `all` comes first, then the customizable views as they stand above.
 */
const PLANNER_MY_VIEWS = [...PLANNER_MY_VIEWS_ALWAYS_SHOWN, ...PLANNER_MY_VIEWS_CUSTOMIZABLE] as const;
const VIEW_FILTERS = ['includeAllDrafts', 'includeAllApprovals'] as const;
/**
 * Project sections spread this list too, so a layout added here also becomes a section type.
 */
const CALENDAR_DISPLAY_VIEWS = ['week', 'month'] as const;

export type PlannerMyView = (typeof PLANNER_MY_VIEWS)[number];
export type PlannerSortOption = { orderBy: 'scheduledAt' | 'updatedAt'; orderDir: 'ASC' | 'DESC' };
export type PlannerViewFilterName = (typeof VIEW_FILTERS)[number];

/**
 * One object shared by the option lists and the defaults, so a default can be found among the
 * options by identity as well as by its fields. Changing it in place would change all of them.
 */
const EARLIEST_FIRST: PlannerSortOption = { orderBy: 'scheduledAt', orderDir: 'ASC' };
const LAST_CHANGED_FIRST: PlannerSortOption = { orderBy: 'updatedAt', orderDir: 'DESC' };

const SCHEDULED_AT_OPTIONS: readonly PlannerSortOption[] = [
  EARLIEST_FIRST,
  { orderBy: 'scheduledAt', orderDir: 'DESC' },
];
const UPDATED_AT_OPTIONS: readonly PlannerSortOption[] = [
  { orderBy: 'updatedAt', orderDir: 'ASC' },
  LAST_CHANGED_FIRST,
];
/**
 * Four orders: by scheduled time ascending and descending, then by last update ascending and
 * descending.
 */
const SORT_OPTIONS = [...SCHEDULED_AT_OPTIONS, ...UPDATED_AT_OPTIONS];

/**
 * An empty `sortOptions` means that the view offers no choice of order, and a null `filter` that
 * it has no switch.
 */
const PLANNER_VIEW_FILTERS: Readonly<
  Record<PlannerMyView, { sortOptions: readonly PlannerSortOption[]; filter: PlannerViewFilterName | null }>
> = {
  all: { sortOptions: [], filter: null },
  shared_with_me: { sortOptions: SORT_OPTIONS, filter: null },
  draft: { sortOptions: SORT_OPTIONS, filter: 'includeAllDrafts' },
  approval: { sortOptions: SORT_OPTIONS, filter: 'includeAllApprovals' },
  rejected: { sortOptions: SORT_OPTIONS, filter: null },
  failed: { sortOptions: SORT_OPTIONS, filter: null },
  past_reminder: { sortOptions: SORT_OPTIONS, filter: null },
  recall: { sortOptions: SORT_OPTIONS, filter: null },
};

/**
 * `all` needs an entry although it offers no sort options, since its posts still have to come in
 * some order.
 */
const PLANNER_VIEWS_DEFAULT_SORT: Readonly<Record<PlannerMyView, PlannerSortOption>> = {
  draft: LAST_CHANGED_FIRST,
  all: EARLIEST_FIRST,
  shared_with_me: EARLIEST_FIRST,
  approval: EARLIEST_FIRST,
  rejected: EARLIEST_FIRST,
  failed: EARLIEST_FIRST,
  past_reminder: EARLIEST_FIRST,
  recall: EARLIEST_FIRST,
};

/** The views, sort orders and layouts of the planner. */
export const PlannerConstants = {
  PLANNER_COLLABORATE_PERMISSIONS: ['CAN_VIEW'],
  PLANNER_VIEW_TYPES: ['planner_my_views'],
  PLANNER_MY_VIEWS_ALWAYS_SHOWN,
  PLANNER_MY_VIEWS_CUSTOMIZABLE,
  /** In the order in which they are listed. */
  PLANNER_MY_VIEWS,
  PLANNER_GRID_NETWORKS: ['instagram'],
  SCHEDULED_AT_OPTIONS,
  UPDATED_AT_OPTIONS,
  SORT_OPTIONS,
  VIEW_FILTERS,
  /** What each view offers for sorting, and the switch that widens it to other members' posts. */
  PLANNER_VIEW_FILTERS,
  ORDER_BY_FIELDS: ['updatedAt', 'scheduledAt'],
  PLANNER_VIEWS_ORDER_BY_DEFAULT: 'scheduledAt',
  PLANNER_VIEWS_ORDER_DIR_DEFAULT: 'ASC',
  PLANNER_VIEWS_SORT_OPTION_DEFAULT: EARLIEST_FIRST,
  DRAFT_VIEW_SORT_OPTION_DEFAULT: LAST_CHANGED_FIRST,
  PLANNER_VIEWS_DEFAULT_SORT,
  PLANNER_ALL_POSTS_PAGING_DEFAULT: { request: null, nextCursor: null, loadingMore: false },
  CALENDAR_DISPLAY_VIEWS,
  PLANNER_DISPLAY_VIEWS: ['day', ...CALENDAR_DISPLAY_VIEWS],
  PROJECT_DISPLAY_VIEWS: ['list', 'week', 'month', 'preview', 'instagramGrid', 'approval'],
  CAL_EVENT_TITLE_MAXLENGTH: 126,
  CAL_EVENT_DESCRIPTION_MAXLENGTH: 10000,
} as const;
