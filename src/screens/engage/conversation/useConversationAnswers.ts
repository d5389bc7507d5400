import { useCallback, useState } from 'react';
import { Keyboard } from 'react-native';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import type { ProjectSectionParams } from '@/screens/routes';
import type { CollisionType } from '@/shared/constants/EngageConstants';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import { useAppDispatch } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxCollisionsActions } from '@/store/engage/inboxCollisions/actions';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import { useNotes } from '../../notes/useNotes';

interface Options {
  section?: ProjectSectionParams;
  canUseMacro: boolean;
  /** Brings in what the reply has added to the thread. */
  fetchNewest: () => void;
}

/** Sends what the member writes: replies to the customer and notes for the team. */
export const useConversationAnswers = (
  { id, conversationType }: Pick<Conversation, 'id' | 'conversationType'>,
  { section, canUseMacro, fetchNewest }: Options,
) => {
  const dispatch = useAppDispatch();
  const conversationApi = useApiService(ConversationApiService);
  const toText = useApiErrorText();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const { addNote } = useNotes('conversation');
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const [replyLoading, setReplyLoading] = useState(false);
  const [addNoteLoading, setAddNoteLoading] = useState(false);

  const onReply = useCallback(
    (reply: ConversationReply) => {
      Keyboard.dismiss();
      setReplyLoading(true);
      let isAnswered = false;
      ask(
        conversationsActions.sendReply,
        { id, reply: canUseMacro ? reply : { ...reply, actions: [] } },
        () => {
          isAnswered = true;
          track('Engage Conversation Replied', { category: 'Engage', props: { conversationType } });
          fetchNewest();
        },
        {
          isText: true,
          onEnd: () => {
            setReplyLoading(false);
            // A reply whose answer was lost may stand in the thread: then it is no longer there to be sent again.
            if (!isAnswered) fetchNewest();
          },
        },
      );
    },
    [ask, canUseMacro, conversationType, fetchNewest, id, track],
  );

  const runMacro = useCallback(
    ({ macroId, macroActions }: NotesEditorValue) => {
      if (!canUseMacro || !macroId || !macroActions?.length) return;
      conversationApi.executeActions(id, macroActions, macroId).subscribe({
        next: () => {
          if (section) {
            dispatch(projectSectionsActions.readSectionConversation({ ...section, conversationId: id }));
          }
        },
        // The note is saved, but the conversation was not assigned or closed with it.
        error: (error) => showError(toText(error)),
      });
    },
    [canUseMacro, conversationApi, dispatch, id, section, showError, toText],
  );

  const onNoteAdd = useCallback(
    (note: NotesEditorValue) => {
      setAddNoteLoading(true);
      addNote(id, note.story, { onAdded: () => runMacro(note), onEnd: () => setAddNoteLoading(false) });
    },
    [addNote, id, runMacro],
  );

  const onTypingReply = useCallback(
    (collisionType: CollisionType) =>
      dispatch(inboxCollisionsActions.pushCollision({ conversationId: id, collisionType })),
    [dispatch, id],
  );

  return { replyLoading, addNoteLoading, onReply, onNoteAdd, onTypingReply };
};
