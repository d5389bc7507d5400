import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { triggerLightHaptic } from '@/platform/haptics';
import type { Attachment } from '@/shared/records/attachment';
import type { AssociatedMessage } from '@/shared/records/message';
import type { SocialProfile } from '@/shared/records/profile';
import type { Tag } from '@/shared/records/tag';
import {
  getMessageType,
  hasSyncError,
  isParentMessage,
  isPostMessage,
  isPurged,
  isSecondLevelMessage,
} from '@/shared/utils/messages';
import { useSelectorFor } from '@/store/core/hooks';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CollapsedMessage } from './CollapsedMessage';
import { ExpandedMessage } from './ExpandedMessage';
import { NetworkSyncError } from './NetworkSyncError';
import { PostMessage } from './PostMessage';

interface Props {
  message: AssociatedMessage;
  tags: readonly Tag[];
  profiles: readonly SocialProfile[];
  onMediaPreviewOpen?: (media: Attachment[]) => void;
  /** Asks for the actions of the message that was pressed; without it there are none. */
  onPress?: (message: AssociatedMessage) => void;
}

/** The copy in the store is newer than the one that came inside another message. */
const useNewestCopy = (message: AssociatedMessage | undefined) => {
  const id = message?.id;
  return useSelectorFor(() => associatedMessagesSelectors.itemById(id), [id]) ?? message;
};

const useLongPress = (message: AssociatedMessage | undefined, onPress: Props['onPress']) => {
  const open = useCallback(() => {
    if (!message) return;
    triggerLightHaptic();
    onPress?.(message);
  }, [message, onPress]);
  // Of a purged message nothing is left to act on.
  return onPress && message && !isPurged(message) ? open : undefined;
};

/** One message of a thread with its context: what it answers, the post it belongs to, a private answer to it. */
export const Message = deepMemo((props: Props) => {
  const { message, onPress, ...shared } = props;
  const { tags, onMediaPreviewOpen } = shared;
  const parent = useNewestCopy(message.parentMessage);
  const post = useNewestCopy(message.postMessage);
  const [isParentWanted, setIsParentWanted] = useState(false);
  const showParent = useCallback(() => setIsParentWanted(true), []);
  const openActions = useLongPress(message, onPress);
  const openPostActions = useLongPress(post, onPress);

  const hasParent = isParentMessage(message) && parent !== undefined;
  const isParentShown = hasParent && (isParentWanted || parent.isBrandPost === true);
  return (
    <View style={styles.column}>
      {isParentShown && <Message {...shared} message={parent} onPress={onPress} />}
      <View style={styles.column}>
        {isPostMessage(message) && post && (
          <PostMessage
            message={post}
            tags={tags}
            onLongPress={openPostActions}
            onMediaPreviewOpen={onMediaPreviewOpen}
          />
        )}
        {hasSyncError(message) && (
          <NetworkSyncError icon={message.icon} messageType={getMessageType(message)} />
        )}
        {hasParent && !isParentShown && <CollapsedMessage message={parent} onViewParent={showParent} />}
        {!message.syncErrorFromNetwork && (
          <ExpandedMessage
            message={message}
            isSecondLevel={isSecondLevelMessage(message)}
            tags={tags}
            onLongPress={openActions}
            onMediaPreviewOpen={onMediaPreviewOpen}
          />
        )}
      </View>
      {message.privateReplyMessage && (
        <ExpandedMessage
          message={message.privateReplyMessage}
          isPrivateReply
          tags={tags}
          onMediaPreviewOpen={onMediaPreviewOpen}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({ column: { gap: 16 } });
