import type { ProjectSectionParams } from '@/screens/routes';
import { ConversationResolver, type ResolverProps } from './ConversationResolver';
import { useFetchSectionConversation } from './useFetchSectionConversation';

interface Props extends ResolverProps {
  section: ProjectSectionParams;
}

/** Opens a conversation of a project, whose members may do less in it. */
export const SectionConversationResolver = (props: Props) => {
  const { navigationState, replyBox, reloadReplyBox } = useFetchSectionConversation(
    props.conversationId,
    props.section,
  );
  return (
    <ConversationResolver
      {...props}
      guards={[navigationState]}
      replyBox={replyBox}
      onReplyBoxRetry={reloadReplyBox}
    />
  );
};
