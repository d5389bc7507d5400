import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Button, type ButtonProps } from '../buttons/Button';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import type { ListSlotProps } from '../list/ListItem';
import { SelectBase, type SelectBaseProps } from '../selectList/SelectBase';
import { SelectListItem, type SelectListItemProps } from '../selectList/SelectListItem';

export const BottomSheetBaseSelect = ({ children, ...rest }: SelectBaseProps & { children?: ReactNode }) => (
  <>
    <SelectBase {...rest} />
    {children}
  </>
);

type SheetTriggerSlot = string | ((props: ListSlotProps) => ReactNode);

export interface BottomSheetBaseProps {
  mode?: 'select' | 'checkedList' | 'custom' | 'button';
  /** The title, or a function that draws the whole trigger or its title. */
  base?: ReactNode | ((props: { onPress: () => void }) => ReactNode);
  /** Props of the piece that the mode stands on. */
  baseProps?: Partial<SelectBaseProps> | Partial<SelectListItemProps> | Partial<ButtonProps>;
  baseLeft?: SheetTriggerSlot;
  baseRight?: SheetTriggerSlot;
  baseDescription?: ReactNode;
  disabled?: boolean;
  onPress: () => void;
}

const toSlot = (slot: SheetTriggerSlot | undefined) => {
  if (typeof slot !== 'string') return slot;
  return (props: ListSlotProps) => <TlWebIcon {...props} name={slot} />;
};

/** The trigger of a sheet in one of four looks. The sheet itself stands beside it. */
export const BottomSheetBase = deepMemo(
  ({
    mode,
    base,
    baseProps,
    baseLeft,
    baseRight,
    baseDescription,
    disabled,
    onPress,
  }: BottomSheetBaseProps) => {
    const title = typeof base === 'function' ? base({ onPress }) : base;
    if (mode === 'custom') return title;
    if (mode === 'select') {
      return (
        <BottomSheetBaseSelect
          {...(baseProps as SelectBaseProps)}
          value={typeof title === 'string' ? title : undefined}
          disabled={disabled}
          onPress={onPress}
        />
      );
    }
    if (mode === 'checkedList') {
      const row = baseProps as SelectListItemProps | undefined;
      return (
        <SelectListItem
          {...row}
          title={title}
          description={baseDescription}
          left={row?.left ?? toSlot(baseLeft)}
          right={row?.right ?? toSlot(baseRight)}
          disabled={disabled}
          onPress={onPress}
        />
      );
    }
    const button = baseProps as ButtonProps | undefined;
    return (
      <Button
        {...button}
        mode={button?.mode ?? 'outlined'}
        icon={button?.icon ?? 'chevron-down'}
        contentStyle={[styles.iconLast, button?.contentStyle]}
        labelStyle={[styles.label, button?.labelStyle]}
        disabled={disabled}
        onPress={onPress}
      >
        {title}
      </Button>
    );
  },
);

const styles = StyleSheet.create({
  iconLast: { flexDirection: 'row-reverse' },
  label: { flexGrow: 1, flexShrink: 1 },
});
