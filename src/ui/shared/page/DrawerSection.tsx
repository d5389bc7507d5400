import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { Divider } from '../Divider';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props extends ViewProps {
  children?: ReactNode;
  title?: string;
  icon?: PageIconRecord;
  divider?: boolean;
}

/** A titled group of rows in a drawer. */
export const DrawerSection = deepMemo(({ children, title, icon, divider = false, ...rest }: Props) => {
  const { colors } = useTheme();
  return (
    <View {...rest}>
      {(title || icon) && (
        <View style={styles.title}>
          <PageIcon icon={icon} size={12} />
          <Text
            variant="labelLarge"
            numberOfLines={1}
            accessibilityRole="header"
            style={[styles.text, { color: colors.onSurfaceVariant }]}
          >
            {title}
          </Text>
        </View>
      )}
      {children}
      {divider && (
        <Divider
          bold
          horizontalInset
          style={[styles.divider, { backgroundColor: colors.onSurfaceVariant }]}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 28 },
  text: { flex: 1 },
  divider: { marginVertical: 8 },
});
