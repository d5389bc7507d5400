import { StyleSheet, View, type ViewProps } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends ViewProps {
  icon?: PageIconRecord | null;
  label?: string;
}

/** Where a conversation or message comes from: "Facebook comment" beside the network's picture. */
export const ConversationType = deepMemo(({ icon, label, style, ...rest }: Props) => {
  const { colors } = useTheme();
  return (
    <View {...rest} style={[styles.row, style]}>
      {icon && <PageIcon icon={icon} size={16} />}
      <Text variant="bodySmall" numberOfLines={1} style={[styles.label, { color: colors.onSurfaceVariant }]}>
        {label}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { flexShrink: 1 },
});
