import { useCallback, useLayoutEffect, useRef } from 'react';

/** Changes that begin with what the last one left, also when two of them come before the next drawing. */
export const useNewestValue = <Value>(value: Value, onChange: (value: Value) => void) => {
  const newest = useRef(value);
  useLayoutEffect(() => {
    newest.current = value;
  }, [value]);
  return useCallback(
    (change: (value: Value) => Value) => {
      newest.current = change(newest.current);
      onChange(newest.current);
    },
    [onChange],
  );
};
