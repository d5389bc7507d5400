import { useCallback, useRef } from 'react';
import type { BottomSheetHandle } from './BottomSheet';

/** The handle of a `BottomSheet`: `ref` for the sheet, and functions that show and hide it. */
export const useBottomSheet = () => {
  const ref = useRef<BottomSheetHandle>(null);
  const present = useCallback(() => ref.current?.present(), []);
  const dismiss = useCallback(() => ref.current?.dismiss(), []);
  return { ref, present, dismiss };
};
