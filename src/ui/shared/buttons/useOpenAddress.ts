import { useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import { SnackbarDuration, useSnackbarV2 } from '../feedback/useSnackbar';

/** Opens an address that a record names, and says so when that is not possible. */
export const useOpenAddress = () => {
  const intl = useIntl();
  const [, showText] = useSnackbarV2({ duration: SnackbarDuration.SHORT });
  return async (url: string) => {
    if (!(await openExternalUrl(url))) showText(intl.formatMessage({ id: 'shared.unableToViewLink' }));
  };
};
