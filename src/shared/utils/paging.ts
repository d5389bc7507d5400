/** Where a list goes on: `after` leads to older entries, `before` to newer ones. */
export type Paging = { cursor: { before?: string; after?: string } };

type Cursors = { before?: string | null; after?: string | null };

export const metaToPaging = (meta: Cursors | null | undefined): Paging => {
  const cursor: Paging['cursor'] = {};
  if (meta?.before != null) cursor.before = meta.before;
  if (meta?.after != null) cursor.after = meta.after;
  return { cursor };
};
