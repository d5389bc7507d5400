import type { Observable } from 'rxjs';
import {
  SharedLinkCalendarApiService,
  SharedLinkConversationApiService,
  type SharedLinkOwner,
  SharedLinksApiService,
} from './sharedLinkServices';
import { recordRequests } from './testing/recordRequests';

it.each<[SharedLinkOwner, string]>([
  [{ reportId: 'r1' }, 'reports/r1/shared_links'],
  [{ projectId: 'p1', reportId: 'r1' }, 'reports/r1/shared_links'],
  [{ postGroupId: 'g1' }, 'post_groups/g1/shared_links'],
  [{ publishCalendarId: 's1' }, 'spaces/s1/publish_calendar_shared_links'],
  [{ channelManageId: 's1' }, 'spaces/s1/channel_manage_shared_links'],
  [{ spaceId: 's1' }, 'spaces/s1/shared_links'],
])('creates a link for %j', async (owner, path) => {
  const { sent } = await recordRequests(SharedLinksApiService, (s) => s.create(owner, { expireAt: null }));
  expect(sent).toEqual([{ line: `POST /v1/${path}`, body: { expireAt: null } }]);
});

type Call = (service: SharedLinkCalendarApiService) => Observable<unknown>;

const story = { text: 'Nice', medias: ['m1'], external: true };

it.each<[string, Call, string, object | undefined]>([
  [
    'a link to the post itself',
    (s) => s.getPostStories('l1', { type: 'publishPost', postId: 'p1' }),
    'GET /shared_link/publish_post/l1/stories',
    undefined,
  ],
  [
    'a post of a calendar',
    (s) => s.getPostStories('l1', { type: 'publishCalendar', postId: 'p1' }),
    'GET /shared_link/publish_calendar/l1/posts/p1/stories',
    undefined,
  ],
  [
    'a link to the group itself',
    (s) => s.addPostGroupStory('l1', { type: 'postGroup' }, story),
    'POST /shared_link/post_group/l1/stories',
    { text: 'Nice', medias: ['m1'] },
  ],
  [
    'a group of a project',
    (s) => s.getPostGroupPosts('l1', { type: 'project', postGroupId: 'g1' }),
    'GET /shared_link/project/l1/post_groups/g1/posts',
    undefined,
  ],
  [
    'the events in a section of a project',
    (s) => s.getCalendarEvent('l1', { type: 'project', sectionId: 's1' }, 'e1'),
    'GET /shared_link/project/l1/section/s1/calendar_events/e1',
    undefined,
  ],
])('opens %s', async (_why, call, line, body) => {
  const { sent } = await recordRequests(SharedLinkCalendarApiService, call);
  expect(sent).toEqual([{ line, ...(body && { body }) }]);
});

it.each([
  [
    { name: 'Board', sections: [{ id: 'b', weight: 2 }, { id: 'a' }, { id: 'c', weight: 2 }] },
    ['a', 'b', 'c'],
  ],
  [{ name: 'Board' }, []],
])('puts the sections of a project in order', async (answer, ids) => {
  const { result } = await recordRequests(
    SharedLinkCalendarApiService,
    (service) => service.getBoardDetails('l1'),
    [answer],
  );
  expect(result).toMatchObject({ name: 'Board' });
  expect(result.sections.map(({ id }) => id)).toEqual(ids);
});

it.each([
  [{ id: 's1' }, { id: 's1' }],
  ['', null],
])('tells whether a comment was kept', async (answer, expected) => {
  const { result } = await recordRequests(
    SharedLinkConversationApiService,
    (service) => service.createConversationStory('l1', 's1', 'c1', story),
    [answer],
  );
  expect(result).toEqual(expected);
});
