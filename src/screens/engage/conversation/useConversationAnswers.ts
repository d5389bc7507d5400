import { useCallback, useState } from 'react';
import { Keyboard } from 'react-native';
import type { Observable } from 'rxjs';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import { useNavigation } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { answerWithin, LONGEST_DELIVERY_MS } from '@/platform/absence/patience';
import type { ProjectSectionParams } from '@/screens/routes';
import type { CollisionType } from '@/shared/constants/EngageConstants';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import type { NoteMacro } from '@/shared/records/draft';
import { afterDrawing } from '@/shared/utils/afterDrawing';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useAppDispatch } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxCollisionsActions } from '@/store/engage/inboxCollisions/actions';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import type { BeginErrand } from '../../failures/useBeginErrand';
import { useNotes } from '../../notes/useNotes';
import type { Doubt } from './useLookAfterReturn';

interface Options {
  section?: ProjectSectionParams;
  canUseMacro: boolean;
  /** Brings in what the reply has added to the thread. */
  fetchNewest: () => void;
  /** Before a reply goes out: what speaks against it. */
  findDoubt: (reply: ConversationReply) => Observable<Doubt | undefined>;
  begin: BeginErrand;
}

/** Sends what the member writes: replies to the customer and notes for the team. */
export const useConversationAnswers = (
  { id, conversationType }: Pick<Conversation, 'id' | 'conversationType'>,
  { section, canUseMacro, fetchNewest, findDoubt, begin }: Options,
) => {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const conversationApi = useApiService(ConversationApiService);
  const { formatMessage } = useIntl();
  const toText = useApiErrorText();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const { addNote } = useNotes('conversation', begin);
  const [replyLoading, setReplyLoading] = useState(false);
  const [addNoteLoading, setAddNoteLoading] = useState(false);

  /** For what the service has changed about it without a word. */
  const reread = useCallback(() => {
    if (section) dispatch(projectSectionsActions.readSectionConversation({ ...section, conversationId: id }));
    else dispatch(conversationsActions.fetchItem({ id }));
  }, [dispatch, id, section]);

  const sendReply = useCallback(
    (reply: ConversationReply) => {
      const draft = drafts.of(id, 'reply');
      ask(
        conversationsActions.sendReply,
        { id, reply: canUseMacro ? reply : { ...reply, actions: [] } },
        () => {
          track('Engage Conversation Replied', { category: 'Engage', props: { conversationType } });
          fetchNewest();
        },
        {
          meta: section && { sectionId: section.sectionId },
          draft,
          begin: () => begin('reply'),
          onFail: (error, tell) => {
            fetchNewest();
            if (reply.text?.trim() || !draft.isUnsure) {
              tell(toText(error));
              return;
            }
            // Without words nothing in the thread tells, but the conversation itself may. The form says so.
            reread();
            if (!navigation.isFocused()) tell(formatMessage({ id: 'engage.reply.unsure' }));
          },
          onEnd: () => setReplyLoading(false),
        },
      );
    },
    [
      ask,
      begin,
      canUseMacro,
      conversationType,
      fetchNewest,
      formatMessage,
      id,
      navigation,
      reread,
      section,
      toText,
      track,
    ],
  );

  const onReply = useCallback(
    (reply: ConversationReply) => {
      Keyboard.dismiss();
      const draft = drafts.of(id, 'reply');
      if (draft.isSending) return;
      setReplyLoading(true);
      const errand = begin('reply');
      draft.lookFirst(findDoubt(reply)).subscribe((doubt) => {
        if (!doubt) {
          sendReply(reply);
          return;
        }
        setReplyLoading(false);
        reread();
        fetchNewest();
        errand.fail(formatMessage({ id: doubt }));
      });
    },
    [begin, fetchNewest, findDoubt, formatMessage, id, reread, sendReply],
  );

  const onMacroRun = useCallback(
    (macro: NoteMacro) => {
      const errand = begin('macro');
      const run$ = drafts.noteOf(id).run(macro, conversationApi.executeActions(id, macro.actions, macro.id));
      run$.subscribe({ complete: errand.end, error: () => {} });
      run$.pipe(answerWithin(LONGEST_DELIVERY_MS)).subscribe({
        next: () => {
          if (section) reread();
        },
        // The note is saved, but the conversation was not assigned or closed with it.
        error: (error) => errand.fail(toText(error)),
      });
    },
    [begin, conversationApi, id, reread, section, toText],
  );

  const onNoteAdd = useCallback(
    (note: NotesEditorValue) => {
      setAddNoteLoading(true);
      const { macroId, macroActions } = note;
      const isSame = (macro?: NoteMacro) => isDeepEqual(macro?.actions, macroActions);
      // Another host's editor keeps no draft, which would tell later whether they still have to run.
      const isKept = isSame(drafts.noteOf(id).value?.macro);
      const unkept =
        !isKept && macroId && macroActions?.length ? { id: macroId, actions: macroActions } : undefined;
      const onAdded = () => {
        const macro = unkept ?? drafts.noteOf(id).unrun.findLast(isSame);
        if (canUseMacro && macro) onMacroRun(macro);
      };
      addNote(id, note.story, { onAdded, onEnd: () => setAddNoteLoading(false) });
    },
    [addNote, canUseMacro, id, onMacroRun],
  );

  const onTypingReply = useCallback(
    (collisionType: CollisionType) =>
      // A letter need not wait for it.
      afterDrawing(() =>
        dispatch(inboxCollisionsActions.pushCollision({ conversationId: id, collisionType })),
      ),
    [dispatch, id],
  );

  return { onMacroRun, answers: { replyLoading, addNoteLoading, onReply, onNoteAdd, onTypingReply } };
};
