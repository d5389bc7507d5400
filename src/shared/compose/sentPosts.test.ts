import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import {
  findHeldPosts,
  getDaysOfPosts,
  isSameSending,
  sentAgain,
  toSentPost,
  withFilledIn,
} from './sentPosts';

const sentAt = '2027-03-01T12:00:00.000Z';
const friday = '2027-03-05T09:00:00.000Z';

const body = (fields: Partial<ComposePostBody>): ComposePostBody => ({
  channelId: 'c1',
  type: 'post',
  scheduler: { type: 'NOW' },
  content: { text: 'Tea is ready', medias: ['m1'] },
  ...fields,
});

const held = (fields: Partial<PublishPost>): PublishPost => ({
  id: 'p1',
  type: 'post',
  channel: { id: 'c1', network: 'facebook' } as PublishPost['channel'],
  content: { text: 'Tea is ready\n', medias: [{ id: 'm1', mediaType: 'photo' }] },
  createdAt: '2027-03-01T12:00:04.000Z',
  scheduler: { type: 'NOW', deliveryAt: '2027-03-01T12:00:04.000Z' },
  ...fields,
});

const planned = { scheduler: { type: 'SCHEDULED' as const, scheduled: friday } };

it.each<[boolean, string, Partial<ComposePostBody>, Partial<PublishPost>]>([
  [true, 'the post of just now', {}, {}],
  [false, 'the same on another channel', { channelId: 'c2' }, {}],
  [false, 'another picture', { content: { text: 'Tea is ready' } }, {}],
  [false, 'the same text of this morning', {}, { createdAt: '2027-03-01T08:00:00.000Z' }],
  [true, 'a post for Friday', planned, { scheduler: { type: 'SCHEDULED', deliveryAt: friday } }],
  [false, 'the same post for another day', planned, {}],
  [true, 'a draft, whenever it is for', { ...planned, isDraft: true }, { isDraft: true }],
  [false, 'a draft of what was to go out', {}, { isDraft: true }],
  [
    true,
    'a post for whose time the service cares',
    { scheduler: { type: 'CATEGORY', category: 'x' } },
    { scheduler: { type: 'CATEGORY', deliveryAt: friday } },
  ],
])('%s: %s', (isHeld, _what, sent, stored) => {
  const posts = [toSentPost(body(sent), sentAt)];
  expect(findHeldPosts(posts, [held(stored)])).toHaveLength(isHeld ? 1 : 0);
});

const toTheirFriends = { visibleToAll: false, userOrGroupIds: ['u1', 'u2'] };
const withOptions = (options: object) => body({ content: { ...body({}).content, ...options } });

it.each<[boolean, string, ComposePostBody, ComposePostBody]>([
  [
    false,
    'an approver',
    body({}),
    body({ approval: { type: 'USERS', users: ['u1'], suppressNotification: false } }),
  ],
  [true, 'no approver, in so many words', body({}), body({ approval: { type: 'NONE' } })],
  [false, 'only for the author', body({}), body({ visibility: { visibleToAll: false, userOrGroupIds: [] } })],
  [true, 'for everyone, in so many words', body({}), body({ visibility: { visibleToAll: true } })],
  [
    true,
    'the same people in another order',
    body({ visibility: toTheirFriends }),
    body({ visibility: { ...toTheirFriends, userOrGroupIds: ['u2', 'u1'] } }),
  ],
  [false, 'another tag', body({ tags: ['t1'] }), body({ tags: ['t2'] })],
  [false, 'other watchers', body({}), body({ watchers: ['u1'] })],
  [false, 'another colour', body({}), body({ icon: { type: 'icon', icon: { icon: 'dot', color: 'red' } } })],
  [false, 'a paid partnership', body({}), withOptions({ instagramOptions: { isPaidPartnership: true } })],
  [
    true,
    'an option that was only looked at',
    body({}),
    withOptions({ instagramOptions: { audioName: null } }),
  ],
  [
    false,
    'another order of pictures',
    withOptions({ medias: ['m1', 'm2'] }),
    withOptions({ medias: ['m2', 'm1'] }),
  ],
  [false, 'a link', body({}), withOptions({ link: 'https://tea.example' })],
  [false, 'a first comment', body({}), withOptions({ fComment: { text: 'Until Sunday' } })],
  [false, 'another time', body(planned), body({ scheduler: { type: 'NOW' } })],
])('is the same sending (%s): %s', (isSame, _what, first, second) => {
  expect(isSameSending(toSentPost(first, sentAt), toSentPost(second, sentAt))).toBe(isSame);
});

it('what the app has chosen by itself since the sending is no choice of the member', () => {
  const onTab = (cta: string | null) => withOptions({ gmbOptions: { topicType: 'STANDARD', cta } });
  const again = (sent: ComposePostBody, now: ComposePostBody) =>
    withFilledIn([toSentPost(sent, sentAt)], [onTab(null)], [onTab('BOOK')]).map((one) =>
      isSameSending(one, toSentPost(now, sentAt)),
    );
  expect(again(onTab(null), onTab('BOOK'))).toEqual([true]);
  expect(again(onTab(null), onTab('CALL'))).toEqual([false]);
});

it('tells what was there before from what was sent, and still knows the first of two requests', () => {
  const before = held({ createdAt: '2027-03-01T11:59:30.000Z' });
  const first = toSentPost(body({}), sentAt, [before, held({ id: 'p2', content: { text: 'Coffee' } })]);
  expect(first.others).toEqual(['p1']);
  const again = sentAgain(first, toSentPost(body({}), '2027-03-01T12:50:00.000Z', [before]));
  const found = (createdAt: string) => findHeldPosts([again], [before, held({ id: 'p3', createdAt })]).length;
  expect(['T12:01', 'T12:51', 'T11:50', 'T13:30'].map((time) => found(`2027-03-01${time}:00.000Z`))).toEqual([
    1, 1, 0, 0,
  ]);
});

it('knows a thread by all its parts', () => {
  const parts = (texts: string[]) => ({ posts: texts.map((text) => ({ content: { text } })) });
  const thread = body({ type: 'twitterThreads', content: undefined, twitterThreads: parts(['1', '2']) });
  const posts = [toSentPost(thread, sentAt)];
  const storedAs = (texts: string[]) =>
    findHeldPosts(posts, [held({ type: 'twitterThreads', twitterThreads: parts(texts) })]);
  expect([storedAs(['1', '2']), storedAs(['1'])]).toMatchObject([[{ sent: posts[0] }], []]);
});

it('looks for posts on the days of their times', () => {
  const posts = [body({}), body({ channelId: 'c2' }), body(planned)].map((one) => toSentPost(one, sentAt));
  expect(getDaysOfPosts(posts)).toEqual([
    { startDate: '2027-03-01', endDate: '2027-03-01' },
    { startDate: '2027-03-05', endDate: '2027-03-05' },
  ]);
});
