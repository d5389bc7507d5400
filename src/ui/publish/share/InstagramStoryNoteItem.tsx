import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { Caption } from '@/ui/shared/Caption';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

interface Props {
  item: string;
  numberOfLines: number;
  type: 'text' | 'link';
  noteItemCopied: (text: string) => void;
}

/** A text for a frame of a story, which the member copies whole and pastes in the other app. */
export const InstagramStoryNoteItem = deepMemo(({ item, numberOfLines, type, noteItemCopied }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row}>
      <View style={styles.note}>
        <Caption>{formatMessage({ id: 'publish.instagramShare.notesTitle' }, { type })}</Caption>
        <Text numberOfLines={numberOfLines}>{item}</Text>
      </View>
      <IconButton
        icon="file-copy"
        size={20}
        accessibilityLabel={formatMessage({ id: 'copy' })}
        onPress={() => noteItemCopied(item)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  note: { flex: 1 },
});
