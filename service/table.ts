import { Mistake } from './refusals';

type Row = { id: string };

/** Records by their id, in the order in which they were added. */
export class Table<T extends Row> {
  private rows = new Map<string, T>();
  /** Of rows that this table shares with its model, as long as nobody has asked for them. */
  private shared?: { rows: ReadonlyMap<string, T>; copy: (row: T) => T };

  constructor(rows: Iterable<T> = []) {
    for (const row of rows) this.add(row);
  }

  get size() {
    return this.rows.size;
  }

  /** A table with the same records. Each is copied when somebody first asks for it: most of them nobody does. */
  toCopy(copy: (row: T) => T) {
    const table = new Table<T>();
    table.rows = new Map(this.rows);
    table.shared = { rows: this.rows, copy };
    return table;
  }

  get(id: string) {
    const row = this.rows.get(id);
    return row && this.shared?.rows.get(id) === row ? this.add(this.shared.copy(row)) : row;
  }

  add(row: T) {
    this.rows.set(row.id, row);
    return row;
  }

  remove(id: string) {
    return this.rows.delete(id);
  }

  all() {
    if (this.shared) for (const id of this.rows.keys()) this.get(id);
    this.shared = undefined;
    return [...this.rows.values()];
  }

  where(test: (row: T) => unknown) {
    return this.all().filter(test);
  }
}

export type Order<T> = {
  /** Names list and order: a cursor of another one is refused. */
  name: string;
  by: (row: T) => string | number;
  isDescending?: boolean;
};

export type PageRequest = { limit: number; before?: string; after?: string };

type Place = { name: string; value: string | number; id: string };

const toCursor = (place: Place) => Buffer.from(JSON.stringify(place)).toString('base64url');

const readCursor = (text: string, name: string): Place => {
  let place: Place | undefined;
  try {
    place = JSON.parse(Buffer.from(text, 'base64url').toString()) as Place;
  } catch {}
  if (place?.name === name) return place;
  throw new Mistake(400, `This cursor belongs to ${place?.name ?? 'no list'}, not to ${name}.`);
};

/**
 * One page of a list. A cursor names a place, not a number of rows: whatever comes, goes or moves meanwhile, no row
 * that stays is skipped. `before` asks for the rows next to the cursor towards the start, `after` towards the end;
 * an end that has nothing beyond it has no `after`.
 */
export const toPage = <T extends Row>(rows: T[], order: Order<T>, { limit, before, after }: PageRequest) => {
  if (before && after) throw new Mistake(400, 'A page lies before or after a cursor, not both.');
  const sign = order.isDescending ? -1 : 1;
  const placed = rows.map((row) => ({ row, value: order.by(row), id: row.id }));
  type Placed = Pick<Place, 'value' | 'id'>;
  const compare = (a: Placed, b: Placed) => {
    if (a.value !== b.value) return (a.value < b.value ? -1 : 1) * sign;
    return a.id === b.id ? 0 : (a.id < b.id ? -1 : 1) * sign;
  };
  placed.sort(compare);

  const cursor = before ?? after;
  const place = cursor ? readCursor(cursor, order.name) : undefined;
  let page = placed.slice(0, limit);
  let hasMore = placed.length > limit;
  if (place && before) page = placed.filter((one) => compare(one, place) < 0).slice(-limit);
  if (place && after) {
    const rest = placed.filter((one) => compare(one, place) > 0);
    page = rest.slice(0, limit);
    hasMore = rest.length > limit;
  }
  const cursorAt = (one?: Placed) =>
    one ? toCursor({ name: order.name, value: one.value, id: one.id }) : null;
  return {
    data: page.map(({ row }) => row),
    meta: {
      count: rows.length,
      before: cursorAt(page[0]),
      after: before || hasMore ? cursorAt(page.at(-1)) : null,
    },
  };
};
