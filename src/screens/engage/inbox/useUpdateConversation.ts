import { useCallback } from 'react';
import { type ApiError, getApiErrorTitle } from '@/api/http/ApiError';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import type { ConversationState } from '@/shared/records/conversation';
import { useStoreRequest } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';

type ConversationUpdate = { state: ConversationState } | { isPriority: boolean };

/** How a row of a list changes its conversation. `source` names the list. */
export const useUpdateConversation = (source: 'sidenav' | 'projectSection') => {
  const request = useStoreRequest();
  const { track } = useAnalytics();
  const { formatMessage } = useIntl();
  const [ApiErrorSnackbar, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const defaultError = formatMessage({ id: 'error.default' });

  // Each change is waited for by itself: who clears an inbox swipes faster than a request is answered.
  const updateConversation = useCallback(
    (params: ConversationUpdate, id: string, conversationType?: string) => {
      request(conversationsActions.simplePatch, { id, params }).subscribe({
        next: () => {
          if ('state' in params) {
            track('Engage Conversation State Changed', {
              category: 'Engage',
              props: { source, conversationType, count: 1, state: params.state },
            });
          } else {
            track('Engage Conversation Priority Updated', {
              category: 'Engage',
              props: { conversationType, priority: params.isPriority },
            });
          }
        },
        error: (error: ApiError) => showError(getApiErrorTitle(error) ?? defaultError),
      });
    },
    [defaultError, request, showError, source, track],
  );
  return { updateConversation, ApiErrorSnackbar };
};
