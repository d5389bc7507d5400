import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import { useIntl } from '@/i18n/useIntl';
import type { Sentiment } from '@/shared/constants/EntityConstants';
import type { MacroAction } from '@/shared/records/macro';
import type { MessageActionData } from '@/shared/records/message';
import type { Story } from '@/shared/records/story';
import { useAppDispatch } from '@/store/core/hooks';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { translateActions } from '@/store/workspace/translate/actions';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { BeginErrand } from '../../failures/useBeginErrand';
import { useNotes } from '../../notes/useNotes';
import { trackMessageAction } from '../trackConversation';

interface Options {
  canUseMacro: boolean;
  begin: BeginErrand;
}

/** What the member does with single messages and notes of the thread. */
export const useMessageUpdates = ({ canUseMacro, begin }: Options) => {
  const dispatch = useAppDispatch();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const ask = useParallelRequests(begin);
  const { deleteNote } = useNotes('conversation', begin);
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.conversationDetail.updateSuccess' }));
  const [, showNoteDeleted] = useSnackbar(formatMessage({ id: 'noteDeleted.success' }));

  const onMessageAction = useCallback(
    (id: string, messageType: string | undefined, data: MessageActionData) =>
      ask(
        associatedMessagesActions.updateItem,
        { id, data },
        () => {
          if (data.action === 'DELETE') drafts.of(id, 'deletion').empty();
          showUpdated();
          trackMessageAction(track, data.action, messageType);
        },
        data.action === 'PRIVATE_REPLY'
          ? { draft: drafts.of(id, 'privateReply'), begin: () => begin('privateReply', id) }
          : undefined,
      ),
    [ask, begin, showUpdated, track],
  );

  const onSentimentChange = useCallback(
    (id: string, sentiment: Sentiment) =>
      ask(associatedMessagesActions.updateSentiment, { id, sentiment }, () => {
        showUpdated();
        track('Sentiment Updated', { category: 'Sentiment', props: { sentiment, entityType: 'message' } });
      }),
    [ask, showUpdated, track],
  );

  const onTagsUpdate = useCallback(
    (id: string, tags: string[]) =>
      ask(entityTaggingsActions.updateItem, { id, tags }, () => {
        showUpdated();
        track('Tag Updated', { category: 'Tag', props: { entityType: 'message' } });
      }),
    [ask, showUpdated, track],
  );

  const onSelectMacroActions = useCallback(
    (messageId: string, macroId: string, actions: MacroAction[]) => {
      if (!canUseMacro) return;
      ask(associatedMessagesActions.executeMacroActions, { messageId, actions, macroId }, () =>
        showUpdated(),
      );
    },
    [ask, canUseMacro, showUpdated],
  );

  const onDeleteStory = useCallback(
    (story: Story) => deleteNote(story, showNoteDeleted),
    [deleteNote, showNoteDeleted],
  );

  const onTranslate = useCallback(
    (text: string, messageType: string | undefined) => {
      dispatch(translateActions.translate(text));
      track('Message Translated', { category: 'Message', props: { messageType } });
    },
    [dispatch, track],
  );

  return {
    onMessageAction,
    onSentimentChange,
    onTagsUpdate,
    onSelectMacroActions,
    onDeleteStory,
    onTranslate,
  };
};
