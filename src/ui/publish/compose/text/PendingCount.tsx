import { useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import { calcRemainingCharacters, textCount } from '@/shared/utils/textLimits';
import { SnIcon } from '@/ui/shared/channels/SnIcon';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  text?: string | null;
  /** As the service has counted it for the last preview. */
  textLength?: number | null;
  link?: string | null;
  /** None: the text for all networks. */
  socialNetwork?: SocialNetwork;
  isTwitterLongFormEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** How many characters the text has, or how many the network still takes. */
export const PendingCount = deepMemo(
  ({ text: given, textLength, link, socialNetwork, isTwitterLongFormEnabled = false, style }: Props) => {
    const { formatNumber } = useIntl();
    const { colors } = useTheme();
    const text = given ?? '';
    const count = useMemo(() => {
      if (!socialNetwork) return text.length;
      const length = textLength || textCount(text, socialNetwork, link);
      return calcRemainingCharacters(length, socialNetwork, { isTwitterLongFormEnabled }).remaining;
    }, [text, link, socialNetwork, textLength, isTwitterLongFormEnabled]);
    return (
      <View style={[styles.row, style]}>
        {socialNetwork && <SnIcon socialNetwork={socialNetwork} size={16} />}
        <Text variant="bodySmall" style={{ color: count < 0 ? colors.error : colors.onSurfaceVariant }}>
          {formatNumber(count)}
        </Text>
      </View>
    );
  },
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 4 } });
