import { ScrollView, StyleSheet } from 'react-native';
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
  onTagsUpdate: (tagIds: string[]) => void;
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
      <ScrollView contentContainerStyle={styles.content}>
        <ContactAvatar name={contact.name} picture={contact.picture} />
        <ContactBlockActions contact={contact} banContact={banContact} />
        <Divider />
        <ContactInfo contact={contact} onOpenContactForm={onOpenContactForm} />
        <Divider />
        <TagSelect
          title={formatMessage({ id: 'engage.contactDetail.tags.label' })}
          tags={tags}
          taggings={taggings}
          onChange={onTagsUpdate}
          contentStyle={styles.tags}
        />
        <Divider />
        <ContactNotes
          stories={stories}
          viewCounter={VISIBLE_NOTES}
          onOpenNoteAdd={onOpenNoteAdd}
          onDelete={onDeleteStory}
          onMediaPreviewOpen={onMediaPreviewOpen}
        />
        <Divider />
        <ContactConversations
          conversations={conversations}
          onViewRecentConversations={onViewRecentConversations}
        />
      </ScrollView>
    );
  },
);

const styles = StyleSheet.create({
  content: { gap: 12, paddingTop: 24, paddingBottom: 24 },
  tags: { paddingHorizontal: 16 },
});
