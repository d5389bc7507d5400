import * as Clipboard from 'expo-clipboard';
import { useCallback } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { shareText } from '@/platform/shareText';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';

/** Hands texts over to the clipboard or to other apps, and tells the member what has become of them. */
export const useCopyText = () => {
  const { formatMessage } = useIntl();
  const [, showCopied] = useSnackbarV2();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });

  const tell = useCallback(
    (copying: Promise<boolean | undefined>) => {
      copying.then(
        (isCopied) => isCopied !== false && showCopied(formatMessage({ id: 'copyToClipboard' })),
        () => showError(formatMessage({ id: 'error.default' })),
      );
    },
    [formatMessage, showCopied, showError],
  );
  const copy = useCallback((text: string) => tell(Promise.resolve(Clipboard.setStringAsync(text))), [tell]);
  const share = useCallback((text: string) => tell(shareText(text)), [tell]);

  return { copy, share };
};
