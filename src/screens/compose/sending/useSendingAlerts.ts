import { useCallback } from 'react';
import { useIsPageInFront } from '@/core/hooks/useIsPageInFront';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';

const QUESTIONS = {
  /** Its time has passed: it would be published the moment it is sent. */
  isOverdue: ['postDetail.sendNow.alert.title', 'postDetail.sendNow.alert.message', 'compose.publishNow'],
  isEarlierVersionOut: [
    'compose.earlierVersion.title',
    'compose.earlierVersion.message',
    'compose.earlierVersion.send',
  ],
  isChangedByOthers: [
    'compose.changedByOthers.title',
    'compose.changedByOthers.message',
    'compose.changedByOthers.replace',
  ],
  isNotEditable: ['compose.error.title', 'compose.notEditable', 'compose.createPost'],
} as const;

/** What the post would go out without. */
const LEFT_OUT = {
  media: ['compose.mediaFailed.title', 'compose.mediaFailed.message', 'compose.mediaFailed.goOn'],
  texts: ['compose.textsUnsaved.title', 'compose.textsUnsaved.message', 'compose.textsUnsaved.goOn'],
} as const;

/** What the member has to know, or to decide, before a post goes out. */
export const useSendingAlerts = () => {
  const { formatMessage } = useIntl();
  const isInFront = useIsPageInFront();

  const ask = useCallback(
    (question: keyof typeof QUESTIONS, onAgree: () => void) => {
      const [title, message, agreement] = QUESTIONS[question];
      showAlert({
        title: formatMessage({ id: title }),
        message: formatMessage({ id: message }),
        cancelable: true,
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel' },
          { text: formatMessage({ id: agreement }), onPress: () => isInFront() && onAgree() },
        ],
      });
    },
    [formatMessage, isInFront],
  );

  /** Its tile stands on a page that the member has left. */
  const askBeforeLeavingOut = useCallback(
    (what: keyof typeof LEFT_OUT, onAgree: () => void, onCancel: () => void) => {
      const [title, message, agreement] = LEFT_OUT[what];
      showAlert({
        title: formatMessage({ id: title }),
        message: formatMessage({ id: message }),
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel', onPress: onCancel },
          {
            text: formatMessage({ id: agreement }),
            onPress: () => (isInFront() ? onAgree() : onCancel()),
          },
        ],
      });
    },
    [formatMessage, isInFront],
  );

  const tellFailure = useCallback(
    (why: string) =>
      showAlert({
        title: formatMessage({ id: 'compose.error.title' }),
        message: why,
        buttons: [{ text: formatMessage({ id: 'compose.editPost' }) }],
      }),
    [formatMessage],
  );

  return { ask, askBeforeLeavingOut, tellFailure };
};
