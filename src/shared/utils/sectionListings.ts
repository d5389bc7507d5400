import { isDeepEqual } from './isDeepEqual';

// The lists inside a project, which load page by page.

type Cursor = { after?: string | null };
type Listing<Item, Place extends Cursor> = { items: readonly Item[]; cursor: Place };

/** A first page under another query starts the list anew. */
export const isSectionListingRequery = (current: unknown, next: unknown, after?: string | null) =>
  !after && !isDeepEqual(current, next);

export const isSectionListingEnd = (received: number, limit: number) => received < limit;

/** An item that comes again keeps its first place. */
export const mergeSectionListingPage = <Item, Place extends Cursor>(
  current: Listing<Item, Place>,
  page: Listing<Item, Place>,
  append: boolean,
  keyOf: (item: Item) => unknown,
): { items: Item[]; cursor: Place } => {
  if (!append) return { items: [...page.items], cursor: page.cursor };
  const seen = new Set<unknown>();
  const items = [...current.items, ...page.items].filter((item) => {
    const key = keyOf(item);
    return !seen.has(key) && seen.add(key);
  });
  const { after } = page.cursor;
  return { items, cursor: after ? { ...current.cursor, after } : current.cursor };
};

export const dropSectionListingItems = <Item>(
  { items, count }: { items: readonly Item[]; count: number },
  isDropped: (item: Item) => boolean,
) => {
  const kept = items.filter((item) => !isDropped(item));
  const dropped = items.length - kept.length;
  return { items: kept, count: Math.max(count - dropped, 0), dropped };
};
