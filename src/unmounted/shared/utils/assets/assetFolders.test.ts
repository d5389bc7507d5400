import type { AssetFolder } from '@/shared/records/asset';
import { assetFolderAncestors } from '@/shared/utils/assets/assetFolders';
import {
  type AssetFolderTreeNode,
  assetFolderChildren,
  assetFolderDestinations,
  buildAssetFolderTree,
} from './assetFolders';

const folder = (id: string, parent: string | null = null, weight?: number): AssetFolder => ({
  id,
  parent,
  weight,
});

const outline = (nodes: AssetFolderTreeNode[]): string =>
  nodes
    .map((node) => `${node.folder.id}${node.children.length ? `(${outline(node.children)})` : ''}`)
    .join(' ');

it.each([
  ['by weight, those without one last', [folder('a'), folder('b', null, 2), folder('c', null, 1)], 'c b a'],
  ['nested', [folder('c', 'b'), folder('b', 'a'), folder('a')], 'a(b(c))'],
  ['a missing parent', [folder('b', 'gone'), folder('c', 'b')], 'b(c)'],
  ['its own parent', [folder('a', 'a'), folder('b', 'a')], 'a b'],
  ['a loop, with a folder below it', [folder('a', 'b'), folder('b', 'a'), folder('c', 'b')], 'a b c'],
])('the tree of folders: %s', (_why, folders, expected) =>
  expect(outline(buildAssetFolderTree(folders))).toBe(expected),
);

it('finds the way to a folder, also through a loop, and what lies in it', () => {
  const folders = [folder('a', 'c'), folder('b', 'a'), folder('c', 'b'), folder('top'), folder('in', 'top')];
  const ids = (found: AssetFolder[]) => found.map(({ id }) => id);
  expect(ids(assetFolderAncestors(folders, 'in'))).toEqual(['top', 'in']);
  expect(ids(assetFolderAncestors(folders, 'b'))).toEqual(['c', 'a', 'b']);
  expect(ids(assetFolderChildren(folders))).toEqual(['top']);
});

const chain = [folder('a'), folder('b', 'a'), folder('c', 'b'), folder('d'), folder('e', 'd')];

it.each([
  ['an asset goes anywhere', chain, { kind: 'asset', id: 'x' }, [null, null, null, null, null]],
  ['a folder not into itself', chain, { kind: 'folder', id: 'b' }, [null, 'self', 'descendant', null, null]],
  ['a folder that is gone', chain, { kind: 'folder', id: 'x' }, Array(5).fill('unresolved')],
  [
    'no deeper than five levels',
    [...chain, folder('f', 'c'), folder('g', 'f')],
    { kind: 'folder', id: 'd' },
    [null, null, null, 'depth', 'depth', 'self', 'descendant'],
  ],
])('moving: %s', (_why, folders, moved, reasons) =>
  expect(assetFolderDestinations(folders, moved).map(({ disabledReason }) => disabledReason ?? null)).toEqual(
    reasons,
  ),
);
