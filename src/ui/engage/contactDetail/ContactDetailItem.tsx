import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { Touchable, type TouchableProps } from '@/ui/shared/Touchable';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends Omit<TouchableProps, 'children' | 'style'> {
  type: 'name' | 'email' | 'phone' | 'recentConversation';
  label?: string | null;
  style?: StyleProp<ViewStyle>;
}

/** What is known of a customer, or an invitation to add it. */
export const ContactDetailItem = deepMemo(({ type, label, style, ...rest }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const quiet = { color: colors.onSurfaceVariant };
  return (
    <Touchable {...rest} style={[styles.row, style]}>
      <View style={styles.texts}>
        <Text style={{ color: colors.onSurface }}>
          {formatMessage({ id: 'engage.contactDetail.itemType' }, { type })}
        </Text>
        <Text variant="labelSmall" style={[styles.value, quiet]}>
          {label || formatMessage({ id: 'engage.contactDetail.emptyItem' }, { type })}
        </Text>
      </View>
      <TlWebIcon name="navigate-next" size={20} color={colors.onSurfaceVariant} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingVertical: 8,
    paddingLeft: 16,
    paddingRight: 8,
  },
  // An address that has no room beside its title goes below it: cut, it would be of no use.
  texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  value: { flexGrow: 1, flexShrink: 1, textAlign: 'right' },
});
