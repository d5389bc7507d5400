import { useCallback, useState } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import type { Conversation } from '@/shared/records/conversation';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationSummaryActions } from '@/store/engage/conversationSummary/actions';
import { conversationSummarySelectors } from '@/store/engage/conversationSummary/slice';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';

/** What the assistant makes of a conversation. It is written once, and again only when the member wants it anew. */
export const useConversationSummary = ({
  id,
  conversationType,
}: Pick<Conversation, 'id' | 'conversationType'>) => {
  const toText = useApiErrorText();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const item = useSelectorFor(() => conversationSummarySelectors.itemById(id), [id]);
  const isHeld = item !== undefined;
  const [summaryError, setSummaryError] = useState<string>();
  const [isSummaryLoading, setIsSummaryLoading] = useState(false);

  const onSummaryGenerate = useCallback(
    (isRegenerated?: boolean) => {
      // Nothing would answer.
      if (isHeld && !isRegenerated) return;
      setIsSummaryLoading(true);
      ask(
        conversationSummaryActions.fetchItem,
        { id, force: isRegenerated },
        () => {
          setSummaryError(undefined);
          track('Conversation Summary Generated', {
            category: 'Engage',
            props: { conversationType, isRegenerated },
          });
        },
        {
          onFail: (error) => setSummaryError(toText(error)),
          onEnd: () => setIsSummaryLoading(false),
        },
      );
    },
    [ask, conversationType, id, isHeld, toText, track],
  );

  return { summary: item?.summary, summaryError, isSummaryLoading, onSummaryGenerate };
};
