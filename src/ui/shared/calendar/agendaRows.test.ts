import { findDayRow, toAgendaRows } from './agendaRows';

const sections = [
  { title: '2027-01-04', data: ['a', 'b'] },
  { title: '2027-01-05', data: [] },
  { title: '2027-01-08', data: ['c'] },
];

it('lists each day with its head, its posts and its foot', () => {
  const rows = toAgendaRows(sections, () => true);
  expect(rows.map((row) => `${row.day.slice(-1)} ${row.kind}`)).toEqual([
    '4 header',
    '4 item',
    '4 item',
    '4 footer',
    '5 header',
    '5 footer',
    '8 header',
    '8 item',
    '8 footer',
  ]);
});

it.each([
  ['a listed day', '2027-01-05', 3],
  ['a gap: the next day', '2027-01-06', 4],
  ['after the end: the last day', '2027-02-01', 4],
])('finds %s', (_why, day, row) =>
  expect(
    findDayRow(
      toAgendaRows(sections, () => false),
      day,
    ),
  ).toBe(row),
);
