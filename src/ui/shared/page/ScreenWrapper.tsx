import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { useTheme } from '../theme/useTheme';

interface Props {
  children?: ReactNode;
  /** False: the content fills the screen and scrolls by itself, or not at all. */
  withScrollView?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  /** Drawn with the page, such as its snackbars. */
  snackbar?: ReactNode;
}

/** The standard page: the theme's background, clear of the device's edges. */
export const ScreenWrapper = ({
  children,
  withScrollView = true,
  contentContainerStyle,
  style,
  snackbar,
}: Props) => {
  const { colors } = useTheme();
  const { bottom, left, right } = useSafeAreaInsets();
  const container = [
    styles.page,
    { backgroundColor: colors.background, paddingBottom: bottom, paddingLeft: left, paddingRight: right },
  ];
  return (
    <>
      {withScrollView ? (
        <ScrollView
          style={[container, style]}
          contentContainerStyle={contentContainerStyle}
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets
        >
          {children}
        </ScrollView>
      ) : (
        <View style={[container, style]}>
          <View style={[styles.page, contentContainerStyle]}>{children}</View>
        </View>
      )}
      {snackbar}
    </>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
