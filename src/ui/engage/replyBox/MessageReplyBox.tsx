import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { useDraft } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { CollisionType } from '@/shared/constants/EngageConstants';
import type { Channel } from '@/shared/constants/EntityConstants';
import type { Conversation, ConversationReply, ReplyBox } from '@/shared/records/conversation';
import type { ReplyDraft } from '@/shared/records/draft';
import type { Macro } from '@/shared/records/macro';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import type { OnlineMember } from '@/store/workspace/onlineMembers/actions';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { NoteDraftEditor } from '@/ui/shared/notesEditor/NoteDraftEditor';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import { OlderWords } from '@/ui/shared/notesEditor/OlderWords';
import { Text } from '@/ui/shared/Text';
import { isInputFocused } from '@/ui/shared/textInput/focusedInput';
import { migrateStoredReplyDraft } from './migrateStoredReplyDraft';
import { ReplyBoxForm } from './ReplyBoxForm';

interface MessageReplyBoxHandle {
  /** For hosts that send without `drafts`: true empties what was sent. */
  replySuccess(isSent: boolean): void;
  noteSuccess(isSent: boolean): void;
}

interface MessageReplyBoxProps {
  ref?: Ref<MessageReplyBoxHandle>;
  /** Without a `replyBox` only notes can be written. */
  conversation: Conversation;
  /** Those that fit the conversation's channel; none where macros are not allowed. */
  macros: readonly Macro[];
  canUseMacro?: boolean;
  users: readonly Member[];
  groups: readonly UserGroup[];
  onlineMembers: readonly OnlineMember[];
  replyLoading?: boolean;
  addNoteLoading?: boolean;
  /** Whoever sends them reports failures. A text that was sent leaves its draft by itself. */
  onReply: (reply: ConversationReply) => void;
  onNoteAdd: (note: NotesEditorValue) => void;
  onTypingReply?: (collisionType: CollisionType) => void;
}

const NOBODY: never[] = [];

const isEmpty = ({ text, medias, actions }: ReplyDraft = {}) => !text && !medias?.length && !actions?.length;

/**
 * With which reply box the customer is answered; none while a note is written. That follows the right to answer, and in
 * between the member's choice. While they write it stays as it is: the other text must not come under their finger.
 */
const useShownReplyBox = (replyBox: ReplyBox | undefined, isWriting: (isReplying: boolean) => boolean) => {
  const canPublicReply = !!replyBox?.canPublicReply;
  const [isReplying, setIsReplying] = useState(canPublicReply);
  const [followed, setFollowed] = useState(canPublicReply);
  const latest = useRef(replyBox);
  latest.current = replyBox ?? latest.current;
  if (followed !== canPublicReply) {
    setFollowed(canPublicReply);
    if (!isWriting(isReplying)) setIsReplying(canPublicReply);
  }
  return { canPublicReply, setIsReplying, shownReplyBox: isReplying ? latest.current : undefined };
};

/** The reply box as it is drawn each time. */
export const Inner = ({
  ref,
  conversation: { id, network, replyBox, ...conversation },
  macros,
  canUseMacro = true,
  users,
  groups,
  onlineMembers,
  replyLoading = false,
  addNoteLoading = false,
  onReply,
  onNoteAdd,
  onTypingReply,
}: MessageReplyBoxProps) => {
  const { formatMessage } = useIntl();
  const spaceId = conversation.spaceId ?? '';
  const participants = conversation.participants ?? NOBODY;
  const reply = useDraft(id, 'reply');
  useImperativeHandle(ref, () => ({
    replySuccess: (isSent) => {
      if (isSent) drafts.of(id, 'reply').empty();
    },
    noteSuccess: (isSent) => {
      if (isSent) drafts.noteOf(id).empty();
    },
  }));
  const isWriting = (isReplying: boolean) => {
    if (isInputFocused()) return true;
    if (isReplying) return !isEmpty(reply.value);
    const { macro, ...note } = drafts.noteOf(id).value ?? {};
    return !isEmpty({ ...note, actions: macro?.actions });
  };
  const { canPublicReply, setIsReplying, shownReplyBox } = useShownReplyBox(replyBox, isWriting);
  // Whoever asks for the other text wants to write it. A form that starts anew later on is not asked for.
  const [wantsToWrite, setWantsToWrite] = useState(false);
  useEffect(() => {
    if (wantsToWrite) setWantsToWrite(false);
  }, [wantsToWrite]);
  const turnTo = (isReply: boolean) => {
    setWantsToWrite(true);
    setIsReplying(isReply);
  };

  if (shownReplyBox) {
    const draft = migrateStoredReplyDraft(reply.value);
    return (
      <View>
        <OlderWords recordId={id} kind="reply" />
        <ReplyBoxForm
          key={reply.version}
          autoFocus={wantsToWrite || (reply.goesOn && isInputFocused())}
          conversationId={id}
          spaceId={spaceId}
          replyBox={shownReplyBox}
          socialNetwork={network as Channel}
          macros={macros}
          participants={participants}
          loading={replyLoading || reply.isSending}
          isUnsure={drafts.of(id, 'reply').isUnsure}
          defaultValues={draft && !canUseMacro ? { ...draft, actions: [] } : draft}
          onChange={reply.write}
          onAddNote={() => turnTo(false)}
          onTypingReply={() => onTypingReply?.(CollisionType.Reply)}
          onSubmit={({ medias, actions, ...rest }) =>
            onReply({ ...rest, medias: medias.map((media) => media.id), actions: canUseMacro ? actions : [] })
          }
        />
      </View>
    );
  }
  return (
    <View>
      <View style={styles.header}>
        <Text variant="titleSmall" style={styles.title}>
          {formatMessage({ id: 'engage.conversationDetail.replyBox.internalNote' })}
        </Text>
        {canPublicReply && (
          <Button icon="reply" onPress={() => turnTo(true)}>
            {formatMessage({ id: 'engage.conversationDetail.replyBox.publicReply' })}
          </Button>
        )}
      </View>
      <NoteDraftEditor
        autoFocus={wantsToWrite}
        recordId={id}
        users={users}
        groups={groups}
        onlineMembers={onlineMembers}
        macros={macros}
        participant={participants[0]}
        isMacroActions
        canUseMacro={canUseMacro}
        loading={addNoteLoading}
        onChange={({ story }) => {
          if (story.text.length > 1) onTypingReply?.(CollisionType.Note);
        }}
        onSubmit={onNoteAdd}
      />
    </View>
  );
};

/** Where the member answers the customer or writes a note for the team. */
export const MessageReplyBox = deepMemo(Inner);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingLeft: 16, paddingRight: 4 },
  title: { flex: 1 },
});
