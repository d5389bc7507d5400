import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';

/** A small heading inside a list. */
export const ListSubheader = ({ style, ...rest }: TextProps) => (
  <Text
    variant="titleSmall"
    accessibilityRole="header"
    {...rest}
    style={[styles.subheader, { color: useTheme().colors.onSurfaceVariant }, style]}
  />
);

/** A titled group of rows. */
export const ListSection = ({ title, children, ...rest }: ViewProps & { title?: ReactNode }) => (
  <View {...rest}>
    {title ? <ListSubheader>{title}</ListSubheader> : null}
    {children}
  </View>
);

const styles = StyleSheet.create({ subheader: { paddingHorizontal: 16, paddingVertical: 12 } });
