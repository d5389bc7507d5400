import { useCallback, useEffect, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import {
  failedGuard,
  type NavigationGuardState,
  NavigationGuardStateType,
} from '@/core/hooks/useNavigationGuardState';
import { useAppDispatch, useAppSelector, useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { macrosActions } from '@/store/engage/macros/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { readReplyBox } from './readReplyBox';
import { useCurrentConversation } from './useCurrentConversation';
import type { ReplyBoxStatus } from './useFetchSectionConversation';
import { useReplyBoxPatience } from './useReplyBoxPatience';

const { fetchItem, updateOne } = conversationsActions;

/**
 * Reads the conversation. One that is held shows at once, meanwhile. The guard fails when the service
 * does not hand it out, or no longer does.
 */
export const useFetchConversationDetail = (
  conversationId: string,
): NavigationGuardState & {
  replyBoxStatus: ReplyBoxStatus;
  isReadOnly: boolean;
  askForReplyBox: () => void;
} => {
  const dispatch = useAppDispatch();
  const request = useStoreRequest();
  const conversationApi = useApiService(ConversationApiService);
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const conversation = useSelectorFor(
    () => conversationsSelectors.itemById(conversationId),
    [conversationId],
  );
  const isHeld = !!conversation;
  const error = useSelectorFor(() => conversationsSelectors.read(conversationId), [conversationId])?.error;
  // The error of an earlier opening tells nothing about this one.
  const [isAsked, setIsAsked] = useState(false);
  const [replyBoxStatus, setReplyBoxStatus] = useState<ReplyBoxStatus>('loading');
  // Until the next answer: one that fails or is on its way takes nothing away, and gives nothing back.
  const [isReadOnly, setReadOnly] = useState(false);

  const asking = useRef<Subscription>(undefined);
  const askForReplyBox = useCallback(() => {
    setReplyBoxStatus('loading');
    asking.current?.unsubscribe();
    // Until it is there, the customer cannot be answered, but the team can leave notes.
    const fail = () => setReplyBoxStatus('failed');
    asking.current = readReplyBox(conversationApi, conversationId, fail).subscribe((replyBox) => {
      dispatch(updateOne({ id: conversationId, changes: { replyBox: replyBox ?? undefined } }));
      setReplyBoxStatus('loaded');
      setReadOnly(replyBox === undefined);
    });
  }, [conversationApi, conversationId, dispatch]);

  useEffect(() => {
    const reading = request(fetchItem, { id: conversationId }).subscribe({
      next: (answer) => {
        if (Object.hasOwn(answer, 'replyBox')) setReplyBoxStatus('loaded');
        else askForReplyBox();
      },
      error: (failure: ApiError) => {
        if (isDeniedApiError(failure)) setReplyBoxStatus('failed');
        else askForReplyBox();
      },
    });
    setIsAsked(true);
    return () => {
      reading.unsubscribe();
      asking.current?.unsubscribe();
    };
  }, [askForReplyBox, conversationId, request]);

  useReplyBoxPatience(isHeld && replyBoxStatus === 'loading', () => setReplyBoxStatus('failed'));

  // Where the network gives a reply only so much time, each message of the customer gives it anew.
  const { lastMessage, replyBox } = conversation ?? {};
  const givesTime = !!replyBox?.messengerReplyWindowEndAt && !!lastMessage?.isInbound;
  const lastId = lastMessage?.id;
  const knownId = useRef(lastId);
  useEffect(() => {
    const isNews = knownId.current !== undefined && knownId.current !== lastId;
    knownId.current = lastId;
    if (isNews && givesTime) askForReplyBox();
  }, [askForReplyBox, givesTime, lastId]);

  useCurrentConversation(conversationId, isHeld);
  useEffect(() => {
    if (isHeld && spaceId) dispatch(macrosActions.fetchItems(spaceId));
  }, [dispatch, isHeld, spaceId]);

  const status = {
    replyBoxStatus: conversation?.replyBox ? 'loaded' : replyBoxStatus,
    isReadOnly,
    askForReplyBox,
  } as const;
  if (isHeld) return { ...status, type: NavigationGuardStateType.success };
  if (!isAsked || !error) return { ...status, type: NavigationGuardStateType.pending };
  return {
    ...status,
    ...failedGuard(error, isDeniedApiError(error) ? conversationId : undefined),
  };
};
