import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

interface Props {
  section: 'meta' | 'deviceMeta';
  items: readonly { name: string; value: unknown }[];
}

const toText = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value));

export const ContentMetadataSection = deepMemo(({ section, items }: Props) => {
  const intl = useIntl();
  return (
    <View style={styles.section}>
      <Text variant="labelSmall">
        {intl.formatMessage({ id: 'engage.message.appMeta' }, { section }).toUpperCase()}
      </Text>
      <Divider />
      {items.map(({ name, value }) => (
        <Text key={name} variant="bodySmall">{`${name}: ${toText(value)}`}</Text>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ section: { gap: 4 } });
