import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

interface Props {
  description: string;
  onRetry: () => void;
}

/** Says which part of a page could not be loaded, and asks for it again. */
export const SectionRetryRow = deepMemo(({ description, onRetry }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row}>
      <Text style={styles.text}>{description}</Text>
      <Button onPress={onRetry}>{formatMessage({ id: 'project.section.engageInbox.list.retry' })}</Button>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 4,
    paddingLeft: 16,
    paddingRight: 4,
  },
  text: { flex: 1 },
});
