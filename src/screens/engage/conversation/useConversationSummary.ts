import { useCallback, useState } from 'react';
import { getApiErrorTitle } from '@/api/http/ApiError';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation } from '@/shared/records/conversation';
import { useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { conversationSummaryActions } from '@/store/engage/conversationSummary/actions';
import { conversationSummarySelectors } from '@/store/engage/conversationSummary/slice';
import { useRequest } from '@/ui/shared/form/useRequest';

/** What the assistant makes of a conversation. It is written once, and again only when the member wants it anew. */
export const useConversationSummary = ({
  id,
  conversationType,
}: Pick<Conversation, 'id' | 'conversationType'>) => {
  const request = useStoreRequest();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const { isBusy, send } = useRequest();
  const item = useSelectorFor(() => conversationSummarySelectors.itemById(id), [id]);
  const isHeld = item !== undefined;
  const [summaryError, setSummaryError] = useState<string>();

  const onSummaryGenerate = useCallback(
    (isRegenerated?: boolean) => {
      // Nothing would answer.
      if (isHeld && !isRegenerated) return;
      send(
        request(conversationSummaryActions.fetchItem, { id, force: isRegenerated }),
        () => {
          setSummaryError(undefined);
          track('Conversation Summary Generated', {
            category: 'Engage',
            props: { conversationType, isRegenerated },
          });
        },
        {
          onFail: (error) => {
            setSummaryError(getApiErrorTitle(error) ?? formatMessage({ id: 'error.default' }));
            return true;
          },
        },
      );
    },
    [conversationType, formatMessage, id, isHeld, request, send, track],
  );

  return { summary: item?.summary, summaryError, isSummaryLoading: isBusy, onSummaryGenerate };
};
