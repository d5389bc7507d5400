import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import type { BottomSheetHandle } from '../BottomSheet';

export const getSheetColor = () => 'white';

interface Props {
  ref: Ref<BottomSheetHandle>;
  onDismiss?: () => void;
  children?: ReactNode;
}

/** For tests: there at once, and gone at once. `jest.mock('@/ui/shared/sheet/BottomSheet')` puts it in place. */
export const BottomSheet = ({ ref, onDismiss, children }: Props) => {
  const [isOpen, setOpen] = useState(false);
  const isUp = useRef(false);
  useImperativeHandle(ref, () => ({
    present: () => {
      isUp.current = true;
      setOpen(true);
    },
    // One that is down already says nothing.
    dismiss: () => {
      if (!isUp.current) return;
      isUp.current = false;
      setOpen(false);
      onDismiss?.();
    },
  }));
  return isOpen && children;
};
