import { useCallback, useEffect, useRef, useState } from 'react';
import { useIsDraftBegun } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import type { Sentiment } from '@/shared/constants/EntityConstants';
import type { Attachment } from '@/shared/records/attachment';
import type { Macro, MacroAction } from '@/shared/records/macro';
import type { AssociatedMessage, MessageActionData } from '@/shared/records/message';
import type { SocialProfile } from '@/shared/records/profile';
import type { Story } from '@/shared/records/story';
import type { Tag } from '@/shared/records/tag';
import { isPurged, withoutPublicActions, withPrivateReply } from '@/shared/utils/messages';
import { useSelectorFor } from '@/store/core/hooks';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CommentItem } from '@/ui/shared/notes/CommentItem';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { MessageActions } from '../messageActions/MessageActions';
import { Message } from './Message';
import { isThreadMessage, type ThreadEntry } from './threadEntry';

/** What the entries of a thread share. Handlers count by identity: stable ones redraw one entry, others all. */
export interface ThreadItemProps {
  profiles: readonly SocialProfile[];
  tags: readonly Tag[];
  /** Those that can be used on this conversation. */
  macros: readonly Macro[];
  isHipaaCompliant?: boolean;
  /** Nothing is offered that the customer or the network would see. */
  isReadOnly?: boolean;
  onMediaPreviewOpen?: (media: Attachment[]) => void;
  /** Without it, messages offer no actions at all. */
  onMessageAction?: (messageId: string, messageType: string | undefined, data: MessageActionData) => void;
  onTranslate?: (text: string, messageType: string | undefined) => void;
  onSentimentChange?: (messageId: string, sentiment: Sentiment) => void;
  onTagsUpdate?: (messageId: string, tagIds: string[]) => void;
  onSelectMacroActions?: (messageId: string, macroId: string, actions: MacroAction[]) => void;
  onCopyText?: (text: string) => void;
  onDeleteStory?: (story: Story) => void;
}

interface SheetProps extends ThreadItemProps {
  /** The message as it was when it was pressed. */
  pressed: AssociatedMessage;
  /** Closes the sheet; false when it was closing already. */
  close: () => boolean;
}

/** From the first letter on, until the sheet closes: who deletes their words may be about to write others. */
const useIsAnsweringPrivately = (messageId: string) => {
  const isBegun = useIsDraftBegun(messageId, 'privateReply');
  const [wasBegun, setWasBegun] = useState(isBegun);
  if (isBegun && !wasBegun) setWasBegun(true);
  return isBegun || wasBegun;
};

const MessageActionsSheet = ({ pressed, close, ...props }: SheetProps) => {
  const { id } = pressed;
  // A colleague may change it while the sheet is open.
  const newest = useSelectorFor(() => associatedMessagesSelectors.itemById(id), [id]) ?? pressed;
  const allowed = props.isReadOnly ? withoutPublicActions(newest) : newest;
  // A colleague may have answered meanwhile, or the customer taken it back: then the service says so.
  const message = useIsAnsweringPrivately(id) ? withPrivateReply(allowed) : allowed;
  const { messageType, content } = message;
  const isGone = isPurged(message);
  useEffect(() => {
    if (isGone) close();
  }, [close, isGone]);
  // A second tap while the sheet closes must not send anything twice.
  const once =
    <Args extends unknown[]>(report: (...args: Args) => void) =>
    (...args: Args) => {
      if (close()) report(...args);
    };
  const act = once((data: MessageActionData) => props.onMessageAction?.(id, messageType, data));
  return (
    <MessageActions
      message={message}
      profiles={props.profiles}
      tags={props.tags}
      macros={props.macros}
      isHipaaCompliant={!props.isReadOnly && !!props.isHipaaCompliant}
      onMessageAction={act}
      onMessageDelete={(deleteContext) => act({ action: 'DELETE', deleteContext })}
      onTranslate={once(() => props.onTranslate?.(content?.text ?? '', messageType))}
      onSelectedMacro={once((macro) => props.onSelectMacroActions?.(id, macro.id, macro.actions ?? []))}
      onSentimentChange={once((sentiment) => props.onSentimentChange?.(id, sentiment))}
      onTagsUpdate={once((tagIds) => props.onTagsUpdate?.(id, tagIds))}
      onCopyText={once((text) => props.onCopyText?.(text))}
    />
  );
};

const MessageItem = ({ message, ...props }: ThreadItemProps & { message: AssociatedMessage }) => {
  const intl = useIntl();
  const { ref, present, dismiss } = useBottomSheet();
  // Not always the entry itself: it also shows what it answers, and its post.
  const [pressed, setPressed] = useState<AssociatedMessage>();
  const isOpen = useRef(false);
  const open = useCallback(
    (target: AssociatedMessage) => {
      isOpen.current = true;
      setPressed(target);
      present();
    },
    [present],
  );
  const close = useCallback(() => {
    const wasOpen = isOpen.current;
    isOpen.current = false;
    dismiss();
    return wasOpen;
  }, [dismiss]);
  return (
    <>
      <Message
        message={message}
        profiles={props.profiles}
        tags={props.tags}
        onMediaPreviewOpen={props.onMediaPreviewOpen}
        onPress={props.onMessageAction && open}
      />
      <BottomSheet ref={ref} title={intl.formatMessage({ id: 'engage.conversationDetail.messageActions' })}>
        {pressed && <MessageActionsSheet {...props} pressed={pressed} close={close} />}
      </BottomSheet>
    </>
  );
};

/** One entry of a thread: a message with its actions, or a note. */
export const MessageListItem = deepMemo(({ item, ...props }: ThreadItemProps & { item: ThreadEntry }) =>
  isThreadMessage(item) ? (
    <MessageItem {...props} message={item} />
  ) : (
    <CommentItem
      value={item}
      widthConstrained
      onMediaPreviewOpen={props.onMediaPreviewOpen}
      onDelete={props.onDeleteStory && (() => props.onDeleteStory?.(item))}
    />
  ),
);
