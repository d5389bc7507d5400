import { ConversationResolver, type ResolverProps } from './ConversationResolver';
import { useFetchConversationDetail } from './useFetchConversationDetail';
import { useFetchConversationEntities } from './useFetchConversationEntities';

/** Opens a conversation of the inbox. */
export const EngageConversationResolver = (props: ResolverProps) => {
  const { guard, replyBoxStatus, askForReplyBox } = useFetchConversationDetail(props.conversationId);
  const entitiesGuard = useFetchConversationEntities(props.conversationId);
  return (
    <ConversationResolver
      {...props}
      guards={[guard, entitiesGuard]}
      replyBoxStatus={replyBoxStatus}
      onReplyBoxRetry={askForReplyBox}
    />
  );
};
