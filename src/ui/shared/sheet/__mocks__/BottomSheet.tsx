import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import type { BottomSheetHandle } from '../BottomSheet';

interface Props {
  ref: Ref<BottomSheetHandle>;
  onDismiss?: () => void;
  children?: ReactNode;
}

/** For tests: there at once, and gone at once. `jest.mock('@/ui/shared/sheet/BottomSheet')` puts it in place. */
export const BottomSheet = ({ ref, onDismiss, children }: Props) => {
  const [isOpen, setOpen] = useState(false);
  useImperativeHandle(ref, () => ({
    present: () => setOpen(true),
    dismiss: () => {
      setOpen(false);
      onDismiss?.();
    },
  }));
  return isOpen && children;
};
