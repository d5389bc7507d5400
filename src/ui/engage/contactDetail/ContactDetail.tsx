import { ScrollView, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import type { ChannelAssociation, Contact } from '@/shared/records/contact';
import type { Conversation } from '@/shared/records/conversation';
import type { Story } from '@/shared/records/story';
import type { Tag, Tagging } from '@/shared/records/tag';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TagSelect } from '@/ui/shared/tags/TagSelect';
import { ContactAvatar } from './ContactAvatar';
import { ContactBlockActions } from './ContactBlockActions';
import { ContactConversations } from './ContactConversations';
import { ContactInfo } from './ContactInfo';
import { ContactNotes } from './ContactNotes';

interface Props {
  contact: Contact;
  /** The tags that are offered. */
  tags: readonly Tag[];
  taggings: readonly Tagging[];
  /** The notes, newest first. */
  stories?: readonly Story[];
  conversations?: readonly Conversation[];
  banContact: (association: ChannelAssociation) => void;
  onOpenContactForm: () => void;
  /** Without it the tags only show. */
  onTagsUpdate?: (tagIds: string[]) => void;
  onViewRecentConversations: () => void;
  onOpenNoteAdd: () => void;
  onDeleteStory: (story: Story) => void;
  onMediaPreviewOpen: (media: Attachment[]) => void;
}

const NO_STORIES: readonly Story[] = [];
const VISIBLE_NOTES = 2;

/** All that the team knows of one customer. */
export const ContactDetail = deepMemo(
  ({
    contact,
    tags,
    taggings,
    stories = NO_STORIES,
    conversations,
    banContact,
    onOpenContactForm,
    onTagsUpdate,
    onViewRecentConversations,
    onOpenNoteAdd,
    onDeleteStory,
    onMediaPreviewOpen,
  }: Props) => {
    const { formatMessage } = useIntl();
    return (
      <ScrollView>
        <View style={styles.person}>
          <ContactAvatar name={contact.name} picture={contact.picture} />
          <ContactBlockActions contact={contact} banContact={banContact} />
        </View>
        <Divider />
        <View style={styles.section}>
          <ContactInfo contact={contact} onOpenContactForm={onOpenContactForm} />
        </View>
        <Divider />
        <View style={styles.section}>
          <TagSelect
            title={formatMessage({ id: 'engage.contactDetail.tags.label' })}
            tags={tags}
            taggings={taggings}
            onChange={onTagsUpdate}
            disabled={!onTagsUpdate}
            contentStyle={styles.tags}
          />
        </View>
        <Divider />
        <View style={styles.section}>
          <ContactNotes
            stories={stories}
            viewCounter={VISIBLE_NOTES}
            onOpenNoteAdd={onOpenNoteAdd}
            onDelete={onDeleteStory}
            onMediaPreviewOpen={onMediaPreviewOpen}
          />
        </View>
        <Divider />
        <View style={styles.conversations}>
          <ContactConversations
            conversations={conversations}
            onViewRecentConversations={onViewRecentConversations}
          />
        </View>
      </ScrollView>
    );
  },
);

const styles = StyleSheet.create({
  person: { gap: 16, paddingVertical: 24 },
  section: { paddingVertical: 8 },
  tags: { paddingHorizontal: 16, paddingBottom: 8 },
  conversations: { paddingVertical: 16 },
});
