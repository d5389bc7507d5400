import type { EngageFolderType } from '@/shared/constants/EngageConstants';
import type { NavFolderItem } from '@/shared/records/navFolder';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerItem } from '@/ui/shared/page/DrawerItem';
import { ConversationCount } from '../identity/ConversationCount';

interface Props {
  item: NavFolderItem;
  type?: EngageFolderType;
  openCount?: number | null;
  active?: boolean;
  onPress: () => void;
}

const VIEW_ICONS: Readonly<Record<string, string | undefined>> = {
  all_inbox: 'first-comment',
  assigned_to_me: 'assigned-to',
  shared_with_me: 'team-collaboration',
  priority: 'priority',
};

/** One folder of the inbox with the number of its open conversations. */
export const FolderItem = deepMemo(({ item, type, openCount, active = false, onPress }: Props) => (
  <DrawerItem
    label={item.name}
    {...(type === 'engage_my_views' ? { iconName: VIEW_ICONS[item.id] ?? 'engage' } : { icon: item.icon })}
    active={active}
    badge={
      typeof openCount === 'number' ? <ConversationCount count={openCount} variant="labelLarge" /> : undefined
    }
    onPress={onPress}
  />
));
