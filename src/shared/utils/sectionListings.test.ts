import { dropSectionListingItems, isSectionListingRequery, mergeSectionListingPage } from './sectionListings';

it('appends a page, keeps the first place of what comes again, and the cursor when none comes', () => {
  const current = { items: ['a', 'b'], cursor: { after: '1', before: '0' } };
  const merge = (items: string[], after?: string) =>
    mergeSectionListingPage(current, { items, cursor: { after } as typeof current.cursor }, true, (id) => id);
  expect(merge(['b', 'c'], '2')).toEqual({ items: ['a', 'b', 'c'], cursor: { after: '2', before: '0' } });
  expect(merge(['c']).cursor).toEqual(current.cursor);
});

it('starts anew only with a first page under another query', () => {
  expect(isSectionListingRequery({ state: 'OPEN' }, { state: 'OPEN' })).toBe(false);
  expect(isSectionListingRequery({ state: 'OPEN' }, { state: 'CLOSE' })).toBe(true);
  expect(isSectionListingRequery({ state: 'OPEN' }, { state: 'CLOSE' }, 'cursor')).toBe(false);
});

it('never counts below zero', () =>
  expect(dropSectionListingItems({ items: ['a', 'b', 'c'], count: 1 }, (id) => id !== 'b')).toEqual({
    items: ['b'],
    count: 0,
    dropped: 2,
  }));
