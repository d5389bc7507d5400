import { type Order, type PageRequest, toPage } from './table';

type Row = { id: string; updatedAt: number };
const newest: Order<Row> = { name: 'inbox', by: ({ updatedAt }) => updatedAt, isDescending: true };
const rows = (...times: number[]): Row[] => times.map((updatedAt) => ({ id: `c${updatedAt}`, updatedAt }));
const ids = ({ data }: { data: Row[] }) => data.map(({ id }) => id);

it('skips no row and repeats none while rows come, go and move between two pages', () => {
  const held = rows(1, 2, 3, 4, 5, 6);
  const first = toPage(held, newest, { limit: 3 });
  expect([ids(first), first.meta.count]).toEqual([['c6', 'c5', 'c4'], 6]);

  // The row at the cursor goes, one already read moves to the top, a new one comes.
  const later = [
    ...held.filter(({ id }) => id !== 'c4' && id !== 'c5'),
    { id: 'c5', updatedAt: 8 },
    ...rows(7),
  ];
  const second = toPage(later, newest, { limit: 3, after: first.meta.after! });
  expect([ids(second), second.meta.after]).toEqual([['c3', 'c2', 'c1'], null]);

  const news = toPage(later, newest, { limit: 1, before: first.meta.before! });
  expect(ids(news)).toEqual(['c7']);
  const more = toPage(later, newest, { limit: 1, before: news.meta.before! });
  expect(ids(more)).toEqual(['c5']);
  expect(toPage(later, newest, { limit: 1, before: more.meta.before! })).toMatchObject({
    data: [],
    meta: { before: null, after: null },
  });
});

it.each<[string, (cursor: string) => PageRequest]>([
  ['of another list', (after) => ({ limit: 1, after })],
  ['that is none', () => ({ limit: 1, after: 'x' })],
  ['in both directions', (cursor) => ({ limit: 1, after: cursor, before: cursor })],
])('refuses a cursor %s', (_why, request) => {
  const { after } = toPage(rows(1, 2), newest, { limit: 1 }).meta;
  expect(() => toPage(rows(1, 2), { ...newest, name: 'contacts' }, request(after!))).toThrow(/cursor/);
});
