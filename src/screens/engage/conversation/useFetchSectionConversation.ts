import { useCallback, useEffect, useMemo, useState } from 'react';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import { useIsWriting } from '@/core/drafts/useDraft';
import { useIsFocused } from '@/core/hooks/page';
import {
  failedGuard,
  NavigationGuardStateType,
  useNavigationGuardState,
} from '@/core/hooks/useNavigationGuardState';
import { useIntl } from '@/i18n/useIntl';
import type { ProjectSectionParams } from '@/screens/routes';
import {
  type EngageInboxAccess,
  engageInboxAccessAllowsNotes,
  engageInboxAccessAllowsReply,
  resolveEngageInboxAccess,
} from '@/shared/utils/engageInboxAccess';
import { useAppDispatch, useAppSelector, useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { macrosActions } from '@/store/engage/macros/actions';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { readReplyBox } from './readReplyBox';
import { useCurrentConversation } from './useCurrentConversation';
import { useReplyBoxPatience } from './useReplyBoxPatience';

/** What the member may do in a conversation that a project's section shows. */
export type SectionReplyBoxState =
  { status: 'loading' | 'failed' } | { status: 'loaded'; access: EngageInboxAccess; canUseMacro: boolean };

export type ReplyBoxStatus = SectionReplyBoxState['status'];

const { failed, success } = NavigationGuardStateType;
const {
  fetchSectionConversationMessages,
  readSectionConversation,
  syncSectionThreadCancel,
  syncSectionThreadInit,
} = projectSectionsActions;

/** Finds out how the conversation can be answered, which only the section's rights tell. */
const useSectionReplyBox = (conversationId: string, isReady: boolean) => {
  const dispatch = useAppDispatch();
  const conversationApi = useApiService(ConversationApiService);
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const [replyBox, setReplyBox] = useState<SectionReplyBoxState>({ status: 'loading' });
  const [reloadCount, setReloadCount] = useState(0);
  const reloadReplyBox = useCallback(() => setReloadCount((count) => count + 1), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again when the member wants it
  useEffect(() => {
    if (!isReady) return;
    setReplyBox({ status: 'loading' });
    const fail = () => setReplyBox({ status: 'failed' });
    const asking = readReplyBox(conversationApi, conversationId, fail).subscribe((answer) => {
      const access = resolveEngageInboxAccess(answer);
      const canUseMacro = access === 'moderate' && !!answer?.permissions?.canUseMacro;
      const ownBox = engageInboxAccessAllowsReply(access) ? (answer ?? undefined) : undefined;
      dispatch(conversationsActions.updateOne({ id: conversationId, changes: { replyBox: ownBox } }));
      if (engageInboxAccessAllowsNotes(access)) dispatch(entityStoriesActions.fetchItem(conversationId));
      if (spaceId && canUseMacro) dispatch(macrosActions.fetchItems(spaceId));
      setReplyBox({ status: 'loaded', access, canUseMacro });
    });
    return () => asking.unsubscribe();
  }, [conversationApi, conversationId, dispatch, isReady, reloadCount, spaceId]);
  useReplyBoxPatience(isReady && replyBox.status === 'loading', () => setReplyBox({ status: 'failed' }));

  return { replyBox, reloadReplyBox };
};

/** Reads a conversation by way of a project's section, and follows it there while it is in front. */
export const useFetchSectionConversation = (
  conversationId: string,
  { projectId, sectionId }: ProjectSectionParams,
) => {
  const dispatch = useAppDispatch();
  const request = useStoreRequest();
  const { formatMessage } = useIntl();
  const isFocused = useIsFocused();
  const isHeld = useSelectorFor(() => conversationsSelectors.loadedById(conversationId), [conversationId]);
  const section = useSelectorFor(
    () => projectSectionsSelectors.engageInboxSectionById(sectionId),
    [sectionId],
  );
  const [navigationState, setNavigationState] = useNavigationGuardState();
  const isRead = navigationState.type === success;
  const thread = useMemo(
    () => ({ projectId, sectionId, conversationId }),
    [conversationId, projectId, sectionId],
  );

  useEffect(() => {
    const reading = request(readSectionConversation, thread).subscribe({
      next: () => setNavigationState({ type: success }),
      error: (error: ApiError) =>
        setNavigationState(failedGuard(error, isDeniedApiError(error) ? conversationId : undefined)),
    });
    dispatch(fetchSectionConversationMessages(thread));
    return () => reading.unsubscribe();
  }, [conversationId, dispatch, request, setNavigationState, thread]);

  const reread = useCallback(() => readSectionConversation(thread), [thread]);
  useCurrentConversation(conversationId, isRead, reread);
  useEffect(() => {
    // The inbox may refuse it to a member of the project alone, and then the store lets go of it.
    if (isRead && !isHeld) dispatch(reread());
  }, [dispatch, isHeld, isRead, reread]);

  useEffect(() => {
    if (!isFocused || !isRead) return;
    dispatch(syncSectionThreadInit(thread));
    return () => {
      dispatch(syncSectionThreadCancel(thread));
    };
  }, [dispatch, isFocused, isRead, thread]);

  // Settled or moved by whoever it was: the section shows it no longer, and neither does this screen.
  const isGone =
    (section?.thread.conversationId === conversationId && section.thread.read === 'gone') ||
    !!section?.droppedIds?.includes(conversationId);
  const isWriting = useIsWriting(conversationId);
  useEffect(() => {
    // Nobody is taken away from a text: they can still send it.
    if (!isGone || !isRead || !isFocused || isWriting) return;
    // Whoever was reading must not wonder where it went.
    setNavigationState({ type: failed, message: formatMessage({ id: 'engage.sectionConversationGone' }) });
  }, [formatMessage, isFocused, isGone, isRead, isWriting, setNavigationState]);

  return { navigationState, ...useSectionReplyBox(conversationId, isRead && isHeld) };
};
