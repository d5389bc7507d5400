import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { useTheme } from '../theme/useTheme';

interface Props {
  label?: string;
  onPress?: () => void;
  /** The row of the current screen or folder. */
  active?: boolean;
  badge?: ReactNode;
  iconName?: string;
  icon?: PageIconRecord;
  /** Changes nothing that is drawn. */
  color?: string;
  accessibilityLabel?: string;
}

export const DrawerItem = deepMemo(
  ({ label, onPress, active = false, badge, iconName, icon, accessibilityLabel }: Props) => {
    const { colors, roundness } = useTheme();
    return (
      <Touchable
        accessibilityRole="button"
        accessibilityState={{ selected: active }}
        aria-current={active || undefined}
        accessibilityLabel={accessibilityLabel}
        onPress={onPress}
        style={[
          styles.row,
          { borderRadius: roundness * 7, backgroundColor: active ? colors.surface2 : 'transparent' },
        ]}
      >
        <View style={styles.icon}>
          {iconName ? (
            <TlWebIcon name={iconName} size={20} color={colors.onSurfaceVariant} />
          ) : (
            <PageIcon icon={icon} />
          )}
        </View>
        <Text
          variant="labelLarge"
          numberOfLines={2}
          selectable={false}
          style={[styles.label, { color: colors.onSurface }]}
        >
          {label}
        </Text>
        {typeof badge === 'number'
          ? badge !== 0 && (
              <Text variant="labelLarge" style={{ color: colors.onSurfaceVariant }}>
                {badge}
              </Text>
            )
          : badge}
      </Touchable>
    );
  },
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 6,
    marginHorizontal: 12,
    paddingLeft: 16,
    paddingRight: 24,
    overflow: 'hidden',
  },
  icon: { width: 24, alignItems: 'center' },
  label: { flex: 1 },
});
