import { useMemo } from 'react';
import { useAppSelector } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useFocusSync } from '../../space/useFocusSync';

/** Follows the inbox while the calling screen is in front: new conversations, changed ones, and colleagues at them. */
export const useSyncEngageInboxConversations = (isEnabled = true) => {
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const sync = useMemo(
    () =>
      isEnabled && spaceId
        ? {
            start: [inboxConversationsActions.syncInit(spaceId), conversationsActions.syncInit()],
            end: [inboxConversationsActions.syncCancel(spaceId), conversationsActions.syncCancel()],
          }
        : undefined,
    [isEnabled, spaceId],
  );
  useFocusSync(sync);
};
