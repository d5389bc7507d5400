import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { onPage } from '@/core/hooks/page';
import { useLogger } from '@/core/logger/logger';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useFetchColleagues } from '../notes/useFetchColleagues';
import type { ConversationDetailRouteParams, SpaceStackParamList } from '../routes';
import { EngageConversationResolver } from './conversation/EngageConversationResolver';
import { SectionConversationResolver } from './conversation/SectionConversationResolver';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ConversationDetail'>;

/** Opens one conversation, or leads back when it cannot be had. */
export const ConversationDetailResolvePage = onPage(
  deepMemo(({ route }: Props) => {
    const logger = useLogger();
    const { conversationId, section } = (route.params ?? {}) as Partial<ConversationDetailRouteParams>;

    useEffect(() => {
      logger.debug('>> ConversationDetailResolvePage', route);
    }, [logger, route]);

    useFetchColleagues();

    if (!conversationId) return <ActivityIndicatorPage />;
    // Another conversation begins afresh, with requests of its own.
    return section ? (
      <SectionConversationResolver
        key={`${section.projectId}:${section.sectionId}:${conversationId}`}
        conversationId={conversationId}
        section={section}
      />
    ) : (
      <EngageConversationResolver key={conversationId} conversationId={conversationId} />
    );
  }),
);
