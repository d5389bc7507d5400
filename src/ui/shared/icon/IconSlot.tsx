import type { ReactNode } from 'react';
import { TlWebIcon } from './TlWebIcon';

export interface IconSlotProps {
  size: number;
  color: string;
}

/** An icon as components take it: a function that draws it with the slot's size and colour, or a glyph name. */
export type IconSlot = string | ((props: IconSlotProps) => ReactNode);

export const renderIconSlot = (icon: IconSlot | undefined, props: IconSlotProps) =>
  typeof icon === 'string' ? <TlWebIcon name={icon} {...props} /> : icon?.(props);
