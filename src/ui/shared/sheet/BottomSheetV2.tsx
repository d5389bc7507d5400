import type { ReactNode } from 'react';
import { BottomSheet, type BottomSheetProps } from './BottomSheet';
import { useBottomSheet } from './useBottomSheet';

type Props = Omit<BottomSheetProps, 'ref'> & {
  /** Draws the element that opens the sheet. */
  anchor: (present: () => void) => ReactNode;
};

/** A sheet that owns its trigger. */
export const BottomSheetV2 = ({ anchor, ...rest }: Props) => {
  const { ref, present } = useBottomSheet();
  return (
    <>
      {anchor(present)}
      <BottomSheet {...rest} ref={ref} />
    </>
  );
};
