import { StyleSheet, View, type ViewProps } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { useSocialNetworkLabel } from '@/ui/shared/channels/SocialNetwork';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends ViewProps {
  icon?: PageIconRecord | null;
  label?: string;
  /** Told to screen readers, for whom the picture says nothing. */
  network?: string | null;
}

/** Where a conversation or message comes from: "Facebook comment" beside the network's picture. */
export const ConversationType = deepMemo(({ icon, label, network, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const toNetworkLabel = useSocialNetworkLabel();
  return (
    <View {...rest} style={[styles.row, style]}>
      {icon && <PageIcon icon={icon} size={16} />}
      <Text
        variant="bodySmall"
        numberOfLines={1}
        accessibilityLabel={network ? [toNetworkLabel(network), label].filter(Boolean).join(', ') : undefined}
        style={[styles.label, { color: colors.onSurfaceVariant }]}
      >
        {label}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { flexShrink: 1 },
});
