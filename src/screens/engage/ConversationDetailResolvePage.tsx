import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useEffect } from 'react';
import { useLogger } from '@/core/logger/logger';
import { useAppDispatch } from '@/store/core/hooks';
import { membersActions } from '@/store/workspace/members/actions';
import { userGroupsActions } from '@/store/workspace/userGroups/actions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { leaveScreen } from '../leaveScreen';
import type { ConversationDetailRouteParams, SpaceStackParamList } from '../routes';
import { EngageConversationResolver } from './conversation/EngageConversationResolver';
import { SectionConversationResolver } from './conversation/SectionConversationResolver';

type Props = NativeStackScreenProps<SpaceStackParamList, 'ConversationDetail'>;

/** Opens one conversation, or leads back when it cannot be had. */
export const ConversationDetailResolvePage = deepMemo(({ navigation, route }: Props) => {
  const dispatch = useAppDispatch();
  const logger = useLogger();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const { conversationId, section } = (route.params ?? {}) as Partial<ConversationDetailRouteParams>;

  useEffect(() => {
    logger.debug('>> ConversationDetailResolvePage', route);
  }, [logger, route]);

  useEffect(() => {
    dispatch(membersActions.fetchActiveSpaceItems());
    dispatch(userGroupsActions.fetchActiveOrgItems());
  }, [dispatch]);

  const leave = useCallback(
    (message?: string) => {
      if (message) showError(message);
      leaveScreen(navigation);
    },
    [navigation, showError],
  );

  if (!conversationId) return <ActivityIndicatorPage />;
  // Another conversation begins afresh, with requests of its own.
  return section ? (
    <SectionConversationResolver
      key={`${section.projectId}:${section.sectionId}:${conversationId}`}
      conversationId={conversationId}
      section={section}
      onFailed={leave}
    />
  ) : (
    <EngageConversationResolver key={conversationId} conversationId={conversationId} onFailed={leave} />
  );
});
