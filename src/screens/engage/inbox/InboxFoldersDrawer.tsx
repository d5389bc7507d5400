import { useCallback } from 'react';
import { useAppSelector } from '@/store/core/hooks';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { FoldersDrawer } from '@/ui/engage/folders/FoldersDrawer';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerWrapper } from '@/ui/shared/page/DrawerWrapper';
import { useOpenEngageFolder } from './useOpenEngageFolder';

const foldersSelector = navFoldersSelectors.navFolders('engage');

/** The folders of the inbox with their counts, which change while the drawer is closed. */
export const InboxFoldersDrawer = deepMemo(({ close }: { close?: () => void }) => {
  const openFolder = useOpenEngageFolder();
  const selectFolder = useCallback(
    (itemId: string) => {
      close?.();
      openFolder(itemId);
    },
    [close, openFolder],
  );
  return (
    <DrawerWrapper>
      <FoldersDrawer
        folders={useAppSelector(foldersSelector)}
        openCounts={useAppSelector(engageFoldersSelectors.openCountsMap)}
        selectedFolderId={useAppSelector(engageFoldersSelectors.currentItemId)}
        onFolderSelected={selectFolder}
      />
    </DrawerWrapper>
  );
});
