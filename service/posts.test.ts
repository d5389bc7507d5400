import { askService } from './askForTests';
import { REFUSED_TEXT } from './publish/life';
import { type Service, startService } from './server';

let service: Service;
let as: (name: string) => Record<string, string>;
beforeAll(async () => {
  service = await startService();
  as = (name) => ({ authorization: `Bearer ${service.control.signIn(`${name}@hoshino.example`)}` });
});
afterAll(() => service.close());

const HOUR = 3_600_000;
const WORLD = '/v1/spaces/space_world';
const inHours = (hours: number) => new Date(service.clock.now() + hours * HOUR).toISOString();

const body = (more: object = {}, content: object = {}) => ({
  type: 'post',
  channelId: 'ch_facebook',
  isDeliveryTypeNotification: false,
  mobileNotifyUsers: [],
  scheduler: { type: 'NOW' },
  approval: { type: 'NONE' },
  isDraft: false,
  content: { text: 'Tea!', textEntities: [], medias: [], link: null, facebookOptions: {}, ...content },
  ...more,
});

const PHOTO = 'media_space_world_3';
const bodyOf = (channelId: string, content: object) =>
  body({ channelId }, { facebookOptions: undefined, ...content });

const create = (post: object, name = 'emma') =>
  askService(service, `POST ${WORLD}/publish_posts`, { publishPosts: [post] }, as(name));
const stateOf = (id: string) => service.world.posts.get(id)?.state;

it('sends a post when its time has come, and says why a network refused one', async () => {
  const scheduler = { type: 'SCHEDULED', scheduled: inHours(2), additionalTimes: [inHours(3)] };
  const { body: planned } = await create(body({ scheduler }));
  const [first, second] = planned.publishPosts.map(({ id }: { id: string }) => id);
  const { body: refused } = await create(body({ scheduler }, { text: REFUSED_TEXT }));

  expect([stateOf(first), stateOf(second)]).toEqual(['SCHEDULED', 'SCHEDULED']);
  service.control.pass(2 * HOUR);
  expect(stateOf(first)).toBe('QUEUED');
  service.control.pass(HOUR / 2);
  expect([stateOf(first), stateOf(second)]).toEqual(['SENT', 'SCHEDULED']);
  const { id } = refused.publishPosts[0];
  const { body: failed } = await askService(service, `GET /v1/publish_posts/${id}`, undefined, as('emma'));
  expect([failed.state, failed.logs[0].type]).toEqual(['FAILED', 'FAILED']);
});

it('lets a post go only after every step of its workflow', async () => {
  const approval = { type: 'WORKFLOW', workflow: 'workflow_world' };
  const { id } = (await create(body({ approval }))).body.publishPosts[0];
  service.control.pass(HOUR);
  const approve = (name: string) =>
    askService(service, `POST /v1/publish_posts/${id}/approve`, undefined, as(name));

  expect((await approve('oliver')).status).toBe(403);
  const { body: half } = await approve('priya');
  expect(half.approval.workflow.currentStep.stepNumber).toBe(1);
  expect(half.scheduleTimeHasPassed).toBe(false);
  expect((await approve('priya')).status).toBe(403);
  expect((await approve('aiko')).body.state).toBe('QUEUED');
});

it.each([
  ['a field that Facebook lacks', body({}, { instagramOptions: {} }), 400],
  [
    'a link for Instagram',
    bodyOf('ch_instagram', { instagramOptions: {}, medias: [PHOTO], link: 'https://a.example' }),
    400,
  ],
  ['none', bodyOf('ch_instagram', { instagramOptions: {}, medias: [PHOTO] }), 200],
  ['a first comment for X', bodyOf('ch_x', { twitterOptions: {}, fComment: { text: 'a' } }), 400],
  ['140 Japanese characters for X', bodyOf('ch_x_help', { twitterOptions: {}, text: '茶'.repeat(140) }), 200],
  ['one more', bodyOf('ch_x_help', { twitterOptions: {}, text: '茶'.repeat(141) }), 400],
  [
    'emojis and addresses that fill X',
    bodyOf('ch_x_help', {
      twitterOptions: {},
      text: `https://a.example/${'b'.repeat(99)} ${'👨‍👩‍👧'.repeat(128)}`,
    }),
    200,
  ],
  [
    'a pin without a board',
    bodyOf('ch_pinterest', { pinterestOptions: { pinTitle: '' }, medias: [PHOTO] }),
    400,
  ],
  ['a reel without a film', body({}, { medias: [PHOTO], facebookOptions: { isReel: true } }), 400],
  ['an answer for nobody', bodyOf('ch_x', { twitterOptions: { replySettings: 'nobody' } }), 400],
  ['a medium that is gone', body({}, { medias: ['gone'] }), 404],
  ['nothing at all', body({}, { text: '' }), 400],
  ['an unfinished draft', body({ isDraft: true }, { text: '' }), 200],
])('takes or refuses %s', async (_why, post, status) => {
  expect((await create(post)).status).toBe(status);
});
