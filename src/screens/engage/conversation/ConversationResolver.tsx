import {
  type NavigationGuardState,
  useValidateAllNavigationGuards,
} from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useHeldWhileWriting } from '../../useHeldWhileWriting';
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
  const [first, ...others] = guards;
  const { held, guard } = useHeldWhileWriting(conversationId, conversation, first);
  const isReady = useValidateAllNavigationGuards(guard, ...others);

  useLeaveWhenFailed(guard, onFailed);

  if (!isReady || !held) return <ActivityIndicatorPage />;
  return <ConversationDetailPage {...page} conversation={held} />;
};
