import { useCallback, useEffect, useState } from 'react';
import { filter, merge, tap } from 'rxjs';
import { useNavigation } from '@/core/hooks/page';
import { usePersistentLoading } from '@/core/hooks/usePersistentLoading';
import { useActions, useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { isOfType } from '@/store/core/operators';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';

const { clear, fetchItems, sync, updateQuery } = inboxConversationsActions;
/** More than a phone shows at once. */
const FEW_ROWS = 20;
const foldersLoadStateSelector = navFoldersSelectors.loadState('engage');

/**
 * Asks for the conversations of the open folder whenever the folder or what is listed of it changes. Tells the member
 * when there is nothing to show, or no more, because the request failed.
 */
export const useFetchEngageFolderConversations = () => {
  const dispatch = useAppDispatch();
  const isFoldersLoaded = useAppSelector(foldersLoadStateSelector)?.loaded;
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const folderId = useAppSelector(engageFoldersSelectors.currentItemId);
  const query = useAppSelector(inboxConversationsSelectors.query);
  const { length: rowCount } = useAppSelector(inboxConversationsSelectors.ids);
  const isLoadedOnce = useAppSelector(inboxConversationsSelectors.loadedOnce);
  const isWhole = useAppSelector(inboxConversationsSelectors.stateLoaded);
  const isLoading = useAppSelector(inboxConversationsSelectors.stateLoading);
  const isEmpty = rowCount === 0;
  const hasFailed = usePageFailure();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another query has emptied the list
  useEffect(() => {
    if (isFoldersLoaded && folderId && spaceId) dispatch(fetchItems(spaceId));
  }, [dispatch, folderId, isFoldersLoaded, query, spaceId]);

  // Nobody scrolls to the end of a list that fits the screen. Whoever clears it gets the next page by itself.
  const ask = useCallback(() => {
    if (spaceId) dispatch(fetchItems(spaceId));
  }, [dispatch, spaceId]);
  const isRunningOut = isLoadedOnce && !isWhole && rowCount < FEW_ROWS;
  usePersistentLoading({ isLoaded: !isRunningOut || isEmpty, isLoading, ask, askAgain: ask });
  // Once only: when that fails, the page says so and offers to try again.
  useEffect(() => {
    if (isRunningOut && isEmpty) ask();
  }, [ask, isEmpty, isRunningOut]);

  return { hasFailed: hasFailed && isEmpty, isCutShort: hasFailed && !isEmpty };
};

/** Whether the last page that was asked for is missing. Only the member's own wish makes them hear of it. */
const usePageFailure = () => {
  const store = useAppStore();
  const navigation = useNavigation();
  const action$ = useActions();
  const toText = useApiErrorText();
  const [hasFailed, setFailed] = useState(false);
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });

  useEffect(() => {
    const starts = merge(
      action$.pipe(
        isOfType(fetchItems),
        filter(({ meta }) => !meta?.isRepeated),
      ),
      action$.pipe(isOfType([clear, updateQuery, fetchItems.success, sync.success])),
    ).subscribe(() => setFailed(false));
    const isEmpty = () => inboxConversationsSelectors.ids(store.getState()).length === 0;
    const failures = action$
      .pipe(
        isOfType(fetchItems.fail),
        tap(() => setFailed(true)),
        // A page further down says so itself. Over a conversation, it would seem to be about that one.
        filter(({ meta }) => isEmpty() && !meta.meta?.isRepeated && navigation.isFocused()),
      )
      .subscribe(({ payload }) => showError(toText(payload)));
    return () => {
      starts.unsubscribe();
      failures.unsubscribe();
    };
  }, [action$, navigation, showError, store, toText]);

  return hasFailed;
};
