import type { FieldFilterGroupId, FilterFieldType, FilterOperator } from '../constants/FilterConstants';

/** A field that the service offers for filtering. */
export type FieldFilter = {
  fieldType: FilterFieldType;
  options?: {
    /** For "numberOverInterval": the windows to choose from, each named by its length in seconds. */
    value?: { id: number; name: string }[];
    min?: number;
  };
  isHidden?: boolean;
};

export type FieldFilterGroup = {
  group: FieldFilterGroupId | null;
  filters: FieldFilter[];
};

/** One condition, as it is stored and sent. */
export type FilterCondition = {
  fieldName: string;
  comparisonOperator: FilterOperator;
  value?: unknown;
};

export type FilterGroup = {
  logicalOperator: 'and' | 'or';
  filters: FilterItem[];
};

export type FilterItem = FilterCondition | FilterGroup;

/** The form in which a filter bar edits a stored list: one group for each of its entries. */
export type FilterBar = {
  logicalOperator: 'and' | 'or';
  filters: FilterGroup[];
};
