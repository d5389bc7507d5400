import { useIntl } from '@/i18n/useIntl';

export const useApprovalTitle = () => useIntl().formatMessage({ id: 'publish.approvalType.title' });
