import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import type { ChannelAssociation } from '@/shared/records/contact';
import type { Story } from '@/shared/records/story';
import { useAppDispatch } from '@/store/core/hooks';
import { contactsActions } from '@/store/engage/contacts/actions';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { useBeginErrand } from '../../failures/useBeginErrand';
import { useNotes } from '../../notes/useNotes';

/** What the member changes about a contact without leaving its page. */
export const useContactUpdates = (contactId: string, name: string) => {
  const dispatch = useAppDispatch();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const begin = useBeginErrand(contactId, name);
  const ask = useParallelRequests(begin);
  const { deleteNote } = useNotes('contact', begin);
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
      // When it is refused, the page shows the tags of before.
      dispatch(entityTaggingsActions.updateItem({ id: contactId, tags }));
      track('Tag Updated', { category: 'Tag', props: { entityType: 'contact' } });
    },
    [contactId, dispatch, track],
  );

  const deleteStory = useCallback(
    (story: Story) => deleteNote(story, showNoteDeleted),
    [deleteNote, showNoteDeleted],
  );

  return { banContact, updateTags, deleteStory };
};
