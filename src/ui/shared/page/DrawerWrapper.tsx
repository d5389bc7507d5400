import { DrawerStatusContext } from '@react-navigation/drawer';
import { type ReactNode, useContext, useDeferredValue } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';

/** The scrolling body of a side drawer. */
export const DrawerWrapper = deepMemo(({ children }: { children?: ReactNode }) => {
  const { colors } = useTheme();
  const { top, left } = useSafeAreaInsets();
  const isClosed = useContext(DrawerStatusContext) === 'closed';
  // It starts out closed, beside a page that somebody waits for.
  const isDue = useDeferredValue(true, false);
  return (
    <ScrollView style={[{ backgroundColor: colors.surface }, isClosed && styles.closed]}>
      <View style={{ marginTop: top, marginLeft: left, paddingVertical: 8 }}>{isDue && children}</View>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  // In a browser, keys would go through all folders before they reach the page. Gone once it has slid out.
  closed: { visibility: 'hidden', transitionProperty: 'visibility', transitionDelay: '0.3s' } as object,
});
