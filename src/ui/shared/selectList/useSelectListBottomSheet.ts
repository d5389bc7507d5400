import { useCallback, useEffect, useRef, useState } from 'react';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useBottomSheet } from '../sheet/useBottomSheet';
import { mergeSelections } from './selection';

interface Options<Value> {
  /** The committed value. */
  value: Value;
  /** Holds changes back until the member confirms them. */
  delayedOnChange?: boolean;
  onChange?: (value: Value) => void;
}

/** A sheet's selection: what the list shows may differ from what is committed until "done". */
export const useSelectListBottomSheet = <Value>({ value, delayedOnChange, onChange }: Options<Value>) => {
  const { ref, present, dismiss } = useBottomSheet();
  const [buffer, setBuffer] = useState(value);
  // "Done" can follow a tick before that is drawn.
  const newest = useRef(value);
  const keep = useCallback((next: Value) => {
    newest.current = next;
    setBuffer(next);
  }, []);
  const committed = useRef(value);
  // What the member began to change.
  const start = useRef(value);
  useEffect(() => {
    // A new list of the same values, as owners make one on each rendering, must not undo what is being ticked.
    if (isDeepEqual(value, committed.current)) return;
    const from = start.current;
    committed.current = value;
    start.current = value;
    keep(mergeSelections(value, newest.current, from));
  }, [keep, value]);
  const isDone = useRef(false);

  const change = useCallback(
    (next: Value) => {
      isDone.current = false;
      if (delayedOnChange) keep(next);
      else onChange?.(next);
    },
    [delayedOnChange, keep, onChange],
  );

  const onDone = useCallback(() => {
    // The sheet reports this close as well, and must not take the new selection back.
    isDone.current = true;
    start.current = newest.current;
    onChange?.(newest.current);
    dismiss();
  }, [onChange, dismiss]);

  const onDismiss = useCallback(
    (isReset: boolean = true) => {
      dismiss();
      if (isReset && !isDone.current) {
        start.current = value;
        keep(value);
      }
      isDone.current = false;
    },
    [dismiss, keep, value],
  );

  return {
    ref,
    present,
    value: buffer,
    onChange: change,
    onDone,
    onDismiss,
  };
};
