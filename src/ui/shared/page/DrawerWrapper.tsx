import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';

/** The scrolling body of a side drawer. */
export const DrawerWrapper = deepMemo(({ children }: { children?: ReactNode }) => {
  const { colors } = useTheme();
  const { top, left } = useSafeAreaInsets();
  return (
    <ScrollView style={{ backgroundColor: colors.surface }}>
      <View style={{ marginTop: top, marginLeft: left, paddingVertical: 8 }}>{children}</View>
    </ScrollView>
  );
});
