import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import {
  type NavigationGuardState,
  NavigationGuardStateType,
  useValidateAllNavigationGuards,
} from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { ConversationDetailPage, type ConversationDetailPageProps } from './ConversationDetailPage';

export interface ResolverProps {
  conversationId: string;
  /** Takes the reason, where there is one. */
  onFailed: (message?: string) => void;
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

  const [{ type, message }] = guards;
  useFocusEffect(
    useCallback(() => {
      if (type === NavigationGuardStateType.failed) onFailed(message);
    }, [message, onFailed, type]),
  );

  if (!isReady || !conversation) return <ActivityIndicatorPage />;
  return <ConversationDetailPage {...page} conversation={conversation} />;
};
