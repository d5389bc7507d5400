import type Fuse from 'fuse.js';
import type { Macro } from '@/shared/records/macro';
import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';

type Found<Item> = Pick<Fuse<Item>, 'search'>;

const toSearchItems =
  <Known>(keys: (keyof Known & string)[]) =>
  <Item extends Known>(items: readonly Item[]) =>
    createFuzzyIndex(items, keys, { ignoreLocation: true });

const search = <Item>(query: string | undefined, index: Found<Item>, all: readonly Item[]) =>
  query ? index.search(query).map(({ item }) => item) : all;

type Labelled = { label: string };

/** What the writing assistant offers for a reply. */
export const toSearchAiComposeItems = toSearchItems<Labelled>(['label']);
export const filterAiCompose = <Item>(
  query: string | undefined,
  { searchIndex, options }: { searchIndex: Found<Item>; options: readonly Item[] },
) => search(query, searchIndex, options);

export const toSearchEngageFolderItems = toSearchItems<Labelled>(['label']);
export const filterFolderItems = <Item>(
  query: string | undefined,
  { searchIndex, folderItems }: { searchIndex: Found<Item>; folderItems: readonly Item[] },
) => search(query, searchIndex, folderItems);

export const toSearchMacroItems = toSearchItems<Pick<Macro, 'name' | 'body'>>(['name', 'body']);
export const filterMacros = <Item>(
  query: string | undefined,
  { searchIndex, macros }: { searchIndex: Found<Item>; macros: readonly Item[] },
) => search(query, searchIndex, macros);
