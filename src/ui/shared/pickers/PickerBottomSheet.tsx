import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Button } from '../buttons/Button';
import {
  bottomSheetListStyles,
  useBottomSheetListContentContainerStyle,
} from '../selectList/bottomSheetListStyles';
import { SelectListDone } from '../selectList/SelectListDone';
import { useSelectListBottomSheet } from '../selectList/useSelectListBottomSheet';
import { BottomSheet } from '../sheet/BottomSheet';

export interface PickerSheetProps<Value> {
  /** Title of the sheet and text of the default trigger. */
  label?: string;
  /** Draws the trigger, which calls what it is given to open the sheet. */
  children?: (onPress: () => void) => ReactNode;
  /** Holds changes back until the member presses Done. */
  delayedOnChange?: boolean;
  value?: Value;
  onChange?: (value: Value) => void;
  disabled?: boolean;
}

interface Props<Value> extends PickerSheetProps<Value> {
  renderList: (props: {
    value: Value | undefined;
    onChange: (value: Value) => void;
    contentContainerStyle: StyleProp<ViewStyle>;
  }) => ReactNode;
}

const SNAP_POINTS = ['90%'];

/** What the pickers of channels, tags and people share: trigger, sheet, and a list whose changes may wait. */
export const PickerBottomSheet = <Value,>({
  label,
  children,
  delayedOnChange,
  value,
  onChange,
  disabled,
  renderList,
}: Props<Value>) => {
  const sheet = useSelectListBottomSheet<Value | undefined>({
    value,
    delayedOnChange,
    onChange: onChange as (value: Value | undefined) => void,
  });
  const contentContainerStyle = useBottomSheetListContentContainerStyle(delayedOnChange);
  return (
    <>
      {children ? (
        children(sheet.present)
      ) : (
        <Button disabled={disabled} onPress={sheet.present}>
          {label}
        </Button>
      )}
      <BottomSheet
        ref={sheet.ref}
        title={label}
        snapPoints={SNAP_POINTS}
        contentHeight={false}
        onDismiss={() => sheet.onDismiss()}
      >
        {renderList({ value: sheet.value, onChange: sheet.onChange, contentContainerStyle })}
        {delayedOnChange && (
          <View style={bottomSheetListStyles.row}>
            <SelectListDone onPress={sheet.onDone} />
          </View>
        )}
      </BottomSheet>
    </>
  );
};
