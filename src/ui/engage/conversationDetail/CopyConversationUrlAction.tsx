import { useConfig } from '@/core/config/useConfig';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation } from '@/shared/records/conversation';
import { getConversationUrl } from '@/shared/utils/conversations';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import type { ListSlotProps } from '@/ui/shared/list/ListItem';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';

interface Props {
  conversation: Pick<Conversation, 'id' | 'spaceId'>;
  onCopyCoversationUrl: (url: string) => void;
}

/** Gives out the address under which colleagues find the conversation on the web. */
export const CopyConversationUrlAction = deepMemo(({ conversation, onCopyCoversationUrl }: Props) => {
  const { BASE_SUB_DOMAIN, BASE_DOMAIN } = useConfig();
  return (
    <SelectListItem
      title={useIntl().formatMessage({ id: 'engage.conversationDetail.actions.copyUrl.listLabel' })}
      left={(props: ListSlotProps) => <TlWebIcon {...props} name="link" />}
      onPress={() => onCopyCoversationUrl(getConversationUrl(BASE_SUB_DOMAIN, BASE_DOMAIN, conversation))}
    />
  );
});
