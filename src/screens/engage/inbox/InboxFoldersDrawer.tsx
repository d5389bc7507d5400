import { useAppSelector } from '@/store/core/hooks';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { FoldersDrawer } from '@/ui/engage/folders/FoldersDrawer';
import { DrawerWrapper } from '@/ui/shared/page/DrawerWrapper';

const foldersSelector = navFoldersSelectors.navFolders('engage');

/** The folders of the inbox with their counts, which change while the drawer is closed. */
export const InboxFoldersDrawer = ({ onFolderSelected }: { onFolderSelected: (itemId: string) => void }) => (
  <DrawerWrapper>
    <FoldersDrawer
      folders={useAppSelector(foldersSelector)}
      openCounts={useAppSelector(engageFoldersSelectors.openCountsMap)}
      selectedFolderId={useAppSelector(engageFoldersSelectors.currentItemId)}
      onFolderSelected={onFolderSelected}
    />
  </DrawerWrapper>
);
