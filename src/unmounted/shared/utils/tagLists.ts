import { CommonConstants, type OrderDir } from '@/shared/constants/CommonConstants';
import type { PageIcon } from '@/shared/records/pageIcon';
import type { Tag } from '@/shared/records/tag';
import { createPageIconIcon } from '@/shared/utils/pageIcon';
import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';
import { TagConstants } from '../constants/TagConstants';

type TagSort = {
  sortField: (typeof TagConstants.SORT_FIELDS)[number];
  sortDir: OrderDir;
};

export type TagRow = { tag: Tag; children: Tag[] } | { tag: Tag; parent: Tag };

export const TAG_DEFAULT_SORT: TagSort = { sortField: 'name', sortDir: 'ASC' };
export const DEFAULT_TAG_ICON: PageIcon = createPageIconIcon('tag');

// "Tag 2" before "Tag 10"; a and A are alike, a and ä are not.
let collator: Intl.Collator | undefined;
const compare = (a: string, b: string) => {
  // Made at the first comparison: loading a language's order is slow.
  collator ??= new Intl.Collator(undefined, { sensitivity: 'accent', numeric: true });
  return collator.compare(a, b);
};
const compareLabels = (a: Tag, b: Tag) => compare(a.path, b.path);

/** The search index, together with the tags that it was built from. */
export const toSearchableTags = (tags: Tag[]) => Object.assign(createFuzzyIndex(tags, ['name']), { tags });

export const filterTags = (query: string, index: ReturnType<typeof toSearchableTags>) =>
  query ? index.search(query).map(({ item }) => item) : index.tags;

const groupBy = (tags: readonly Tag[]) => {
  const groups = new Map<string | undefined, Tag[]>();
  for (const tag of tags) {
    // Null counts as none.
    const parentId = tag.parentId ?? undefined;
    const group = groups.get(parentId);
    if (group) group.push(tag);
    else groups.set(parentId, [tag]);
  }
  return groups;
};

export const sortTagsByLabel = (tags: readonly Tag[]) => [...tags].sort(compareLabels);

export const groupTagsByParent = (tags: readonly Tag[]) => groupBy(sortTagsByLabel(tags));

/** Rows of a tree with two levels; a tag whose parent is missing stands at the top. */
export const normalizeTags = (tags: readonly Tag[]): TagRow[] => {
  const ids = new Set(tags.map(({ id }) => id));
  const isChild = ({ parentId }: Tag) => parentId !== undefined && ids.has(parentId);
  const childrenOf = groupBy(tags.filter(isChild));
  return tags
    .filter((tag) => !isChild(tag))
    .flatMap((tag) => {
      const children = childrenOf.get(tag.id) ?? [];
      return [{ tag, children }, ...children.map((child) => ({ tag: child, parent: tag }))];
    });
};

export const normalizeTagSort = (sort?: { sortField: string; sortDir: string } | null): TagSort =>
  sort &&
  (TagConstants.SORT_FIELDS as readonly string[]).includes(sort.sortField) &&
  (CommonConstants.ORDER_DIRS as readonly string[]).includes(sort.sortDir)
    ? (sort as TagSort)
    : TAG_DEFAULT_SORT;

type SortKey = string | number | undefined;
type CreatorKeys = ReadonlyMap<string, SortKey> | Record<string, SortKey>;

const sortKeyOf = (
  tag: Tag,
  field: TagSort['sortField'],
  creatorKeys: ReadonlyMap<string, SortKey>,
): SortKey => {
  if (field === 'createdAt') {
    const time = Date.parse(tag.createdAt ?? '');
    return Number.isNaN(time) ? undefined : time;
  }
  if (field === 'createdBy') return (tag.createdBy && creatorKeys.get(tag.createdBy.id)) || undefined;
  return tag.path;
};

const compareKeys = (a: SortKey, b: SortKey) =>
  typeof a === 'number' && typeof b === 'number' ? a - b : compare(String(a), String(b));

/** Tags without a key come last, and equal ones in ascending label order, in both directions. */
export const sortTags = (
  tags: readonly Tag[],
  { sortField, sortDir }: TagSort,
  creatorKeys: CreatorKeys = {},
) => {
  const keys = creatorKeys instanceof Map ? creatorKeys : new Map(Object.entries(creatorKeys));
  const direction = sortDir === 'DESC' ? -1 : 1;
  return tags
    .map((tag) => ({ tag, key: sortKeyOf(tag, sortField, keys) }))
    .sort((a, b) => {
      if (a.key === undefined || b.key === undefined) {
        return Number(a.key === undefined) - Number(b.key === undefined) || compareLabels(a.tag, b.tag);
      }
      return direction * compareKeys(a.key, b.key) || compareLabels(a.tag, b.tag);
    })
    .map(({ tag }) => tag);
};
