import { useEffect, useRef } from 'react';
import { catchError, forkJoin, of } from 'rxjs';
import { NavigationGuardStateType, useNavigationGuardState } from '@/core/hooks/useNavigationGuardState';
import { useAppDispatch, useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';

const { close, fetchItems, open } = conversationMessagesActions;

/**
 * Reads the newest messages and the notes, beside the conversation itself, and the notes again whenever something has
 * happened in it. What cannot be read keeps nobody out: the page shows what is held.
 */
export const useFetchConversationEntities = (conversationId: string) => {
  const dispatch = useAppDispatch();
  const request = useStoreRequest();
  const conversation = useSelectorFor(
    () => conversationsSelectors.itemById(conversationId),
    [conversationId],
  );
  const [guard, setGuard] = useNavigationGuardState(!!conversation);

  useEffect(() => {
    dispatch(open({ id: conversationId }));
    const reading = forkJoin([
      request(entityStoriesActions.fetchItem, conversationId).pipe(catchError(() => of(undefined))),
      request(fetchItems, { id: conversationId }).pipe(catchError(() => of(undefined))),
    ]).subscribe(() => setGuard({ type: NavigationGuardStateType.success }));
    return () => {
      reading.unsubscribe();
      dispatch(close({ id: conversationId }));
    };
  }, [conversationId, dispatch, request, setGuard]);

  // Every reply, new message and change of a colleague moves these.
  const version = conversation && `${conversation.updatedAt} ${conversation.lastMessage?.id}`;
  const readVersion = useRef(version);
  useEffect(() => {
    const isNews = readVersion.current !== undefined && readVersion.current !== version;
    readVersion.current = version;
    if (!isNews || !version) return;
    dispatch(entityStoriesActions.fetchItem(conversationId));
  }, [conversationId, dispatch, version]);

  return guard;
};
