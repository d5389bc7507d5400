import { useCallback, useState } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import type { Conversation } from '@/shared/records/conversation';
import { useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { conversationSummaryActions } from '@/store/engage/conversationSummary/actions';
import { conversationSummarySelectors } from '@/store/engage/conversationSummary/slice';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useRequest } from '@/ui/shared/form/useRequest';

/** What the assistant makes of a conversation. It is written once, and again only when the member wants it anew. */
export const useConversationSummary = ({
  id,
  conversationType,
}: Pick<Conversation, 'id' | 'conversationType'>) => {
  const request = useStoreRequest();
  const toText = useApiErrorText();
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
            setSummaryError(toText(error));
            return true;
          },
        },
      );
    },
    [conversationType, id, isHeld, request, send, toText, track],
  );

  return { summary: item?.summary, summaryError, isSummaryLoading: isBusy, onSummaryGenerate };
};
