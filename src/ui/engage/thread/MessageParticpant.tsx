import { StyleSheet, View, type ViewProps } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { AssociatedMessage } from '@/shared/records/message';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends ViewProps {
  message?: AssociatedMessage;
  participantName: string;
}

/** Who wrote a message; of a review also whether they recommend the page. */
export const MessageParticpant = deepMemo(({ message, participantName, style, ...rest }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const recommendation = message?.channelOptions?.recommendationType;
  const isPositive = recommendation === 'positive';
  return (
    <View {...rest} style={[styles.line, style]}>
      <Text variant="labelMedium" style={styles.text}>
        {participantName}
      </Text>
      {recommendation && (
        <>
          <TlWebIcon
            name="facebook-recommendation"
            size={16}
            color={isPositive ? colors.positiveRecommendation : colors.negativeRecommendation}
          />
          <Text variant="bodySmall" style={[styles.text, { color: colors.onSurfaceVariant }]}>
            {intl.formatMessage(
              { id: 'engage.message.recommendationOf' },
              {
                recommendation: intl
                  .formatMessage({ id: 'engage.message.recommendation' }, { val: `${isPositive}` })
                  .trim(),
                name: message?.receiverProfile?.name ?? '',
              },
            )}
          </Text>
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  text: { flexShrink: 1, minWidth: 0 },
});
