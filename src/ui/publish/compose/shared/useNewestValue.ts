import { useCallback, useState } from 'react';
import { Ticks } from '@/ui/shared/selectList/Ticks';

/** Changes that begin with what the last one left, also when two of them come before the next drawing. */
export const useNewestValue = <Value>(value: Value, onChange: (value: Value) => void) => {
  const [changes] = useState(() => new Ticks(value));
  changes.see(value);
  return useCallback(
    (change: (value: Value) => Value) => {
      const next = change(changes.newest as Value);
      changes.tick(next);
      onChange(next);
    },
    [changes, onChange],
  );
};
