interface Options<Value> {
  /** A single choice has neither of the two buttons. */
  multiple?: boolean;
  /** The values of everything that can be chosen, in their order. */
  getValues: () => Value[];
  onChange?: (values: Value[]) => void;
  onSelectAll?: () => void;
  onClearAll?: () => void;
}

/** What "select all" and "clear all" of a picker do. */
export const selectAllHandlers = <Value>({
  multiple,
  getValues,
  onChange,
  onSelectAll,
  onClearAll,
}: Options<Value>) =>
  multiple
    ? {
        onSelectAll: () => {
          onChange?.(getValues());
          onSelectAll?.();
        },
        onClearAll: () => {
          onChange?.([]);
          onClearAll?.();
        },
      }
    : { onSelectAll: undefined, onClearAll: undefined };
