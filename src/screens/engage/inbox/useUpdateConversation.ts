import { useCallback } from 'react';
import type { ApiError } from '@/api/http/ApiError';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import type { ConversationState } from '@/shared/records/conversation';
import { useStoreRequest } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { trackConversationUpdate } from '../trackConversation';

type ConversationUpdate = { state: ConversationState } | { isPriority: boolean };

/** How a row of a list changes its conversation. `source` names the list. */
export const useUpdateConversation = (source: 'sidenav' | 'projectSection') => {
  const request = useStoreRequest();
  const { track } = useAnalytics();
  const toText = useApiErrorText();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });

  // Each change is waited for by itself: who clears an inbox swipes faster than a request is answered.
  return useCallback(
    (params: ConversationUpdate, id: string, conversationType?: string) => {
      request(conversationsActions.simplePatch, { id, params }).subscribe({
        next: () => trackConversationUpdate(track, params, conversationType, source),
        error: (error: ApiError) => showError(toText(error)),
      });
    },
    [request, showError, source, toText, track],
  );
};
