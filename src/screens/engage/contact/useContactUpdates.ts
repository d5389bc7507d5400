import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import type { ChannelAssociation } from '@/shared/records/contact';
import type { Story } from '@/shared/records/story';
import { contactsActions } from '@/store/engage/contacts/actions';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { useNotes } from '../../notes/useNotes';

/** What the member changes about a contact without leaving its page. */
export const useContactUpdates = (contactId: string) => {
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const { deleteNote } = useNotes('contact');
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.contactDetail.updateSuccess' }));
  const [, showNoteDeleted] = useSnackbar(formatMessage({ id: 'noteDeleted.success' }));

  const banContact = useCallback(
    ({ channelId, externalId, isBanned = false, network }: ChannelAssociation) =>
      ask(contactsActions.banUser, { contactId, channelId, externalId, isBanned: !isBanned }, () => {
        track(isBanned ? 'CRM Contact Unblocked' : 'CRM Contact Blocked', {
          category: 'CRM Contact',
          props: { socialNetwork: network },
        });
        showUpdated();
      }),
    [ask, contactId, showUpdated, track],
  );

  const updateTags = useCallback(
    (tags: string[]) => {
      ask(entityTaggingsActions.updateItem, { id: contactId, tags });
      track('Tag Updated', { category: 'Tag', props: { entityType: 'contact' } });
    },
    [ask, contactId, track],
  );

  const deleteStory = useCallback(
    (story: Story) => deleteNote(story, showNoteDeleted),
    [deleteNote, showNoteDeleted],
  );

  return { banContact, updateTags, deleteStory };
};
