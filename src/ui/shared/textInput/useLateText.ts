import { useCallback, useEffect, useRef } from 'react';

/**
 * A keyboard may finish its last word after the member has pressed send. That word belongs to the text on its way, not to
 * a new one: it is held back, and written only if the text comes back unsent.
 */
export const useLateText = (isSending: boolean, write: (text: string) => void) => {
  const late = useRef<string>(undefined);
  const latestWrite = useRef(write);
  latestWrite.current = write;

  useEffect(() => {
    if (isSending || late.current === undefined) return;
    latestWrite.current(late.current);
    late.current = undefined;
  }, [isSending]);

  /** True when the text was held back. */
  const holdBack = (text: string) => {
    if (isSending) late.current = text;
    return isSending;
  };
  const forget = useCallback(() => {
    late.current = undefined;
  }, []);
  return { holdBack, forget };
};
