import { useCallback } from 'react';
import type { ApiError } from '@/api/http/ApiError';
import { useIsPageInFront } from '@/core/hooks/useIsPageInFront';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';

/** What the member has to know, or to decide, before a post goes out. */
export const useSendingAlerts = () => {
  const { formatMessage } = useIntl();
  const toText = useApiErrorText();
  const isInFront = useIsPageInFront();

  const ask = useCallback(
    (title: string, message: string, agreement: string, onAgree: () => void) =>
      showAlert({
        title,
        message,
        cancelable: true,
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel' },
          { text: agreement, onPress: () => isInFront() && onAgree() },
        ],
      }),
    [formatMessage, isInFront],
  );

  /** Its time has passed: it would be published the moment it is sent. */
  const askBeforePublishing = useCallback(
    (onAgree: () => void) =>
      ask(
        formatMessage({ id: 'postDetail.sendNow.alert.title' }),
        formatMessage({ id: 'postDetail.sendNow.alert.message' }),
        formatMessage({ id: 'compose.publishNow' }),
        onAgree,
      ),
    [ask, formatMessage],
  );

  const askBeforeAnotherVersion = useCallback(
    (onAgree: () => void) =>
      ask(
        formatMessage({ id: 'compose.earlierVersion.title' }),
        formatMessage({ id: 'compose.earlierVersion.message' }),
        formatMessage({ id: 'compose.earlierVersion.send' }),
        onAgree,
      ),
    [ask, formatMessage],
  );

  const askBeforeReplacing = useCallback(
    (onAgree: () => void) =>
      ask(
        formatMessage({ id: 'compose.changedByOthers.title' }),
        formatMessage({ id: 'compose.changedByOthers.message' }),
        formatMessage({ id: 'compose.changedByOthers.replace' }),
        onAgree,
      ),
    [ask, formatMessage],
  );

  /** Its tile stands on a page that the member has left. */
  const askBeforeLeavingOutMedia = useCallback(
    (onAgree: () => void, onCancel: () => void) =>
      showAlert({
        title: formatMessage({ id: 'compose.mediaFailed.title' }),
        message: formatMessage({ id: 'compose.mediaFailed.message' }),
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel', onPress: onCancel },
          {
            text: formatMessage({ id: 'compose.mediaFailed.goOn' }),
            onPress: () => (isInFront() ? onAgree() : onCancel()),
          },
        ],
      }),
    [formatMessage, isInFront],
  );

  const tellFailure = useCallback(
    (error: ApiError) =>
      showAlert({
        title: formatMessage({ id: 'compose.error.title' }),
        message: toText(error),
        buttons: [{ text: formatMessage({ id: 'compose.editPost' }) }],
      }),
    [formatMessage, toText],
  );

  return {
    askBeforePublishing,
    askBeforeAnotherVersion,
    askBeforeReplacing,
    askBeforeLeavingOutMedia,
    tellFailure,
  };
};
