interface SelectionRules {
  value?: unknown;
  multiple?: boolean;
  nullable?: boolean;
}

const toList = (value: unknown): unknown[] => {
  if (Array.isArray(value)) return value;
  return value === undefined || value === null || value === '' ? [] : [value];
};

export const isSelected = (itemValue: unknown, { value, multiple }: SelectionRules) =>
  multiple ? toList(value).includes(itemValue) : value === itemValue;

/** Whether a press on the row changes anything: the choice of a plain single list cannot be taken back. */
export const canPress = (itemValue: unknown, rules: SelectionRules) =>
  !!rules.multiple || !!rules.nullable || !isSelected(itemValue, rules);

/** The selection after a press on a row. */
export const pressItem = (itemValue: unknown, rules: SelectionRules) => {
  const isOn = isSelected(itemValue, rules);
  if (!rules.multiple) return isOn ? undefined : itemValue;
  const list = toList(rules.value);
  return isOn ? list.filter((value) => value !== itemValue) : [...list, itemValue];
};

/** What somebody else has chosen meanwhile, with what the member has ticked and unticked since the start. */
export const mergeSelections = <Value>(theirs: Value, mine: Value, start: Value): Value => {
  if (!Array.isArray(theirs) || !Array.isArray(mine) || !Array.isArray(start)) return theirs;
  const isUnticked = (item: unknown) => start.includes(item) && !mine.includes(item);
  const ticked = mine.filter((item) => !start.includes(item) && !theirs.includes(item));
  return [...theirs.filter((item) => !isUnticked(item)), ...ticked] as Value;
};
