import type { PublishPost } from '@/shared/records/publishPost';
import { importEventsFormValidator, manageCalendarFormValidator } from '../calendarForms';
import { categoryFormValidator } from '../publishCategories';
import { getPlannerListPosts } from './plannerListPosts';
import { searchPlannerResults, toSearchPlannerPosts } from './plannerSearch';

const at = (id: string, time: string): PublishPost => ({
  id,
  type: 'post',
  publishedAt: new Date(time).toISOString(),
});

it('lists every day, and how many posts go out together', () => {
  const posts = [at('b', '2027-03-02T15:00'), at('a', '2027-03-02T09:00'), at('c', '2027-03-02T15:00')];
  const rows = getPlannerListPosts('2027-03-01T18:00', '2027-03-03T09:00', posts);
  expect(
    rows.map((row) => ('post' in row ? `${row.post.id} ${row.postGroups}` : row.isHeader ? 'day' : 'none')),
  ).toEqual(['day', 'none', 'day', 'a 1', 'b 2', 'c 0', 'day', 'none']);
  expect(getPlannerListPosts('2027-03-03', '2027-03-01', posts)).toEqual([]);
});

it('finds posts by text and by tag, forgiving a typing error', () => {
  const posts: PublishPost[] = [
    { id: 'sale', type: 'post', content: { text: '夏のセール' } },
    { id: 'news', type: 'post', name: 'Newsletter', taggings: [{ tagId: 't1' }, { tagId: 'gone' }] },
  ];
  const index = toSearchPlannerPosts(posts, { t1: { name: 'Campaign' } });
  const find = (query: string) => searchPlannerResults(index, query).map(({ id }) => id);
  expect(['セール', ' campagn ', 'zzz', ' '].map(find)).toEqual([['sale'], ['news'], [], ['sale', 'news']]);
});

const category = { name: '朝の投稿', color: 'green', timezone: 'Asia/Tokyo', times: ['09:00'] };

it.each([
  [{ ...category, name: '', color: '' }, 'nameRequired'],
  [{ ...category, name: '👨‍👩‍👧👋🏽🇯🇵' }, 'nameMinLength'],
  [{ ...category, name: '👨‍👩‍👧'.repeat(32) }, undefined],
  [{ ...category, name: 'e\u0301'.repeat(33) }, 'nameMaxLength'],
  [{ ...category, timezone: '' }, 'tzRequired'],
  [{ ...category, times: [] }, 'timesRequired'],
  [category, undefined],
])('checks the category %j', (value, error) => {
  expect(Object.keys(categoryFormValidator(value) ?? {})[0]).toBe(error);
});

it('checks calendars and imports', () => {
  expect(manageCalendarFormValidator({ name: 'a'.repeat(127), description: '' })).toEqual({
    fieldsRequired: true,
    nameMaxLength: true,
    descriptionMaxLength: false,
  });
  expect(importEventsFormValidator('url')({ calendarId: 'c', url: 'nowhere' })).toEqual({
    fieldsRequired: false,
    urlPatternRequired: true,
  });
  expect(importEventsFormValidator('file')({ calendarId: 'c', file: {} })).toBeNull();
});
