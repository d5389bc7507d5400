import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSheetAccessibility } from './SheetStack';

/** Everything that belongs to one sheet. A screen reader stays inside of it. */
export const SheetContainer = ({ children }: PropsWithChildren) => (
  <View
    accessibilityViewIsModal
    importantForAccessibility={useSheetAccessibility()}
    pointerEvents="box-none"
    style={StyleSheet.absoluteFill}
  >
    {children}
  </View>
);
