import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { LinkButton } from '@/ui/shared/buttons/LinkButton';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  message: string;
  learnMoreUrl?: string;
}

/** Warns of something that the member cannot change here. */
export const NoticeBar = ({ message, learnMoreUrl }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const color = colors.onErrorContainer;
  return (
    <View style={[styles.bar, { backgroundColor: colors.errorContainer }]}>
      <TlWebIcon name="warning-outline" size={16} color={color} />
      <Text variant="bodySmall" style={[styles.message, { color }]}>
        {message}
      </Text>
      {learnMoreUrl && (
        <LinkButton variant="bodySmall" url={learnMoreUrl} style={[styles.link, { color }]}>
          {formatMessage({ id: 'learnMore' })}
        </LinkButton>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 16 },
  message: { flexShrink: 1, paddingVertical: 8 },
  link: { flexShrink: 0, paddingVertical: 14 },
});
