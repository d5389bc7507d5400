import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Avatar } from '@/ui/shared/Avatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

interface Props {
  name?: string | null;
  picture?: string | null;
  /** A small picture with the name beside it, as in rows and titles. */
  showNameInline?: boolean;
}

/** A customer's picture and name. */
export const ContactAvatar = deepMemo(({ name, picture, showNameInline = false }: Props) => {
  const { formatMessage } = useIntl();
  const text = name ?? formatMessage({ id: 'anonymousUser' });
  if (showNameInline) {
    return (
      <View style={styles.row}>
        <Avatar text={text} imgSrc={picture} size={32} />
        <Text variant="titleSmall" numberOfLines={1} style={styles.inlineName}>
          {text}
        </Text>
      </View>
    );
  }
  return (
    <View style={styles.column}>
      <Avatar text={text} imgSrc={picture} size={64} />
      <Text variant="bodyLarge" accessibilityRole="header" style={styles.name}>
        {text}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1, minWidth: 0 },
  inlineName: { flexShrink: 1 },
  column: { alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  name: { textAlign: 'center' },
});
