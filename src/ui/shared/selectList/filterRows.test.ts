import { filterRows, filterSections } from './filterRows';

const ann = { user: { name: 'Ann' } };
const bob = { user: { name: 'Bob' } };

describe('search in a select list', () => {
  it.each([
    ['finds a nested field in any case', 'AN', { searchKeys: ['user.name'] }, [ann]],
    ['keeps a row without an answer', 'x', { searchFn: () => null }, [ann, bob]],
    [
      'drops a row with a false answer',
      'x',
      { searchFn: (_text: string, item: unknown) => item === bob && 1 },
      [bob],
    ],
  ])('%s', (_why, text, rules, rows) => expect(filterRows([ann, bob], text, rules)).toEqual(rows));

  it('keeps the fields of sections and drops empty ones only when asked to', () => {
    const sections = [
      { title: 'A', data: [ann] },
      { title: 'B', data: [bob] },
    ];
    const rules = { searchKeys: ['user.name'] };
    expect(filterSections(sections, 'bob', rules)).toEqual([
      { title: 'A', data: [] },
      { title: 'B', data: [bob] },
    ]);
    expect(filterSections(sections, 'bob', { ...rules, hideSectionIfEmpty: true })).toEqual([sections[1]]);
  });
});
