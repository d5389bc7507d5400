import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSheetAccessibility } from './SheetStack';

/** Everything that belongs to one sheet. A screen reader stays inside of it. */
export const SheetContainer = ({ children }: PropsWithChildren) => {
  const importance = useSheetAccessibility();
  return (
    <View
      // Of two that hide whatever is beside them, neither would be found.
      accessibilityViewIsModal={importance === 'auto'}
      importantForAccessibility={importance}
      pointerEvents="box-none"
      style={StyleSheet.absoluteFill}
    >
      {children}
    </View>
  );
};
