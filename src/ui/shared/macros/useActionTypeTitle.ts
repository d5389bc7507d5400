import { useIntl } from '@/i18n/useIntl';
import type { ActionType } from '@/shared/constants/ActionConstants';

/** What an action of a macro does, in a few words. A kind that this app does not know yet has a text too. */
export const useActionTypeTitle = (type: string) => {
  const intl = useIntl();
  return intl.formatMessage(
    { id: 'engage.conversationDetail.replyBox.action' },
    { type: type as ActionType },
  );
};
