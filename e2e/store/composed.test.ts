import { composeExtractInitializeFormValue } from '@/shared/compose/initialForm';
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import { getFacebookExtrasV1InnerToOuter } from '@/shared/compose/networks/facebook';
import { getInstagramExtrasV1InnerToOuter } from '@/shared/compose/networks/instagram';
import { getTikTokExtrasV1InnerToOuter } from '@/shared/compose/networks/tikTok';
import { getTwitterExtrasInnerToOuter } from '@/shared/compose/networks/twitter';
import { buildComposePostBodies } from '@/shared/compose/postBodies';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishPost } from '@/shared/records/publishPost';
import { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { type Live, startLive } from './live';

const EMMA = 'emma@hoshino.example';

let live: Live;
beforeAll(async () => {
  live = await startLive();
  jest.useRealTimers();
});
afterAll(() => live.end());

const ask = <T>(request: string, body?: unknown) => live.control.act(EMMA, request, body) as Promise<T>;

const toBodies = (page: ComposePageValueV1, channel: SocialProfile) =>
  JSON.parse(
    JSON.stringify(buildComposePostBodies(page, getSocialNetworkProfilesMap([channel]))),
  ) as object[];

const place = { id: 'place_Leeds', name: 'Leeds' };
const tracking = { urlParams: [], shortenDomain: 'domain_hoshi.no' };

/** A post with a value in every field that its network has, as far as a member can fill it in. */
const compose = ({ id, network }: SocialProfile, spaceId: string): ComposePageValueV1 => {
  const form: ComposeFormValue = {
    ...COMPOSE_V1_INITIAL_VALUE.composeFormGlobal,
    text: '新茶の季節です 🍵 The first flush is here.',
    medias: [`media_${spaceId}_${network === 'youtube' ? 16 : 3}`],
    link: 'https://hoshino.example/first-flush',
    linkSettingsExtras: [
      { socialProfileId: id, linkSettings: { title: 'Our first flush' }, baseline: { title: 'Shop' } },
    ],
    linkTrackingContext: tracking,
    fComment: { text: 'Which one is yours?' },
    title: network === 'youtube' ? 'First flush' : null,
  };
  return {
    ...COMPOSE_V1_INITIAL_VALUE,
    socialProfiles: [id],
    composeFormSn: { [network]: form },
    facebookExtras: getFacebookExtrasV1InnerToOuter({
      adTypes: { isDarkPost: true },
      contentCategory: 'FOOD_HEALTH',
    }),
    instagramExtras: getInstagramExtrasV1InnerToOuter(
      {
        ...COMPOSE_V1_INITIAL_VALUE.instagramExtras,
        shareToFeed: false,
        trialParams: { graduationStrategy: 'MANUAL' },
        linkInBio: { link: 'https://hoshino.example/bio', linkTrackingContext: tracking },
      },
      true,
    ),
    twitterExtras: getTwitterExtrasInnerToOuter({ replySettings: 'following' }),
    youTubeExtras: {
      ...COMPOSE_V1_INITIAL_VALUE.youTubeExtras,
      youTubeTags: ['tea'],
      privacyStatus: 'unlisted',
    },
    tikTokExtras: getTikTokExtrasV1InnerToOuter(
      { ...COMPOSE_V1_INITIAL_VALUE.tikTokExtras, disableComment: true, mobileNotifyUsers: ['emma'] },
      true,
    ),
    pinterestExtras: {
      pinTitle: 'First flush',
      pinLink: 'https://hoshino.example/pin',
      profileBoards: [{ socialProfileId: id, board: { id: 'board_1', name: 'Tea tables' } }],
    },
    locationExtras: { facebook: place, instagram: place, threads: place, tiktok: place },
    schedulerExtras: {
      scheduler: { type: 'SCHEDULED', scheduled: '2030-04-05T09:30:00.000Z', additionalTimes: [] },
    },
    approval: { type: 'USERS', users: ['priya', 'group_approvers'], suppressNotification: true },
    name: 'First flush',
    tags: ['tag_spring'],
    watchers: ['oliver'],
    visibility: { visibleToAll: false, userOrGroupIds: ['emma', 'priya'] },
  };
};

/** All but the time of saving, and the ids under which the same tags stand again. */
const withoutChange = ({ updatedAt, taggings, ...post }: PublishPost & { updatedAt?: string }) => post;

const CHANNELS = [
  ...['ch_facebook', 'ch_instagram', 'ch_instagram_jp', 'ch_x', 'ch_linkedin', 'ch_youtube', 'ch_google'],
  ...['ch_pinterest', 'ch_tiktok', 'ch_threads', 'ch_bluesky'],
];

it.each(CHANNELS)('a post of %s that is opened and saved unchanged stays what it was', async (channelId) => {
  const channel = live.world.channels.find(({ id }) => id === channelId) as unknown as SocialProfile;
  const spaceId = channel.spaceIds?.[0] ?? 'space_world';
  const publishPosts = toBodies(compose(channel, spaceId), channel);
  const send = async (path: string) => {
    const request = `POST /v1/spaces/${spaceId}/${path}`;
    const [post] = (await ask<{ publishPosts: PublishPost[] }>(request, { publishPosts })).publishPosts;
    expect(post.content?.linkSettings?.title).toBe(post.content?.link ? 'Our first flush' : undefined);
    return post;
  };
  await send('publish_post_previews');
  const { id } = await send('publish_posts');
  const before = await ask<PublishPost>(`GET /v1/publish_posts/${id}`);

  const { mediasToNormalize: _medias, ...opened } = composeExtractInitializeFormValue(
    { mode: 'postId', value: before },
    COMPOSE_V1_INITIAL_VALUE.composeFormGlobal,
    COMPOSE_V1_INITIAL_VALUE.composeFormSn,
  )!;
  const [body] = toBodies({ ...COMPOSE_V1_INITIAL_VALUE, ...opened } as ComposePageValueV1, channel);
  await ask(`PUT /v1/publish_posts/${id}`, body);

  expect(withoutChange(await ask(`GET /v1/publish_posts/${id}`))).toEqual(withoutChange(before));
  expect(before.content?.text).toContain('新茶');
});
