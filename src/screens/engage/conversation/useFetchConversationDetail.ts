import { useEffect, useMemo, useState } from 'react';
import { catchError, EMPTY, map, of, switchMap } from 'rxjs';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useAppDispatch, useAppSelector, useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { macrosActions } from '@/store/engage/macros/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useCurrentConversation } from './useCurrentConversation';

const { fetchItem, updateOne } = conversationsActions;

/**
 * Reads the conversation and marks it as read. One that is held shows at once, meanwhile. The guard fails when the service
 * does not hand it out, or no longer does.
 */
export const useFetchConversationDetail = (conversationId: string) => {
  const dispatch = useAppDispatch();
  const request = useStoreRequest();
  const toText = useApiErrorText();
  const conversationApi = useApiService(ConversationApiService);
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const isHeld = useSelectorFor(() => conversationsSelectors.loadedById(conversationId), [conversationId]);
  const error = useSelectorFor(() => conversationsSelectors.read(conversationId), [conversationId])?.error;
  // The error of an earlier opening tells nothing about this one.
  const [isAsked, setIsAsked] = useState(false);
  const [isReplyBoxKnown, setIsReplyBoxKnown] = useState(false);

  useEffect(() => {
    const askForReplyBox = () =>
      conversationApi.getReplyBox(conversationId).pipe(
        catchError(() => of(null)),
        map((replyBox) => {
          dispatch(updateOne({ id: conversationId, changes: { replyBox: replyBox ?? undefined } }));
        }),
      );
    const reading = request(fetchItem, { id: conversationId, isRead: true })
      .pipe(
        switchMap((conversation) => (Object.hasOwn(conversation, 'replyBox') ? EMPTY : askForReplyBox())),
        catchError(() => EMPTY),
      )
      .subscribe({ complete: () => setIsReplyBoxKnown(true) });
    setIsAsked(true);
    return () => reading.unsubscribe();
  }, [conversationApi, conversationId, dispatch, request]);

  useCurrentConversation(conversationId, isHeld);
  useEffect(() => {
    if (isHeld && spaceId) dispatch(macrosActions.fetchItems(spaceId));
  }, [dispatch, isHeld, spaceId]);

  const guard = useMemo<NavigationGuardState>(() => {
    if (isHeld) return { type: NavigationGuardStateType.success };
    if (!isAsked || !error) return { type: NavigationGuardStateType.pending };
    return { type: NavigationGuardStateType.failed, message: toText(error) };
  }, [error, isAsked, isHeld, toText]);
  return { guard, isReplyBoxKnown };
};
