import type { Asset } from '@/shared/records/asset';
import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost } from '@/shared/records/publishPost';
import {
  type ComposeInitialForm,
  type ComposeInitializerValue,
  composeExtractInitializeFormValue,
} from './initialForm';
import { COMPOSE_V1_INITIAL_VALUE } from './initialValues';

const now = new Date('2027-03-01T12:00:00.000Z');
beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

const tomorrow = '2027-03-02T12:00:00.000Z';
const tomorrowWithBuffer = '2027-03-02T12:15:00.000Z';

const open = (initializer: ComposeInitializerValue) =>
  composeExtractInitializeFormValue(
    initializer,
    COMPOSE_V1_INITIAL_VALUE.composeFormGlobal,
    COMPOSE_V1_INITIAL_VALUE.composeFormSn,
  );

const film: MediaEntity = { id: 'v1', mediaType: 'video', isVideo: true };
const asset = (fields: Partial<Asset>): Asset => ({ id: 'a', type: 'status', ...fields });
const tweet = { text: 'Hi' };
const draftFor = (scheduled: string) => ({
  ...COMPOSE_V1_INITIAL_VALUE,
  schedulerExtras: { scheduler: { type: 'SCHEDULED' as const, scheduled } },
});
const planned = (scheduled: string) => ({ schedulerExtras: { scheduler: { type: 'SCHEDULED', scheduled } } });
const event = (start: object) => ({ id: 'e', calendarId: 'c', name: 'Fair', description: 'See you', start });

it.each<[string, ComposeInitializerValue, ComposeInitialForm | object]>([
  [
    'texts of several assets, each tag once',
    { mode: 'assetId', value: [asset({ text: 'A', tags: ['x', 'y'] }), asset({ text: 'B', tags: ['y'] })] },
    { composeFormGlobal: { text: 'A\n\nB', medias: [] }, tags: ['x', 'y'] },
  ],
  [
    'a film with its title',
    { mode: 'assetId', value: [asset({ type: 'video', media: film, title: 'T', text: 'D' })] },
    {
      composeFormGlobal: { text: 'D', title: 'T', videoDescription: 'D', medias: ['v1'] },
      mediasToNormalize: [film],
    },
  ],
  [
    'an event of next week, at its time',
    { mode: 'calendarEventId', value: event({ dateTime: '2027-03-08T09:00:00Z' }) },
    { name: 'Fair', composeFormGlobal: { text: 'See you' }, ...planned('2027-03-08T09:00:00.000Z') },
  ],
  [
    'an event that starts in ten minutes, a day later',
    { mode: 'calendarEventId', value: event({ dateTime: '2027-03-01T12:10:00Z' }) },
    planned(tomorrowWithBuffer),
  ],
  [
    'an event without a readable start',
    { mode: 'calendarEventId', value: event({ date: '?' }) },
    planned(tomorrowWithBuffer),
  ],
  [
    'a feed item',
    { mode: 'feedId', value: { title: 'T', author: 'A', description: 'D', link: 'https://a.example' } },
    { composeFormGlobal: { text: 'T - A\n\nD', link: 'https://a.example' } },
  ],
  [
    'a feed item that only has a title',
    { mode: 'feedId', value: { title: 'T' } },
    { composeFormGlobal: { text: 'T' } },
  ],
  [
    'a day of the calendar',
    { mode: 'time', value: { time: tomorrow, board: ['c1'] } },
    { ...planned(tomorrow), socialProfiles: ['c1'] },
  ],
  [
    'a board',
    { mode: 'board', value: { datasources: ['c1'] } },
    { ...planned(tomorrow), socialProfiles: ['c1'] },
  ],
  [
    'a thread',
    { mode: 'twitterThreads', value: { twitterThreads: true } },
    { ...planned(tomorrow), type: 'twitterThreads' },
  ],
  [
    'a post to quote',
    { mode: 'tweetLink', value: { post: tweet, network: 'twitter', channelId: 'c1' } },
    { socialProfiles: ['c1'], twitterExtras: { quotedTweet: tweet, replySettings: 'everyone' } },
  ],
  [
    'a post to answer',
    { mode: 'repostPost', value: { post: tweet, network: 'twitter', tweetType: 'replyTweet' } },
    { socialProfiles: [], twitterExtras: { replyTweet: tweet, quotedTweet: null } },
  ],
  [
    'a post to share',
    { mode: 'repostMessage', value: { post: tweet, network: 'facebook' } },
    { facebookExtras: { repost: tweet, isReel: false } },
  ],
  [
    'the text of a message',
    { mode: 'messageId', value: { text: 'Hi' } },
    { composeFormGlobal: { text: 'Hi' } },
  ],
  [
    'a draft whose time is near, a day later',
    { mode: 'composeValueV2', value: draftFor('2027-03-01T12:10:00.000Z') },
    planned(tomorrow),
  ],
  [
    'a draft whose time is ahead, as it is',
    { mode: 'composeValueV2', value: draftFor('2027-03-01T12:20:00.000Z') },
    planned('2027-03-01T12:20:00.000Z'),
  ],
  ['no draft', { mode: 'twitterThreadsValueV2', value: null }, { type: 'twitterThreads' }],
])('the composer opens with %s', (_why, initializer, expected) => {
  expect(open(initializer)).toMatchObject(expected);
});

it('reads whole media out of an older draft', () => {
  const form = { text: '下書き', medias: [film, 'm2'] as unknown as string[] };
  const value = { ...COMPOSE_V1_INITIAL_VALUE, composeFormGlobal: form, composeFormSn: { facebook: form } };
  const opened = open({ mode: 'composeValueV1', value });
  expect(opened?.composeFormGlobal).toEqual({ text: '下書き', medias: ['v1', 'm2'] });
  expect(opened?.composeFormSn?.facebook?.medias).toEqual(['v1', 'm2']);
  expect(Object.keys(opened?.composeFormSn ?? {})).toHaveLength(10);
  expect(opened?.mediasToNormalize).toEqual([film, film]);
});

it('opens a thread part by part', () => {
  const value = {
    id: 'p',
    type: 'twitterThreads',
    channel: { id: 'c1', network: 'twitter' },
    twitterThreads: { posts: [{ content: { text: '1', medias: [film] } }, { content: { text: '2' } }, {}] },
  } as PublishPost;
  const opened = open({ mode: 'postId', value });
  expect(opened?.type).toBe('twitterThreads');
  expect(opened?.twitterThreads?.map(({ composeBase }) => composeBase)).toEqual([
    { text: '1', medias: ['v1'] },
    { text: '2', medias: [] },
    { medias: [] },
  ]);
});

it('says that links are not shortened where a stored post says nothing of it', () => {
  const value: PublishPost = { id: 'p', type: 'post', content: { linkTrackingContext: { urlParams: [] } } };
  const opened = open({ mode: 'postId', value });
  expect(opened?.composeFormGlobal?.linkTrackingContext).toEqual({ urlParams: [], shortenDomain: null });
});

it('takes a link card that was written by hand for the stored one, and writes it anew in a copy', () => {
  const linkSettings = { title: 'Our shop', description: null, medias: [], source: 'custom' };
  const channel = { id: 'c', network: 'facebook' };
  const content = { link: 'a.example', linkSettings };
  const value = { id: 'p', type: 'post', channel, content } as unknown as PublishPost;
  const baselines = (['postId', 'duplicatePost'] as const).map(
    (mode) => open({ mode, value })?.composeFormSn?.facebook?.linkSettingsExtras?.[0]?.baseline?.title,
  );
  expect(baselines).toEqual(['Our shop', null]);
});

it('leaves a grouped post without an icon as it is, and gives its copy one', () => {
  const value: PublishPost = { id: 'p', type: 'post', postGroupId: 'g1' };
  expect(open({ mode: 'postId', value })?.icon).toBeNull();
  expect(open({ mode: 'duplicatePost', value })?.icon).toMatchObject({ type: 'color' });
});
