import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost } from '@/shared/records/publishPost';
import { getLifetimeBudget, getPostTypeIcon, isValuesValid, showLinkTrackingOptions } from './postContent';
import { getFormattedPollDuration, getPinterestOptionsArray } from './postPreviews';
import { getGroupPostsByDate, sortByPostScheduleDate } from './postSchedule';
import { getPostStatus } from './postStatus';
import { getNotificationStoryNotifiedMembers } from './postStories';
import { buildPublishPostTrackingProps } from './postTracking';
import { isSameVersion } from './postVersion';

const post = (id: string, fields: Partial<PublishPost> = {}): PublishPost => ({
  id,
  type: 'post',
  ...fields,
});
const ids = (posts: readonly { id: string }[]) => posts.map(({ id }) => id);

it.each<[string, Partial<PublishPost>, string]>([
  ['a deleted draft', { state: 'DRAFT', isDeleted: true }, 'deleted'],
  ['a draft has no time to miss', { state: 'DRAFT', scheduleTimeHasPassed: true }, 'draft'],
  ['a missed time', { state: 'APPROVAL', scheduleTimeHasPassed: true }, 'expired'],
  ['recalled before approval', { state: 'RECALLED_FROM_APPROVAL' }, 'recall'],
  ['on its way', { state: 'QUEUED' }, 'queued'],
  ['without a state', {}, 'queued'],
])('shows how a post stands: %s', (_why, fields, status) => {
  expect(getPostStatus(fields)).toBe(status);
});

const photo = (id: string) => ({ id }) as MediaEntity;
const atStep = (stepNumber: number, approver: string): PublishPost['approval'] => ({
  type: 'WORKFLOW',
  approvers: [{ id: approver }],
  workflow: { id: 'w', currentStep: { stepNumber } },
});
it.each<[string, Partial<PublishPost>, boolean]>([
  [
    'another address of the same picture',
    { content: { text: 'Tea', attachments: [{ type: 'link' }] } },
    true,
  ],
  ['a field that the device does not keep', { content: { text: 'Tea', link: undefined } }, true],
  ['a colleague’s approval', { approval: atStep(0, 'ann') }, true],
  ['the next step', { approval: atStep(1, 'me') }, false],
  ['the text', { content: { text: 'Coffee' } }, false],
  ['a picture', { content: { text: 'Tea', medias: [photo('m')] } }, false],
  ['the time', { scheduler: { type: 'SCHEDULED', deliveryAt: '2027-03-02T12:00:00.000Z' } }, false],
  ['the channel', { channel: { id: 'other' } as PublishPost['channel'] }, false],
  ['a frame of a story', { stories: { stories: [{ media: photo('m') }] } }, false],
  ['a part of a thread', { twitterThreads: { posts: [{ content: { text: 'More' } }] } }, false],
])('who has seen a post has read it, unless something else stands there now: %s', (_what, change, isSame) => {
  const seen = post('p', { content: { text: 'Tea' }, approval: atStep(0, 'me'), updatedAt: '1' });
  expect(isSameVersion(seen, { ...seen, ...change, updatedAt: '2' })).toBe(isSame);
});

const third = post('third', { publishedAt: '2027-03-03T12:00:00.000Z' });
const undated = post('undated');
const first = post('first', { scheduler: { type: 'SCHEDULED', deliveryAt: '2027-03-01T12:00:00.000Z' } });

it('orders posts by their time and files them under their day', () => {
  expect(ids(sortByPostScheduleDate([third, undated, first], 'asc'))).toEqual(['first', 'third', 'undated']);
  expect(ids(sortByPostScheduleDate([third, undated, first]))).toEqual(['undated', 'third', 'first']);
  jest.useFakeTimers({ now: new Date('2027-03-01T12:00:00.000Z') });
  const days = Object.entries(getGroupPostsByDate([third, undated, first]));
  jest.useRealTimers();
  expect(days.map(([day, posts]) => [day, ids(posts)])).toEqual([
    ['2027-03-03', ['third']],
    ['2027-03-01', ['undated', 'first']],
  ]);
});

it('reads what the details of a post need', () => {
  const budgets = [
    { currency: 'usd', lifetimeBudget: 12345 },
    { currency: 'JPY', lifetimeBudget: 500 },
    { currency: 'BHD', lifetimeBudget: 12345 },
    { currency: '???', lifetimeBudget: 100 },
    null,
  ];
  expect(budgets.map(getLifetimeBudget)).toEqual([123.45, 500, 12.345, 0, 0]);
  expect(
    getPostTypeIcon(post('p', { content: { type: 'photo', instagramOptions: { mediaType: 'REELS' } } })),
  ).toBe('instagram-reels');
  expect(getPostTypeIcon(post('p', { content: { type: 'carousel' } }))).toBe('carousel');
  expect(getPinterestOptionsArray({ text: '', pinterestOptions: { pinLink: 'l' } })).toEqual([
    { key: 'link', value: 'l' },
  ]);
  const links = [{ targetedUrl: 'https://a.example' }, {}];
  expect(showLinkTrackingOptions({ content: { links, linkTrackingContext: { urlParams: [] } } })).toBe(true);
  expect(showLinkTrackingOptions({ content: { linkTrackingContext: { shortenDomain: 'd' } } })).toBe(false);
  expect([{ a: true, b: [1] }, { a: 0 }, { a: {} }, {}].map(isValuesValid)).toEqual([
    true,
    false,
    false,
    true,
  ]);
  expect(getFormattedPollDuration('twitter', 1500)).toEqual({ days: 1, hours: 1, minutes: 0 });
  expect([7, 5].map((days) => getFormattedPollDuration('linkedin', days))).toEqual(['1w', '5']);
});

it('names the members whose phones were reminded', () => {
  const members = ['u3', 'u1'].map((id) => ({ user: { id, name: `Name ${id}` } }));
  const story = { publishPostDeliveryTypeNotification: { userIds: ['u1', 'u2', 'u3'] } };
  expect(getNotificationStoryNotifiedMembers(story, members)).toEqual(['Name u1', 'Name u3']);
});

it('counts for analytics what one submission created', () => {
  const on = (network: string, fields: Partial<PublishPost>) =>
    post(network, { channel: { network } as PublishPost['channel'], ...fields });
  const subtitled = { id: 'm', mediaType: 'video' as const, subtitles: [1, 2, 3] };
  expect(
    buildPublishPostTrackingProps([
      on('facebook', { name: 'Sale', content: { medias: [subtitled] } }),
      on('facebook', { content: { fComment: { text: 'first!' }, facebookOptions: { boosting: {} } } }),
      on('instagram', { content: { instagramOptions: { location: {} } } }),
    ]),
  ).toMatchObject({
    schedulerType: 'NOW',
    internalTitle: true,
    mediaCount: 1,
    firstComment: true,
    link: false,
    videoSubtitleCount: 3,
    socialProfilesCount: 3,
    facebookCount: 2,
    instagramCount: 1,
    fbBoosting: false,
    igLocation: true,
  });
});
