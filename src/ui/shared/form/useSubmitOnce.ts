import { useEffect, useReducer, useRef } from 'react';

/**
 * Hands a form over once, however quickly its button is tapped again: until the page is drawn anew, nothing shows
 * that a send is under way, and the second tap would send the same words twice.
 */
export const useSubmitOnce = <Value>(onSubmit?: (value: Value) => void) => {
  const isHandedOver = useRef(false);
  const [handOvers, draw] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once what the holder changed upon it is drawn
  useEffect(() => {
    isHandedOver.current = false;
  }, [handOvers]);
  return (
    onSubmit &&
    ((value: Value) => {
      if (isHandedOver.current) return;
      isHandedOver.current = true;
      draw();
      onSubmit(value);
    })
  );
};
