import { useEffect } from 'react';
import {
  catchError,
  combineLatest,
  concat,
  identity,
  type Observable,
  of,
  startWith,
  switchMap,
  timer,
} from 'rxjs';
import {
  type NavigationGuardState,
  NavigationGuardStateType,
  useNavigationGuardState,
} from '@/core/hooks/useNavigationGuardState';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useAppSelector, useAppStore, useStoreRequest } from '@/store/core/hooks';
import { retryLater } from '@/store/core/rereads';
import { contactConversationsActions } from '@/store/engage/contactConversations/actions';
import { contactConversationsSelectors } from '@/store/engage/contactConversations/slice';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';

const NEXT_TRY_MS = 5_000;
const READY: NavigationGuardState = { type: NavigationGuardStateType.success };

/**
 * Reads the notes, tags and conversations of the current contact, and again whenever its record changes. What cannot be
 * read keeps nobody out: the page shows what is held.
 */
export const useFetchContactEntities = (contactId: string) => {
  const store = useAppStore();
  const request = useStoreRequest();
  const current = useAppSelector(contactsSelectors.currentItem, isDeepEqual);
  const contact = current?.id === contactId ? current : undefined;
  const [guard, setGuard] = useNavigationGuardState();

  useEffect(() => {
    if (!contact) return;
    const { id } = contact;
    const state = store.getState();
    const settled = (reading$: Observable<unknown>, isHeld: boolean) =>
      reading$.pipe(
        catchError(() => of(undefined)),
        isHeld ? startWith(undefined) : identity,
      );
    const conversations$ = request(contactConversationsActions.fetchItem, id);
    // Notes and tags are followed. Of these nothing else would tell, and the page would say that there are none.
    const later$ = timer(NEXT_TRY_MS).pipe(
      switchMap(() => conversations$),
      retryLater(),
    );
    const readings = [
      settled(request(entityStoriesActions.fetchItem, id), entityStoriesSelectors.loadedById(id)(state)),
      settled(request(entityTaggingsActions.fetchItem, id), entityTaggingsSelectors.loadedById(id)(state)),
      settled(
        conversations$.pipe(catchError(() => concat(of(undefined), later$))),
        contactConversationsSelectors.loadedById(id)(state),
      ),
    ];
    const reading = combineLatest(readings).subscribe(() => setGuard(READY));
    return () => reading.unsubscribe();
  }, [contact, request, setGuard, store]);

  return guard;
};
