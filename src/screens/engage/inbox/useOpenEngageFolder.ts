import { useCallback } from 'react';
import { useAppDispatch } from '@/store/core/hooks';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { navFoldersActions } from '@/store/engage/navFolders/actions';

/** Opens the folder with this item. The list is read anew, also when it is the open one. */
export const useOpenEngageFolder = () => {
  const dispatch = useAppDispatch();
  return useCallback(
    (itemId: string) => {
      dispatch(navFoldersActions.setCurrentItemId({ navArea: 'engage', itemId }));
      dispatch(inboxConversationsActions.updateCurrentEngageFolder(itemId));
    },
    [dispatch],
  );
};
