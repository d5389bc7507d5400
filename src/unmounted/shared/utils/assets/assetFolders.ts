import { AssetConstants } from '@/shared/constants/AssetConstants';
import type { AssetFolder } from '@/shared/records/asset';
import { orderByWeight } from '@/shared/utils/orderByWeight';

export type AssetFolderTreeNode = {
  folder: AssetFolder;
  /** 1 at the top. */
  depth: number;
  children: AssetFolderTreeNode[];
};

/**
 * The folders as a tree. Whatever their parents say it is finite: a folder whose parent is missing stands at the
 * top, and so does each one that lies in a loop or below it, by itself.
 */
export const buildAssetFolderTree = (folders: readonly AssetFolder[]): AssetFolderTreeNode[] => {
  const byId = new Map(folders.map((folder) => [folder.id, folder]));
  const parentOf = ({ parent }: AssetFolder) => (parent ? byId.get(parent) : undefined);
  const isInLoop = (start: AssetFolder) => {
    const met = new Set<string>();
    for (let folder: AssetFolder | undefined = start; folder; folder = parentOf(folder)) {
      if (met.has(folder.id)) return true;
      met.add(folder.id);
    }
    return false;
  };

  const groups = new Map<string | undefined, AssetFolder[]>();
  for (const folder of folders) {
    const parentId = isInLoop(folder) ? undefined : parentOf(folder)?.id;
    groups.set(parentId, [...(groups.get(parentId) ?? []), folder]);
  }
  const toNodes = (parentId: string | undefined, depth: number): AssetFolderTreeNode[] =>
    orderByWeight(groups.get(parentId) ?? []).map((folder) => ({
      folder,
      depth,
      children: toNodes(folder.id, depth + 1),
    }));
  return toNodes(undefined, 1);
};

/** How many levels the folder takes with everything in it. */
export const assetFolderSubtreeHeight = ({ children }: AssetFolderTreeNode): number =>
  1 + Math.max(0, ...children.map(assetFolderSubtreeHeight));

export const findAssetFolderNode = (
  nodes: readonly AssetFolderTreeNode[],
  folderId: string,
): AssetFolderTreeNode | undefined => {
  for (const node of nodes) {
    const found = node.folder.id === folderId ? node : findAssetFolderNode(node.children, folderId);
    if (found) return found;
  }
  return undefined;
};

/** Those directly in it; without an id those at the top. */
export const assetFolderChildren = (folders: readonly AssetFolder[], parentId?: string | null) =>
  folders.filter(({ parent }) => (parent ?? null) === (parentId ?? null));

export type AssetFolderDestination = {
  folder: AssetFolder;
  depth: number;
  disabled: boolean;
  disabledReason?: 'unresolved' | 'self' | 'descendant' | 'depth';
};

/** Every folder, and why the moved asset or folder cannot go there. */
export const assetFolderDestinations = (
  folders: readonly AssetFolder[],
  moved: { kind: string; id: string },
): AssetFolderDestination[] => {
  const tree = buildAssetFolderTree(folders);
  const isFolder = moved.kind === 'folder';
  const movedNode = isFolder ? findAssetFolderNode(tree, moved.id) : undefined;

  const reasonAgainst = (node: AssetFolderTreeNode): AssetFolderDestination['disabledReason'] => {
    if (!isFolder) return undefined;
    if (!movedNode) return 'unresolved';
    if (node === movedNode) return 'self';
    if (findAssetFolderNode(movedNode.children, node.folder.id)) return 'descendant';
    const depth = node.depth + assetFolderSubtreeHeight(movedNode);
    return depth > AssetConstants.ASSET_FOLDER_MAX_DEPTH ? 'depth' : undefined;
  };
  const toRows = (node: AssetFolderTreeNode): AssetFolderDestination[] => {
    const disabledReason = reasonAgainst(node);
    const row = {
      folder: node.folder,
      depth: node.depth,
      disabled: disabledReason !== undefined,
      disabledReason,
    };
    return [row, ...node.children.flatMap(toRows)];
  };
  return tree.flatMap(toRows);
};
