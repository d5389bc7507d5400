import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** Everything that belongs to one sheet. A screen reader stays inside of it. */
export const SheetContainer = ({ children }: PropsWithChildren) => (
  <View accessibilityViewIsModal pointerEvents="box-none" style={StyleSheet.absoluteFill}>
    {children}
  </View>
);
