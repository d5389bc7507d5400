import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import type { ListSlotProps } from '@/ui/shared/list/ListItem';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';

interface Props {
  priority: boolean;
  onPriorityChange: (isPriority: boolean) => void;
}

export const PriorityAction = deepMemo(({ priority, onPriorityChange }: Props) => (
  <SelectListItem
    title={useIntl().formatMessage({ id: 'engage.conversationDetail.actions.priority.listLabel' })}
    left={(props: ListSlotProps) => <TlWebIcon {...props} name={priority ? 'priority-filled' : 'priority'} />}
    onPress={() => onPriorityChange(!priority)}
  />
));
