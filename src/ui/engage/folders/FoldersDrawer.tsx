import type { NavFolder } from '@/shared/records/navFolder';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FolderEmptyState } from './FolderEmptyState';
import { type FolderChoice, FolderGroup } from './FolderGroup';

interface Props extends FolderChoice {
  folders: readonly NavFolder[];
}

/** All folders of the inbox. */
export const FoldersDrawer = deepMemo(({ folders, ...choice }: Props) => (
  <>
    {folders.map((folder) => (
      <FolderGroup key={folder.id} folder={folder} divider {...choice} />
    ))}
    <FolderEmptyState type="engage_create_views" />
  </>
));
