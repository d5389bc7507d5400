import { useState } from 'react';
import { useHasUnfinished } from '@/core/drafts/useDraft';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import type { ProjectSectionParams } from '@/screens/routes';
import { ConversationResolver, type ResolverProps } from './ConversationResolver';
import { EngageConversationResolver } from './EngageConversationResolver';
import { useFetchSectionConversation } from './useFetchSectionConversation';

interface Props extends ResolverProps {
  section: ProjectSectionParams;
}

const PENDING: NavigationGuardState = { type: NavigationGuardStateType.pending };

/**
 * Opens a conversation of a project, whose members may do less in it. A colleague may have moved it out of there: whoever
 * has words waiting in it is led on to the inbox, and stays there once they are sent.
 */
export const SectionConversationResolver = ({ section, ...props }: Props) => {
  const { conversationId } = props;
  const { navigationState, replyBox, reloadReplyBox } = useFetchSectionConversation(conversationId, section);
  const hasUnfinished = useHasUnfinished(conversationId);
  const [isInInbox, setInInbox] = useState(false);
  if (!isInInbox && navigationState.goneId && hasUnfinished) setInInbox(true);

  if (isInInbox) return <EngageConversationResolver {...props} />;
  return (
    <ConversationResolver
      {...props}
      section={section}
      guards={[hasUnfinished === undefined ? PENDING : { ...navigationState, goneId: undefined }]}
      replyBox={replyBox}
      onReplyBoxRetry={reloadReplyBox}
    />
  );
};
