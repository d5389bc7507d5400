import type { PostGroup } from '@/shared/records/postGroup';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { changesGroupEvictingPostFields, withoutUnchangedGroupedPostFields } from './groupedPosts';

const noon = '2027-03-01T12:00:00.000Z';
const later = '2027-03-02T12:00:00.000Z';

const post = {
  id: 'p1',
  type: 'post',
  postGroupId: 'g1',
  channel: { id: 'c1' },
  scheduler: { type: 'SCHEDULED', scheduled: '2027-03-01T21:00:00+09:00' },
  approval: { type: 'USERS', users: ['a', 'b'] },
  watchers: ['w'],
  mobileNotifyUsers: ['u'],
} as unknown as PublishPost;

const body: ComposePostBody = {
  channelId: 'c1',
  type: 'post',
  name: 'New name',
  scheduler: { type: 'SCHEDULED', scheduled: noon, additionalTimes: [] },
  approval: { type: 'USERS', users: ['b', 'a'], suppressNotification: false },
  icon: null,
  watchers: ['w'],
  mobileNotifyUsers: [],
};

const group = (count: number): PostGroup => ({
  id: 'g1',
  channelCustomizations: [
    {
      channelId: 'c1',
      posts: Array.from({ length: count }, (_, i) => ({ postId: `p${i}`, scheduled: noon })),
    },
  ],
});

it('sends of a grouped post only what changed', () => {
  expect(withoutUnchangedGroupedPostFields(body, post)).toStrictEqual({
    channelId: 'c1',
    type: 'post',
    name: 'New name',
  });
  expect(withoutUnchangedGroupedPostFields(body, { ...post, postGroupId: null })).toBe(body);
});

const moved: ComposePostBody = { ...body, scheduler: { type: 'SCHEDULED', scheduled: later } };

it.each<[string, ComposePostBody, PostGroup | undefined, boolean]>([
  ['a new name', body, undefined, false],
  ['another time, alone on its channel', moved, group(1), false],
  ['another time, beside others', moved, group(2), true],
  ['another time, in an unknown group', moved, undefined, true],
  ['a second time', { ...body, scheduler: { ...moved.scheduler!, additionalTimes: [noon] } }, group(1), true],
  ['a category', { ...body, scheduler: { type: 'CATEGORY', category: 'c' } }, group(1), true],
  ['another approver', { ...body, approval: { type: 'NONE' } }, group(1), true],
  ['a draft', { ...body, isDraft: true }, group(1), true],
])('a grouped post gets %s', (_why, update, postGroup, leavesGroup) => {
  expect(changesGroupEvictingPostFields(update, post, postGroup)).toBe(leavesGroup);
});
