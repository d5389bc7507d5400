import { useSelectorFor } from '@/store/core/hooks';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useOwnSpace } from '../../space/useOwnSpace';
import { ConversationResolver, type ResolverProps } from './ConversationResolver';
import { useFetchConversationDetail } from './useFetchConversationDetail';
import { useFetchConversationEntities } from './useFetchConversationEntities';

/** Opens a conversation of the inbox. */
export const EngageConversationResolver = (props: ResolverProps) => {
  const { conversationId } = props;
  const { replyBoxStatus, isReadOnly, askForReplyBox, ...guard } = useFetchConversationDetail(conversationId);
  const entitiesGuard = useFetchConversationEntities(conversationId);
  const conversation = useSelectorFor(
    () => conversationsSelectors.itemById(conversationId),
    [conversationId],
  );
  const isAtHome = useOwnSpace(conversation?.spaceId, 'ConversationDetail', { conversationId });
  if (!isAtHome) return <ActivityIndicatorPage />;
  return (
    <ConversationResolver
      {...props}
      guards={[guard, entitiesGuard]}
      replyBoxStatus={replyBoxStatus}
      isReadOnly={isReadOnly}
      onReplyBoxRetry={askForReplyBox}
    />
  );
};
