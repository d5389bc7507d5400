import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { WaitingDialog } from './components/WaitingDialog';

/** Covers the app while the service ends the member's session. */
export const LogoutDialog = deepMemo(({ loading = false }: { loading?: boolean }) => {
  const { formatMessage } = useIntl();
  return <WaitingDialog visible={loading} title={formatMessage({ id: 'user.logout.title' })} />;
});
