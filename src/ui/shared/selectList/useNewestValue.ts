import { useCallback, useState } from 'react';
import { Ticks } from './Ticks';

/**
 * Changes that begin with what the last one left, also when two of them come before the next drawing. `patienceMs` says how
 * late that can be.
 */
export const useNewestValue = <Value>(
  value: Value,
  onChange: (value: Value) => void,
  patienceMs?: number,
) => {
  const [changes] = useState(() => new Ticks(value, patienceMs));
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
