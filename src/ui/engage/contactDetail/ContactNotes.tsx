import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import type { Story } from '@/shared/records/story';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CommentItem } from '@/ui/shared/notes/CommentItem';

interface Props {
  stories: readonly Story[];
  /** How many notes show; all without it. */
  viewCounter?: number;
  onOpenNoteAdd: () => void;
  onDelete: (story: Story) => void;
  onMediaPreviewOpen: (media: Attachment[]) => void;
}

/** The first notes on a customer, and the way to write another one. */
export const ContactNotes = deepMemo(
  ({ stories, viewCounter, onOpenNoteAdd, onDelete, onMediaPreviewOpen }: Props) => {
    const { formatMessage } = useIntl();
    const shown = stories.slice(0, viewCounter);
    return (
      <>
        <BlockTitle
          left="notes"
          title={formatMessage({ id: 'engage.contactDetail.notes.label' })}
          right={formatMessage({ id: 'engage.contactDetail.notes.addNote' })}
          onRightAction={onOpenNoteAdd}
        />
        {shown.length > 0 && (
          <View style={styles.notes}>
            {shown.map((story) => (
              <CommentItem
                key={story.id}
                value={story}
                onDelete={() => onDelete(story)}
                onMediaPreviewOpen={onMediaPreviewOpen}
              />
            ))}
          </View>
        )}
      </>
    );
  },
);

const styles = StyleSheet.create({ notes: { gap: 16, paddingHorizontal: 16, paddingBottom: 8 } });
