import { useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { SnackbarDuration, useSnackbarV2 } from '../feedback/useSnackbar';

/** Opens a page that a record names, and says so when that is not possible. Only the web counts: others write records. */
export const useOpenWebPage = () => {
  const intl = useIntl();
  const [, showText] = useSnackbarV2({ duration: SnackbarDuration.SHORT });
  return async (url: string) => {
    const isOpen = CommonConstants.HTTP_URL_PATTERN.test(url) && (await openExternalUrl(url));
    if (!isOpen) showText(intl.formatMessage({ id: 'shared.unableToViewLink' }));
  };
};
