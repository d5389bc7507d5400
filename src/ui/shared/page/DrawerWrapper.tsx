import { DrawerStatusContext } from '@react-navigation/drawer';
import { type ReactNode, useContext, useDeferredValue } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { deepMemo } from '../deepMemo';
import { useDialogFocus } from '../sheet/useDialogFocus';
import { useTheme } from '../theme/useTheme';

/** The scrolling body of a side drawer. */
export const DrawerWrapper = deepMemo(({ children }: { children?: ReactNode }) => {
  const { colors } = useTheme();
  const { top, left } = useSafeAreaInsets();
  const status = useContext(DrawerStatusContext);
  const isClosed = status === 'closed';
  const body = useDialogFocus(status === 'open');
  // It starts out closed, beside a page that somebody waits for.
  const isDue = useDeferredValue(true, false);
  return (
    <ScrollView style={[{ backgroundColor: colors.surface }, isClosed && styles.closed]}>
      <View ref={body} style={[styles.body, { marginTop: top, marginLeft: left }]}>
        {isDue && children}
      </View>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  // A browser would frame it when it takes the focus.
  body: { paddingVertical: 8, outlineWidth: 0, outlineStyle: 'solid' },
  // In a browser, keys would go through all folders before they reach the page. Gone once it has slid out.
  closed: { visibility: 'hidden', transitionProperty: 'visibility', transitionDelay: '0.3s' } as object,
});
