/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { EMPTY, firstValueFrom, NEVER, of, throwError } from 'rxjs';
import type { AttachedPost } from '@/shared/records/attachedPost';
import type { SocialProfile } from '@/shared/records/profile';
import { dayjs } from '@/shared/utils/dayjs';
import {
  type ComposeInitializerInput,
  type ComposeRouteParams,
  composeInitializerResolve,
  getComposeTimeParamValue,
} from './initializer';
import { composeDraftSources } from './storedDrafts';

declare const setMachineZone: (zone: string) => void;

const gone = throwError(() => new Error('404'));
const message: AttachedPost = { network: 'twitter', text: 'Hi', user: { username: 'ann' } };
const channels = [
  { id: 'f', network: 'facebook' },
  { id: 'a', network: 'twitter' },
  { id: 'b', network: 'twitter' },
] as SocialProfile[];

const resolve = (
  sanitizedRouteParams: ComposeRouteParams,
  drafts: Record<string, string> = { composeValueV2: '{"name":"draft"}' },
  post: unknown = gone,
) => {
  const api = {
    assetManagerApi: { getById: (id: string) => (id === 'gone' ? gone : of({ id, type: 'status' })) },
    publishPostApi: { fetchItem: () => post },
    composePostApi: { getAttachedPostInfo: () => of(message) },
    feedApi: { getFeedById: () => EMPTY },
    calendarEventApi: { fetchItem: () => NEVER },
  } as unknown as ComposeInitializerInput['api'];
  const result$ = composeInitializerResolve({
    ...composeDraftSources(drafts),
    spaceId$: of('s1'),
    socialProfiles$: of(channels),
    getBoardProfiles: (id, isTwitterOnly) => of(id ? [isTwitterOnly ? 'a' : 'f'] : undefined),
    sanitizedRouteParams,
    api,
  });
  return result$ && firstValueFrom(result$);
};

const draft = { mode: 'composeValueV2', value: { name: 'draft' } };
const statusLink = 'https://x.com/jane/status/12';

it.each<[string, ComposeRouteParams, unknown]>([
  ['a post that is gone leaves the draft', { mode: 'postId', param: 'p' }, draft],
  [
    'assets that are gone are left out',
    { mode: 'assetId', param: ['a1', 'gone', 'a2'] },
    {
      mode: 'assetId',
      value: [
        { id: 'a1', type: 'status' },
        { id: 'a2', type: 'status' },
      ],
    },
  ],
  ['without any asset the draft opens', { mode: 'assetId', param: ['gone'] }, draft],
  ['also when none was named', { mode: 'assetId', param: [] }, draft],
  ['a link to no post', { mode: 'tweetLink', param: 'https://x.com/jane' }, draft],
  [
    'a link to a post',
    { mode: 'tweetLink', param: statusLink },
    { mode: 'tweetLink', value: { post: message, network: 'twitter', channelId: 'a' } },
  ],
  [
    'a message names who took the picture',
    { mode: 'messageId', param: 'm' },
    {
      mode: 'messageId',
      value: { text: 'Hi\n\n 📸: @ann', photoCredit: '📸: @ann', attachments: [], channelId: 'a' },
    },
  ],
  [
    'a thread for a board takes its X channels',
    { mode: 'twitterThreads', param: { board: 'b1' } },
    { mode: 'twitterThreads', value: { time: expect.any(String), board: ['a'], twitterThreads: true } },
  ],
  ['a board', { mode: 'board', param: 'b1' }, { mode: 'board', value: { datasources: ['f'] } }],
])('%s', async (_why, route, expected) => {
  expect(await resolve(route)).toEqual(expected);
});

it('shares a post with the channel that it belongs to, if the member may see it', async () => {
  const route: ComposeRouteParams = { mode: 'repostPost', param: { postId: 'p', tweetType: 'quotedTweet' } };
  expect(await resolve(route, {}, of({ channel: { id: 'b' } }))).toMatchObject({ value: { channelId: 'b' } });
  expect(await resolve(route)).toMatchObject({ value: { channelId: 'a', tweetType: 'quotedTweet' } });
});

it('takes no groups', async () => {
  await expect(resolve({ mode: 'postGroupId', param: 'g' })).rejects.toThrow('unavailable');
  expect(resolve({ mode: 'twitterThreadsValueV1' })).toBeUndefined();
});

const thread = '{"twitterThreads":[{"text":"1/2","medias":[{"id":"m1"}]}]}';
const oldest = JSON.stringify({
  name: 'Sale',
  composeFormGlobal: { text: '売り出し' },
  composeFormSn: {
    facebook: {
      text: 'fb',
      fComment: { text: 'x' },
      facebookExtras: { isReel: true, sponsor: {}, location: { id: 'p' } },
    },
    instagram: {
      linkTrackingContext: { shortenDomain: 'd' },
      instagramExtras: { linkInBio: { link: 'https://a.example' } },
    },
    threads: null,
  },
});

it.each<[string, ComposeRouteParams['mode'], Record<string, string>, object]>([
  [
    'a draft that was sent',
    'composeValueV2',
    { composeValueV2: 'null', composeValueV1: '{}' },
    { mode: 'composeValueV2', value: null },
  ],
  [
    'an older draft',
    'composeValueV2',
    { composeValueV1: '{"name":"old"}' },
    { mode: 'composeValueV1', value: { name: 'old' } },
  ],
  ['a damaged one', 'composeValueV2', { composeValueV2: '{"na' }, { mode: 'composeValueV2', value: null }],
  [
    'a thread',
    'twitterThreads',
    { composeTwitterThreadsV2: '{"name":"t"}' },
    { mode: 'twitterThreadsValueV2', value: { name: 't' } },
  ],
  [
    'one of the oldest threads',
    'twitterThreads',
    { composeTwitterThreads: thread },
    {
      mode: 'twitterThreadsValueV1',
      value: {
        type: 'twitterThreads',
        twitterThreads: [{ composeBase: { text: '1/2', medias: ['m1'] } }],
      },
    },
  ],
  ['no thread', 'twitterThreads', {}, { mode: 'twitterThreads', value: { twitterThreads: true } }],
  [
    'one of the oldest posts',
    'composeValueV1',
    { composeValue: oldest },
    {
      mode: 'composeValueV1',
      value: {
        name: 'Sale',
        composeFormGlobal: { text: '売り出し' },
        composeFormSn: { facebook: { text: 'fb' } },
        facebookExtras: { isReel: true },
        locationExtras: { facebook: { id: 'p' }, instagram: null },
        sponsorExtras: { facebook: null },
        instagramExtras: {
          linkInBio: { link: 'https://a.example', linkTrackingContext: { shortenDomain: 'd' } },
        },
      },
    },
  ],
])('finds %s', async (_why, mode, drafts, expected) => {
  expect(await resolve({ mode } as ComposeRouteParams, drafts)).toMatchObject(expected);
});

it('lets no stored key change what a draft inherits', async () => {
  const found = await resolve(
    { mode: 'composeValueV2' },
    { composeValueV2: '{"a":1,"__proto__":{"draft":true}}' },
  );
  expect(Object.hasOwn(found?.value ?? {}, '__proto__')).toBe(false);
});

it.each([
  ['a day ahead, a quarter of an hour from now by the clock', '10:00', 3, '10:15', 3],
  ['today', '10:00', 0, '10:15', 0],
  ['a past day gives tomorrow', '10:00', -1, '10:15', 1],
  ['late in the evening, today is over', '23:50', 0, '00:05', 2],
])('plans for %s', (_why, clock, day, expectedClock, expectedDay) => {
  const at = (days: number, time: string) => dayjs(`2027-03-10T${time}`).add(days, 'day');
  jest.useFakeTimers({ now: at(0, clock).toDate() });
  expect(getComposeTimeParamValue(at(day, clock).format('YYYY-MM-DD'))).toBe(
    at(expectedDay, expectedClock).toISOString(),
  );
  jest.useRealTimers();
});

it('reads no empty entries out of the lists of a draft', async () => {
  const composeValueV2 = '{"tags":[null,"t1"],"composeFormGlobal":{"medias":[null]},"visibility":null}';
  expect(await resolve({ mode: 'composeValueV2' }, { composeValueV2 })).toEqual({
    mode: 'composeValueV2',
    value: { tags: ['t1'], composeFormGlobal: { medias: [] }, visibility: null },
  });
});

it('plans nothing for an hour ago on the night on which clocks are set back', () => {
  setMachineZone('Europe/London');
  const now = '2027-10-31T01:10:00.000Z';
  jest.useFakeTimers({ now: new Date(now) });
  expect(getComposeTimeParamValue('2027-10-31')).toBe('2027-10-31T01:25:00.000Z');
  jest.useRealTimers();
});
