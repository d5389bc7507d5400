export interface ApiListMeta {
  /** Cursor for what is newer than the page. */
  before?: string;
  /** Cursor for the next, older page. */
  after?: string;
  /** How many records match in all. */
  count?: number;
  hasMore?: boolean;
  /** Null when no further page exists. */
  nextCursor?: string | null;
}

/** The answer of list endpoints. */
export interface ApiListResponse<Item, Meta = ApiListMeta> {
  data: Item[];
  meta?: Meta;
}
