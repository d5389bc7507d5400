import { useCallback, useState } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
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
  const { formatMessage } = useIntl();
  const toText = useApiErrorText();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const item = useSelectorFor(() => conversationSummarySelectors.itemById(id), [id]);
  const isHeld = item !== undefined;
  const summary = item?.summary;
  const [summaryError, setSummaryError] = useState<string>();
  const [isSummaryLoading, setIsSummaryLoading] = useState(false);

  const onSummaryGenerate = useCallback(
    (isRegenerated?: boolean) => {
      if (summary && !isRegenerated) return;
      setIsSummaryLoading(true);
      ask(
        conversationSummaryActions.fetchItem,
        // One that came without a text is held too, and nothing would answer.
        { id, force: isRegenerated || isHeld },
        (answer) => {
          setSummaryError(answer.summary ? undefined : formatMessage({ id: 'error.default' }));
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
    [ask, conversationType, formatMessage, id, isHeld, summary, toText, track],
  );

  return { summary, summaryError, isSummaryLoading, onSummaryGenerate };
};
