import { useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { Keyboard } from 'react-native';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import { useIntl } from '@/i18n/useIntl';
import type { ProjectSectionParams } from '@/screens/routes';
import type { CollisionType } from '@/shared/constants/EngageConstants';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import type { NoteMacro } from '@/shared/records/draft';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useAppDispatch } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxCollisionsActions } from '@/store/engage/inboxCollisions/actions';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { useConvParticipantName } from '@/ui/engage/identity/participantHooks';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import { useFailures } from '../../failures/useFailures';
import { useNotes } from '../../notes/useNotes';

interface Options {
  section?: ProjectSectionParams;
  canUseMacro: boolean;
  /** Brings in what the reply has added to the thread. */
  fetchNewest: () => void;
}

/** Sends what the member writes: replies to the customer and notes for the team. */
export const useConversationAnswers = (
  { id, conversationType, participants }: Pick<Conversation, 'id' | 'conversationType' | 'participants'>,
  { section, canUseMacro, fetchNewest }: Options,
) => {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const conversationApi = useApiService(ConversationApiService);
  const { formatMessage } = useIntl();
  const toText = useApiErrorText();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const { addNote } = useNotes('conversation');
  const tellFailure = useFailures(id, useConvParticipantName(participants));
  const [replyLoading, setReplyLoading] = useState(false);
  const [addNoteLoading, setAddNoteLoading] = useState(false);

  /** For what the service has changed about it without a word. */
  const reread = useCallback(() => {
    if (section) dispatch(projectSectionsActions.readSectionConversation({ ...section, conversationId: id }));
    else dispatch(conversationsActions.fetchItem({ id }));
  }, [dispatch, id, section]);

  const onReply = useCallback(
    (reply: ConversationReply) => {
      const draft = drafts.of(id, 'reply');
      Keyboard.dismiss();
      setReplyLoading(true);
      ask(
        conversationsActions.sendReply,
        { id, reply: canUseMacro ? reply : { ...reply, actions: [] }, sectionId: section?.sectionId },
        () => {
          track('Engage Conversation Replied', { category: 'Engage', props: { conversationType } });
          fetchNewest();
        },
        {
          draft,
          onFail: (error) => {
            fetchNewest();
            if (reply.text?.trim() || !draft.isUnsure) {
              tellFailure('reply', toText(error));
              return;
            }
            // Without words nothing in the thread tells, but the conversation itself may. The form says so.
            reread();
            if (!navigation.isFocused()) tellFailure('reply', formatMessage({ id: 'engage.reply.unsure' }));
          },
          onEnd: () => setReplyLoading(false),
        },
      );
    },
    [
      ask,
      canUseMacro,
      conversationType,
      fetchNewest,
      formatMessage,
      id,
      navigation,
      reread,
      section,
      tellFailure,
      toText,
      track,
    ],
  );

  const onMacroRun = useCallback(
    (macro: NoteMacro) => {
      drafts
        .noteOf(id)
        .run(macro, conversationApi.executeActions(id, macro.actions, macro.id))
        .subscribe({
          next: () => {
            if (section) reread();
          },
          // The note is saved, but the conversation was not assigned or closed with it.
          error: (error) => tellFailure('macro', toText(error)),
        });
    },
    [conversationApi, id, reread, section, tellFailure, toText],
  );

  const onNoteAdd = useCallback(
    (note: NotesEditorValue) => {
      setAddNoteLoading(true);
      const onAdded = () => {
        const { unrun } = drafts.noteOf(id);
        const macro = unrun.findLast(({ actions }) => isDeepEqual(actions, note.macroActions));
        if (canUseMacro && macro) onMacroRun(macro);
      };
      addNote(id, note.story, { onAdded, onEnd: () => setAddNoteLoading(false), tellFailure });
    },
    [addNote, canUseMacro, id, onMacroRun, tellFailure],
  );

  const onTypingReply = useCallback(
    (collisionType: CollisionType) =>
      dispatch(inboxCollisionsActions.pushCollision({ conversationId: id, collisionType })),
    [dispatch, id],
  );

  return { onMacroRun, answers: { replyLoading, addNoteLoading, onReply, onNoteAdd, onTypingReply } };
};
