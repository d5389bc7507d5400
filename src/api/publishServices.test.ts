/*
 * Checks the publish services where their code chooses a path, a query or a body, or reshapes an
 * answer. `recordRequests` takes a service class and a call to make on it, then gives back the
 * requests as `sent` and what the call emitted as `result`. Prepared answers are passed in only
 * where the result is checked.
 */
import {
  ComposeAiApiService,
  ComposePostApiService,
  LocationSearchApiService,
  PlannerViewApiService,
  PostGroupApiService,
  PublishPostApiService,
} from './publishServices';
import { recordRequests } from './testing/recordRequests';

/**
 * Its values do not affect the outcome, since the paging test looks at the result and not at the
 * request.
 */
const QUERY = { startDate: '2025-01-01', endDate: '2025-01-31', timezone: 'UTC' };

// The second row still has a cursor, which proves that `hasMore` decides. The third proves that an
// empty cursor ends the paging with null instead of reaching the caller.
it.each([
  ['no meta', undefined, null],
  ['nothing more', { hasMore: false, nextCursor: 'c' }, null],
  ['an empty cursor', { hasMore: true, nextCursor: '' }, null],
  ['a further page', { hasMore: true, nextCursor: 'c' }, 'c'],
])('pages through posts: %s', async (_why, meta, nextCursor) => {
  const answer = { data: [{ id: 'p1' }], meta };
  const { result } = await recordRequests(PlannerViewApiService, (s) => s.getAllPosts('s1', QUERY), [answer]);
  expect(result).toEqual({ posts: [{ id: 'p1' }], nextCursor });
});

it('lets the query of an export win over its sort, and always asks for a file', async () => {
  const { sent } = await recordRequests(PlannerViewApiService, (service) =>
    service.getPostsByViewCSV(
      's1',
      'draft',
      { orderBy: 'scheduledAt', orderDir: 'DESC' },
      { sortDir: 'ASC' },
    ),
  );
  // `orderBy` arrives renamed as `sortBy`, and the query's 'ASC' has replaced the 'DESC' of the
  // sort.
  expect(sent[0].query).toEqual({ sortBy: 'scheduledAt', sortDir: 'ASC', export: 'csv' });
});

// With two ids given only `messageId` is sent, and an empty reference sends no query at all.
it.each([
  [{ postId: 'p1', messageId: 'm1' }, { messageId: 'm1' }],
  [{ tweetLink: 't' }, { tweetLink: 't' }],
  [{}, undefined],
])('attaches one post: %j', async (ref, query) => {
  const { sent } = await recordRequests(ComposePostApiService, (s) => s.getAttachedPostInfo('s1', ref));
  expect(sent[0].query).toEqual(query);
});

// Every row passes channel 'c1', yet only the TikTok request may carry it.
it.each([
  ['threads', 'threads_location_search', { q: 'x' }],
  ['tiktok', 'tiktok_location_search', { q: 'x', channels: ['c1'] }],
  ['instagram', 'facebook_location_search', { q: 'x' }],
])('searches places of %s', async (network, path, query) => {
  const { sent } = await recordRequests(LocationSearchApiService, (s) => s.search('s1', 'x', network, 'c1'));
  expect(sent).toEqual([{ line: `GET /v1/spaces/s1/${path}`, query }]);
});

it.each([
  ['translate', 'transform/post_caption/translate'],
  ['fix_spelling', 'generate/post_caption/fix-spelling'],
])('writes captions: %s', async (action, path) => {
  const { sent } = await recordRequests(ComposeAiApiService, (s) => s.generatePostCaption('s1', action, {}));
  expect(sent[0].line).toBe(`POST /v1/spaces/s1/ai/${path}`);
});

it('boosts where the network takes it', async () => {
  const paths = await Promise.all(
    ['facebook', 'instagram'].map((network) =>
      recordRequests(PublishPostApiService, (service) => service.boostItem('p1', network, {})),
    ),
  );
  expect(paths.map(({ sent }) => sent[0].line)).toEqual([
    'POST /v1/publish_posts/p1/facebook_boosting',
    'POST /v1/publish_posts/p1/instagram_boosting',
  ]);
});

// An empty list must leave `postIds` out of the body altogether.
it.each([
  ['some posts', ['p1'], { postIds: ['p1'] }],
  ['the whole group', [], {}],
])('deletes %s of a group', async (_why, ids, body) => {
  const { sent } = await recordRequests(PostGroupApiService, (service) => service.groupDelete('g1', ids));
  expect(sent[0].body).toEqual(body);
});
