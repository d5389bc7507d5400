import { StyleSheet, View, type ViewProps } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Translation } from '@/store/workspace/translate/actions';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** What a message says in the member's language. */
export const TranslatedText = deepMemo(
  ({ translation, style, ...rest }: ViewProps & { translation: Translation }) => {
    const intl = useIntl();
    const { colors } = useTheme();
    return (
      <View {...rest} style={[styles.column, style]}>
        <Divider bold />
        <Text variant="bodySmall" numberOfLines={1} style={{ color: colors.onSurfaceVariant }}>
          {intl.formatMessage({ id: 'engage.conversationDetail.message.translatedText' })}
        </Text>
        <View style={[styles.box, { backgroundColor: colors.surface3 }]}>
          <Text>{translation.response.translatedText}</Text>
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { gap: 4 }, box: { padding: 8, borderRadius: 8 } });
