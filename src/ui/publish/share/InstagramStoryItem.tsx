import { StyleSheet, View } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import type { PostStoryItem } from '@/shared/records/publishPost';
import { Attachments } from '@/ui/shared/attachments/Attachments';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { InstagramStoryNoteItem } from './InstagramStoryNoteItem';

interface Props {
  item: PostStoryItem;
  /** The frame's medium, where the post still has it. */
  attachment?: Attachment;
  noteItemCopied: (text: string) => void;
}

export const InstagramStoryItem = deepMemo(({ item: { text, link }, attachment, noteItemCopied }: Props) => (
  <View style={styles.row}>
    <View style={styles.thumbnail}>
      {attachment && <Attachments attachments={[attachment]} isStory hideStoryMarkers />}
    </View>
    <View style={styles.notes}>
      {text ? (
        <InstagramStoryNoteItem type="text" item={text} numberOfLines={3} noteItemCopied={noteItemCopied} />
      ) : null}
      {text && link ? <Divider /> : null}
      {link ? (
        <InstagramStoryNoteItem type="link" item={link} numberOfLines={1} noteItemCopied={noteItemCopied} />
      ) : null}
    </View>
  </View>
));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 16, padding: 16 },
  thumbnail: { width: '30%' },
  notes: { flex: 1, gap: 12 },
});
