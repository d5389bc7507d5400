import { StyleSheet, View } from 'react-native';
import { type DraftKind, drafts } from '@/core/drafts/drafts';
import { useHasOlderWords } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '../buttons/Button';
import { Text } from '../Text';

interface Props {
  recordId: string;
  kind: DraftKind;
}

/**
 * Stands above a field in which the member has begun to write before the device told what it keeps. Nothing moves under
 * their fingers: they take the older words when they want them.
 */
export const OlderWords = ({ recordId, kind }: Props) => {
  const { formatMessage } = useIntl();
  if (!useHasOlderWords(recordId, kind)) return null;
  return (
    <View style={styles.row}>
      <Text variant="bodySmall" accessibilityLiveRegion="polite" style={styles.text}>
        {formatMessage({ id: 'draft.older' })}
      </Text>
      <Button onPress={() => drafts.of(recordId, kind).joinOlder()}>
        {formatMessage({ id: 'draft.older.add' })}
      </Button>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: 16, paddingRight: 4 },
  text: { flex: 1 },
});
