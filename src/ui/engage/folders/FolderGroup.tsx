import type { NavFolder } from '@/shared/records/navFolder';
import { navFolderItemToFolderType } from '@/shared/utils/inboxQueries';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerSection } from '@/ui/shared/page/DrawerSection';
import { FolderEmptyState } from './FolderEmptyState';
import { FolderItem } from './FolderItem';

export interface FolderChoice {
  /** Numbers of open conversations by the id of the folder's item. */
  openCounts?: Readonly<Record<string, number>>;
  selectedFolderId?: string | null;
  onFolderSelected: (itemId: string) => void;
}

interface Props extends FolderChoice {
  folder: NavFolder;
  divider?: boolean;
}

/** Folders that belong together. */
export const FolderGroup = deepMemo(
  ({ folder, openCounts, selectedFolderId, onFolderSelected, divider = false }: Props) => {
    const { kind, name, icon, items } = folder;
    return (
      <DrawerSection {...(kind !== 'ROOT' && { title: name, icon })} divider={divider}>
        {items?.length ? (
          items.map((item) => (
            <FolderItem
              key={item.id}
              item={item}
              type={navFolderItemToFolderType(item.systemNavFolderId)}
              openCount={openCounts?.[item.id]}
              active={item.id === selectedFolderId}
              onPress={() => onFolderSelected(item.id)}
            />
          ))
        ) : (
          <FolderEmptyState />
        )}
      </DrawerSection>
    );
  },
);
