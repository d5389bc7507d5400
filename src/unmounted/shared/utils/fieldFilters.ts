import type { FilterFieldType, FilterOperator } from '@/shared/constants/FilterConstants';
import type {
  FieldFilter,
  FieldFilterGroup,
  FilterBar,
  FilterCondition,
  FilterGroup,
  FilterItem,
} from '@/shared/records/fieldFilter';
import { type ConfigType, dayjs } from '@/shared/utils/dayjs';

export const ABS_DATE_FILTER_PREFIX = 'abs-';

const isGroup = (item: FilterItem): item is FilterGroup => 'filters' in item;

export const filterItemToGroup = (item: FilterItem): FilterGroup =>
  isGroup(item)
    ? { logicalOperator: item.logicalOperator, filters: item.filters }
    : { logicalOperator: 'and', filters: [item] };

export const groupToFilterItem = (group: FilterGroup): FilterItem =>
  group.filters.length === 1 ? group.filters[0]! : group;

export const filtersToGroups = (filters: FilterItem[]): FilterGroup[] => filters.map(filterItemToGroup);

/** All items of a stored list must hold, unless it is a single "or" group. */
export const filtersToBar = (filters: FilterItem[]): FilterBar => {
  const [first] = filters;
  return filters.length === 1 && first && isGroup(first) && first.logicalOperator === 'or'
    ? { logicalOperator: 'or', filters: filtersToGroups(first.filters) }
    : { logicalOperator: 'and', filters: filtersToGroups(filters) };
};

export const barToFilters = ({ logicalOperator, filters }: FilterBar): FilterItem[] => {
  const items = filters.map(groupToFilterItem);
  return logicalOperator === 'or' ? [{ logicalOperator, filters: items }] : items;
};

export const valueRequiredForOperator = (operator: FilterOperator) =>
  operator !== 'null' && operator !== 'notNull';

/** What a new condition on a field of this type starts with. */
export const defaultValueByFieldType = (fieldType: FilterFieldType | undefined) => {
  switch (fieldType) {
    case 'checkbox':
      return true;
    case 'dateIntervalSecond':
    case 'number':
    case 'numberOverInterval':
      return 0;
    case 'select':
    case 'multiSelect':
    case 'multiTextfield':
      return [];
    case 'date':
      return new Date().toISOString();
    case 'textfield':
      return '';
    default:
      return undefined;
  }
};

export const defaultConfigByFieldFilter = ({ fieldType, options }: FieldFilter) =>
  fieldType === 'numberOverInterval' ? { windowSeconds: options?.value?.[0]?.id ?? options?.min } : undefined;

export const windowNameBySeconds = (field: FieldFilter | undefined, seconds: number): string =>
  (field?.fieldType === 'numberOverInterval' &&
    field.options?.value?.find((window) => window.id === seconds)?.name) ||
  '';

/** The fields that pickers offer, those outside any group apart. */
export const fieldFilterGroupsToPickerGroups = (groups: FieldFilterGroup[]) => {
  const visible = groups.map((group) => ({
    ...group,
    filters: group.filters.filter((field) => field.isHidden !== true),
  }));
  return {
    groups: visible.filter(({ group, filters }) => group !== null && filters.length > 0),
    ungroupedFilters: visible.filter(({ group }) => group === null).flatMap(({ filters }) => filters),
  };
};

export const watchableFieldGroupsToFields = <Field>(groups: { filters: Field[] }[]): Field[] =>
  groups.flatMap(({ filters }) => filters);

export const fieldFilterGroupsToFieldFilters = (groups: FieldFilterGroup[]): FieldFilter[] =>
  watchableFieldGroupsToFields(groups);

export const hasFieldFilters = (groups: FieldFilterGroup[]) =>
  groups.some(({ filters }) => filters.length > 0);

type CalendarDay = { day: number; month: number; year: number };

const isCalendarDay = (value: unknown): value is CalendarDay => typeof value === 'object' && value !== null;

/** A stored date condition in the form that its editor shows: a day of the calendar, or a number. */
export const sanitizeDateFilterValue = (condition: FilterCondition): FilterCondition => {
  if (typeof condition.value === 'number') {
    const operator = condition.comparisonOperator.replace(ABS_DATE_FILTER_PREFIX, '') as FilterOperator;
    return { ...condition, comparisonOperator: operator };
  }
  const date = dayjs(condition.value as ConfigType);
  return { ...condition, value: { day: date.date(), month: date.month() + 1, year: date.year() } };
};

/** The way back: what the editor of a date condition holds, in its stored form. */
export const setDateFilterValue = (condition: FilterCondition): FilterCondition => {
  const { comparisonOperator, value } = condition;
  if (typeof value === 'number' && value) {
    return {
      ...condition,
      comparisonOperator: `${ABS_DATE_FILTER_PREFIX}${comparisonOperator}` as FilterOperator,
    };
  }
  if (!isCalendarDay(value)) return condition;
  const date = new Date();
  // All three together: on the way from 31 January to February a single field would spill over.
  date.setFullYear(value.year, value.month - 1, value.day);
  return { ...condition, value: date.toISOString() };
};
