import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { PublishPostOf } from '@/shared/records/publishPost';
import type { Tag, Tagging } from '@/shared/records/tag';
import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';

type TagsById = { readonly [id: string]: Pick<Tag, 'name'> | undefined };

const createIndex = <Item extends { taggings?: Tagging[] }>(
  items: readonly Item[],
  tags: TagsById,
  keys: readonly string[],
) => {
  const rows = items.map((item) => ({
    item,
    tagNames: (item.taggings ?? []).flatMap(({ tagId }) => tags[tagId]?.name ?? []),
  }));
  const index = createFuzzyIndex(rows, [...keys.map((key) => `item.${key}`), 'tagNames'], {
    threshold: 0.3,
    ignoreLocation: true,
  });
  return { items, search: (query: string) => index.search(query).map((found) => found.item.item) };
};

export const toSearchPlannerPosts = <Post extends PublishPostOf<unknown>>(
  posts: readonly Post[],
  tags: TagsById,
) => createIndex(posts, tags, ['name', 'content.text', 'actor.name']);

export const toSearchPlannerEvents = (events: readonly CalendarEvent[], tags: TagsById) =>
  createIndex(events, tags, ['name', 'description', 'createdBy.name']);

/** The best match first; everything for an empty query. */
export const searchPlannerResults = <Item>(
  index: { items: readonly Item[]; search: (query: string) => Item[] },
  query: string,
): readonly Item[] => {
  const wanted = query.trim();
  return wanted ? index.search(wanted) : index.items;
};
