import { useCallback, useState } from 'react';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { getApiErrorTitle, toApiError } from '@/api/http/ApiError';
import { useOneAtATime } from '@/core/hooks/useOneAtATime';
import { useIntl } from '@/i18n/useIntl';

/** Has the service rewrite a text. Only the newest wish counts: an earlier answer never takes its place. */
export const useTextTransform = (inputText: string) => {
  const conversationApi = useApiService(ConversationApiService);
  const { formatMessage } = useIntl();
  const { isBusy: loading, start } = useOneAtATime();
  const [{ completionText, error }, setOutcome] = useState<{ completionText?: string; error?: string }>({});

  const transform = useCallback(
    (promptKey: string, languageCode?: string) => {
      setOutcome({});
      if (!inputText) return;
      const showError = (failure: unknown) => {
        const error = toApiError(failure);
        // Without a body of the service, only the failure itself tells what went wrong.
        const reason = typeof error.error?.title === 'string' ? getApiErrorTitle(error) : error.message;
        setOutcome({ error: reason || formatMessage({ id: 'error.default' }) });
      };
      start(
        conversationApi.openAiTextCompletion({ promptKey, inputText, languageCode }),
        {
          // Another host's service may hand over its whole answer.
          next: (answer?: string | { completionText?: string } | null) =>
            setOutcome({ completionText: typeof answer === 'object' ? answer?.completionText : answer }),
          error: showError,
        },
        true,
      );
    },
    [conversationApi, formatMessage, inputText, start],
  );

  return { loading, completionText, error, transform };
};
