import {
  type NavigationGuardState,
  useValidateAllNavigationGuards,
} from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useLeaveWhenFailed } from '../../useLeaveWhenFailed';
import { ConversationDetailPage, type ConversationDetailPageProps } from './ConversationDetailPage';

export interface ResolverProps {
  conversationId: string;
  /** In place of the way back, when there is nothing to show. */
  onFailed?: () => void;
}

interface Props extends ResolverProps, Omit<ConversationDetailPageProps, 'conversation'> {
  /** The first one decides: when it fails, there is nothing to show. */
  guards: NavigationGuardState[];
}

/** Shows a conversation once all that it needs is there. */
export const ConversationResolver = ({ conversationId, guards, onFailed, ...page }: Props) => {
  const conversation = useSelectorFor(
    () => conversationsSelectors.itemById(conversationId),
    [conversationId],
  );
  const isReady = useValidateAllNavigationGuards(...guards);

  useLeaveWhenFailed(guards[0], onFailed);

  if (!isReady || !conversation) return <ActivityIndicatorPage />;
  return <ConversationDetailPage {...page} conversation={conversation} />;
};
