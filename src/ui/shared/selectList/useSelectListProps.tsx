import {
  type ComponentType,
  isValidElement,
  type ReactElement,
  type ReactNode,
  useCallback,
  useMemo,
  useRef,
} from 'react';
import { ListItemSeparatorComponent } from '../list/ListItemSeparatorComponent';
import { SelectListItem, type SelectListItemProps } from './SelectListItem';
import { canPress, isSelected, pressItem } from './selection';
import { useTicks } from './Ticks';

/** What the toolkit's list tells about a row, and what the select list adds. */
export interface SelectRowInfo<Item> {
  item: Item;
  index: number;
  isChecked: boolean;
  disabled?: boolean;
  onPress?: () => void;
  section?: unknown;
}

export interface SelectListProps<Item> {
  value?: unknown;
  // biome-ignore lint/suspicious/noExplicitAny: one value, a list of values or nothing, as the list is used
  onChange?: (value: any) => void;
  disabled?: boolean;
  multiple?: boolean;
  nullable?: boolean;
  /** An element, the props of a `SelectListItem`, or nothing for no row. */
  renderItem: (row: SelectRowInfo<Item>) => ReactNode | SelectListItemProps;
  itemGap?: number;
  itemValueExtractor?: (item: Item) => unknown;
  itemChecked?: (item: Item) => boolean;
  // biome-ignore lint/suspicious/noExplicitAny: lists hand their separators whatever they know
  ItemSeparatorComponent?: ComponentType<any> | null;
}

const toValue = <Item,>({ itemValueExtractor }: SelectListProps<Item>, item: Item) =>
  itemValueExtractor ? itemValueExtractor(item) : item;

const drawRow = (row: ReactNode | SelectListItemProps, index: number): ReactElement | null => {
  if (!row) return null;
  if (isValidElement(row)) return row;
  return <SelectListItem key={index} {...(row as SelectListItemProps)} />;
};

/** Turns the props of a select list into those of the toolkit's list: rows that know their selection. */
export const useSelectListProps = <Item, Props extends SelectListProps<Item>>(props: Props) => {
  const { value, disabled, multiple, renderItem, itemChecked, itemGap = 4, ItemSeparatorComponent } = props;
  const latest = useRef(props);
  latest.current = props;
  const ticks = useTicks(value);
  // A row keeps its handler while other rows change, so that only changed rows are drawn again.
  const presses = useRef(new Map<unknown, () => void>()).current;
  const getPress = useCallback(
    (itemValue: unknown) => {
      const known = presses.get(itemValue);
      if (known) return known;
      const press = () => {
        const { multiple, onChange } = latest.current;
        const next = pressItem(itemValue, multiple ? { multiple, value: ticks.newest } : latest.current);
        ticks.tick(next);
        onChange?.(next);
      };
      presses.set(itemValue, press);
      return press;
    },
    [presses, ticks],
  );

  const renderRow = useCallback(
    (info: { item: Item; index: number }) => {
      const itemValue = toValue(latest.current, info.item);
      const rules = { value, multiple, nullable: latest.current.nullable };
      const row = renderItem({
        ...info,
        isChecked: itemChecked ? itemChecked(info.item) : isSelected(itemValue, rules),
        disabled,
        onPress: canPress(itemValue, rules) ? getPress(itemValue) : undefined,
      });
      return drawRow(row, info.index);
    },
    [renderItem, itemChecked, value, multiple, disabled, getPress],
  );

  const Gap = useMemo(
    () => (itemGap === 0 ? undefined : () => <ListItemSeparatorComponent gap={itemGap} />),
    [itemGap],
  );
  return { ...props, renderItem: renderRow, ItemSeparatorComponent: ItemSeparatorComponent ?? Gap };
};
