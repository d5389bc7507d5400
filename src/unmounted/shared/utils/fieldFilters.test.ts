import type { FieldFilter, FilterCondition, FilterItem } from '@/shared/records/fieldFilter';
import {
  barToFilters,
  fieldFilterGroupsToPickerGroups,
  filtersToBar,
  sanitizeDateFilterValue,
  setDateFilterValue,
  windowNameBySeconds,
} from './fieldFilters';

const condition = (fieldName: string): FilterCondition => ({
  fieldName,
  comparisonOperator: 'in',
  value: [],
});
const c1 = condition('channels');
const c2 = condition('tag');
const and = (...filters: FilterItem[]) => ({ logicalOperator: 'and' as const, filters });
const or = (...filters: FilterItem[]) => ({ logicalOperator: 'or' as const, filters });

it.each([
  ['conditions', [c1, c2], and(and(c1), and(c2))],
  ['a single "or" group', [or(c1, c2)], or(and(c1), and(c2))],
  ['a single "and" group', [and(c1, c2)], and(and(c1, c2))],
  ['an "or" group among others', [c1, or(c1, c2)], and(and(c1), or(c1, c2))],
  ['nothing', [], and()],
])('edits %s in a bar and stores them again as they were', (_what, filters, bar) => {
  expect(filtersToBar(filters)).toEqual(bar);
  expect(barToFilters(filtersToBar(filters))).toEqual(filters);
});

it('offers visible fields, those without a group apart', () => {
  const shown: FieldFilter = { fieldType: 'select' };
  const hidden: FieldFilter = { fieldType: 'select', isHidden: true };
  expect(
    fieldFilterGroupsToPickerGroups([
      { group: 'post', filters: [hidden] },
      { group: 'contact', filters: [hidden, shown] },
      { group: null, filters: [shown] },
    ]),
  ).toEqual({ groups: [{ group: 'contact', filters: [shown] }], ungroupedFilters: [shown] });
});

it('names a window only where windows are offered', () => {
  const options = { value: [{ id: 3600, name: '1 hour' }] };
  expect(windowNameBySeconds({ fieldType: 'numberOverInterval', options }, 3600)).toBe('1 hour');
  expect(windowNameBySeconds({ fieldType: 'numberOverInterval', options }, 60)).toBe('');
  expect(windowNameBySeconds({ fieldType: 'number', options }, 3600)).toBe('');
});

describe('date conditions', () => {
  afterEach(() => {
    jest.useRealTimers();
  });

  const date = (comparisonOperator: FilterCondition['comparisonOperator'], value: unknown) => ({
    fieldName: 'date',
    comparisonOperator,
    value,
  });

  it('mark a number by their operator, but not the number 0', () => {
    expect(sanitizeDateFilterValue(date('abs-gt', 7))).toEqual(date('gt', 7));
    expect(setDateFilterValue(date('gt', 7))).toEqual(date('abs-gt', 7));
    expect(setDateFilterValue(date('gt', 0))).toEqual(date('gt', 0));
  });

  it.each([
    ['in a shorter month', '2025-02-10T12:00:00', { day: 31, month: 1, year: 2025 }],
    ['in a year without that day', '2025-03-31T12:00:00', { day: 29, month: 2, year: 2024 }],
  ])('keep the chosen day %s', (_when, now, day) => {
    jest.useFakeTimers({ now: new Date(now) });
    const stored = setDateFilterValue(date('gt', day));
    expect(stored.value).toMatch(/^\d{4}-\d\d-\d\dT[\d:]{8}\.\d{3}Z$/);
    expect(sanitizeDateFilterValue(stored)).toEqual(date('gt', day));
  });
});
