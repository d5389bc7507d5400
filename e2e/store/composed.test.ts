/*
 * Sends a richly filled post for each channel to the service and checks that opening and saving it
 * again loses nothing. compose builds a page, toBodies turns it into what is sent, and
 * getComposeStartValue turns the stored post back into a page. The first test saves that page
 * untouched, then with one option changed, and compares what the service holds each time. The
 * second blanks one field after another in the stored post and expects null and absence to lead to
 * the same body. Both share one live service, started before the first test.
 */
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import {
  getFacebookExtrasV1InnerToOuter,
  getFacebookExtrasV1OuterToInner,
} from '@/shared/compose/networks/facebook';
import { getGMBExtrasV1InnerToOuter, getGMBExtrasV1OuterToInner } from '@/shared/compose/networks/gmb';
import {
  getInstagramExtrasV1InnerToOuter,
  getInstagramExtrasV1OuterToInner,
} from '@/shared/compose/networks/instagram';
import {
  getLinkedInExtrasV1InnerToOuter,
  getLinkedInExtrasV1OuterToInner,
} from '@/shared/compose/networks/linkedIn';
import {
  getTikTokExtrasV1InnerToOuter,
  getTikTokExtrasV1OuterToInner,
} from '@/shared/compose/networks/tikTok';
import { getTwitterExtrasInnerToOuter } from '@/shared/compose/networks/twitter';
import { buildComposePostBodies } from '@/shared/compose/postBodies';
import { getComposeStartValue } from '@/shared/compose/startValue';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishPost } from '@/shared/records/publishPost';
import { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { mendShape } from '@/shared/utils/mendShape';
import { presentFieldsWithin } from '@/shared/utils/presentFields';
import { type Live, startLive } from './live';

const EMMA = 'emma@hoshino.example';

let live: Live;
beforeAll(async () => {
  live = await startLive();
  jest.useRealTimers();
});
afterAll(() => live.end());

const ask = <T>(request: string, body?: unknown) => live.control.act(EMMA, request, body) as Promise<T>;

/**
 * Going through JSON drops fields that are undefined, as sending would, so the bodies compare like
 * plain data. The map holds just the one channel that is being tested.
 */
const toBodies = (page: ComposePageValueV1, channel: SocialProfile) =>
  JSON.parse(
    JSON.stringify(buildComposePostBodies(page, getSocialNetworkProfilesMap([channel]))),
  ) as object[];

const place = { id: 'place_Leeds', name: 'Leeds' };
const tracking = { urlParams: [], shortenDomain: 'domain_hoshi.no' };
const isFilm = (network: string) => ['instagram', 'youtube'].includes(network);

/** A post with a value in every field that its network has, as far as a post can hold them together. */
const compose = ({ id, network }: SocialProfile, spaceId: string): ComposePageValueV1 => {
  const form: ComposeFormValue = {
    ...COMPOSE_V1_INITIAL_VALUE.composeFormGlobal,
    text: '新茶の季節です 🍵 The first flush is here.',
    medias: [`media_${spaceId}_${isFilm(network) ? 16 : 3}`],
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
        collaborators: ['tea.friends'],
        isPaidPartnership: true,
        brandedContentSponsors: [{ id: 'person_1', username: 'cups' }],
        audioName: 'Rain on tea leaves',
        trialParams: { graduationStrategy: 'MANUAL' },
        linkInBio: { link: 'https://hoshino.example/bio', linkTrackingContext: tracking },
        isDeliveryTypeNotification: true,
        mobileNotifyUsers: ['emma'],
      },
      true,
    ),
    linkedInExtras: { disableComments: true },
    twitterExtras: getTwitterExtrasInnerToOuter(
      {
        replySettings: 'following',
        mediaTaggedUsers: [{ id: 'person_1', name: 'Amelia', username: 'amelia' }],
      },
      { medias: [{}] },
    ),
    gmbExtras: {
      topicType: 'EVENT',
      cta: 'SHOP',
      event: {
        title: 'First flush',
        startDate: '2030-04-05T09:30:00.000Z',
        endDate: '2030-04-06T09:30:00.000Z',
      },
    },
    youTubeExtras: {
      youTubeTags: ['tea'],
      privacyStatus: 'unlisted',
      license: 'youtube',
      madeForKids: false,
      ageRestricted: true,
      embeddable: false,
      notifySubscribers: false,
      playlist: [{ id: '1', name: 'How to brew' }],
      category: { id: '2', name: 'How-to & style' },
    },
    tikTokExtras: getTikTokExtrasV1InnerToOuter(
      {
        ...COMPOSE_V1_INITIAL_VALUE.tikTokExtras,
        disableComment: true,
        title: 'First flush',
        isBrandOrganic: true,
        mobileNotifyUsers: ['emma'],
      },
      true,
    ),
    pinterestExtras: {
      pinTitle: 'First flush',
      pinLink: 'https://hoshino.example/pin',
      profileBoards: [{ socialProfileId: id, board: { id: 'board_1', name: 'Tea tables' } }],
    },
    locationExtras: { facebook: place, instagram: place, threads: place, tiktok: place },
    sponsorExtras: { facebook: { id: 'page_1', name: 'Tea friends' } },
    targetingExtras: { facebook: { ageMin: 18 }, linkedin: { industries: ['tea'] } },
    boostingExtras: { facebook: { days: 3 }, instagram: { days: 3 } },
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

/** All but the time of saving, and the ids under which the same tags stand again. What is null may as well be absent. */
const withoutChange = ({ updatedAt, taggings, ...post }: PublishPost & { updatedAt?: string }) =>
  presentFieldsWithin(JSON.parse(JSON.stringify(post)));

const CHANNELS = [
  ...['ch_facebook', 'ch_instagram', 'ch_instagram_jp', 'ch_x', 'ch_linkedin', 'ch_youtube', 'ch_google'],
  ...['ch_pinterest', 'ch_tiktok', 'ch_threads', 'ch_bluesky'],
];

/**
 * Lays the page over the initial values, so a partial page will do, saves the first body and reads
 * the post again with a separate request. The comparison is thus with what the service kept, not
 * with its answer to the PUT.
 */
const put = async (page: Partial<ComposePageValueV1>, channel: SocialProfile, id: string) => {
  const [body] = toBodies({ ...COMPOSE_V1_INITIAL_VALUE, ...page } as ComposePageValueV1, channel);
  await ask(`PUT /v1/publish_posts/${id}`, body);
  return withoutChange(await ask(`GET /v1/publish_posts/${id}`));
};

/** What is absent, off or empty says the same. */
const told = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.length > 0 ? value.map(told) : undefined;
  // Null, 0, false and the empty string all end up undefined here; null has to be caught apart
  // because its typeof is 'object'.
  if (typeof value !== 'object' || !value) return value || undefined;
  // Works from the inside out, so an object whose fields all vanish vanishes too: { a: false, b: {
  // c: [] }, d: 1 } becomes { d: 1 }. The doubled brackets are needed because flatMap removes one
  // level.
  const fields = Object.entries(value).flatMap(([name, field]) =>
    told(field) === undefined ? [] : [[name, told(field)]],
  );
  return fields.length > 0 ? Object.fromEntries(fields) : undefined;
};

/** One option of each network, changed as its block does it, and what the service then has of that option alone. */
const CHANGES: {
  /**
   * The function gets the reopened page and returns just the extras to lay over it. The object
   * names one group of options within the post's content and the fields expected to differ there;
   * the rest of that group must stay. A network without an entry is saved a second time without a
   * change.
   */
  [network: string]: [change: (page: ComposePageValueV1) => Partial<ComposePageValueV1>, now: object];
} = {
  facebook: [
    ({ facebookExtras }) => {
      // Starts from the reopened extras turned into their inner form, so the other options make
      // the trip there and back as well and a loss shows in the comparison.
      const inner = getFacebookExtrasV1OuterToInner(facebookExtras, {});
      return { facebookExtras: getFacebookExtrasV1InnerToOuter({ ...inner, contentCategory: 'NEWS' }) };
    },
    { facebookOptions: { contentCategory: 'NEWS' } },
  ],
  instagram: [
    ({ instagramExtras }) => {
      const inner = getInstagramExtrasV1OuterToInner(instagramExtras, {});
      return { instagramExtras: getInstagramExtrasV1InnerToOuter({ ...inner, isAiGenerated: true }, true) };
    },
    { instagramOptions: { isAiGenerated: true } },
  ],
  linkedin: [
    ({ linkedInExtras }) => {
      // compose had set this to true, so the expected undefined has to override it; told then
      // treats false, null and absence in the service's answer as equal.
      const inner = getLinkedInExtrasV1OuterToInner(linkedInExtras, {});
      return { linkedInExtras: getLinkedInExtrasV1InnerToOuter({ ...inner, disableComments: false }, {}) };
    },
    { linkedInOptions: { disableComments: undefined } },
  ],
  twitter: [
    ({ twitterExtras }) => ({
      twitterExtras: getTwitterExtrasInnerToOuter(
        { ...twitterExtras, replySettings: 'mentionedUsers' },
        { medias: [{}], link: 'https://hoshino.example' },
      ),
    }),
    { twitterOptions: { replySettings: 'mentionedUsers' } },
  ],
  gmb: [
    ({ gmbExtras }) => ({
      gmbExtras: getGMBExtrasV1InnerToOuter({ ...getGMBExtrasV1OuterToInner(gmbExtras), cta: 'BOOK' }),
    }),
    { gmbOptions: { cta: 'BOOK' } },
  ],
  tiktok: [
    ({ tikTokExtras }) => {
      const inner = getTikTokExtrasV1OuterToInner(tikTokExtras, {});
      return { tikTokExtras: getTikTokExtrasV1InnerToOuter({ ...inner, title: '新茶' }, true) };
    },
    { tikTokOptions: { title: '新茶' } },
  ],
};

it.each(CHANNELS)('a post of %s stays what it was, but for what is changed', async (channelId) => {
  const channel = live.world.channels.find(({ id }) => id === channelId) as unknown as SocialProfile;
  const spaceId = channel.spaceIds?.[0] ?? 'space_world';
  const publishPosts = toBodies(compose(channel, spaceId), channel);
  // Serves the preview and the real post alike, so both answers are checked for the link title. An
  // answer that holds no link must have no title either.
  const send = async (path: string) => {
    const request = `POST /v1/spaces/${spaceId}/${path}`;
    const [post] = (await ask<{ publishPosts: PublishPost[] }>(request, { publishPosts })).publishPosts;
    expect(post.content?.linkSettings?.title).toBe(post.content?.link ? 'Our first flush' : undefined);
    return post;
  };
  await send('publish_post_previews');
  const { id } = await send('publish_posts');
  const before = await ask<PublishPost>(`GET /v1/publish_posts/${id}`);

  const stored: PublishPost = mendShape(JSON.parse(JSON.stringify(before)));
  const { value: opened } = getComposeStartValue({ mode: 'postId', value: stored });
  expect(await put(opened, channel, id)).toEqual(withoutChange(before));
  // Without this, a service that dropped the text at creation would still pass, since both sides
  // above would lack it.
  expect(before.content?.text).toContain('新茶');

  const [change, now] = CHANGES[channel.network] ?? [() => ({}), {}];
  // The change is applied to the page as first opened, and that whole page is sent again, so the
  // result may differ from before in this option alone.
  const after = await put({ ...opened, ...change(opened as ComposePageValueV1) }, channel, id);
  // With no change to expect, the defaults give an empty name; the spread below then adds nothing
  // and the content must equal what it was. For facebook, name is 'facebookOptions' and option is
  // { contentCategory: 'NEWS' }, laid over the options that were there.
  const [[name, option] = ['', {}]] = Object.entries(now);
  const options = { ...(before.content as { [name: string]: object })[name], ...option };
  expect(told(after.content)).toEqual(told({ ...before.content, ...(name && { [name]: options }) }));
});

/** Each place in a record, with and without its value. */
function* withoutEach(
  record: object,
  all: object = record,
): Generator<[place: string, isNull: string, isAbsent: string]> {
  // For { a: 1, b: [{ c: 2 }] } this yields a, b and c; the texts for c are
  // {"a":1,"b":[{"c":null}]} and {"a":1,"b":[{}]}. Only the field's own name is given, not its
  // path, so names can repeat.
  for (const [name, value] of Object.entries(record)) {
    // Changes the record in place, takes the text of the whole post and puts the value back at
    // once, so each text has one field altered. JSON leaves out undefined fields, which is what
    // makes them absent.
    const write = (field: unknown) => {
      Object.assign(record, { [name]: field });
      const text = JSON.stringify(all);
      Object.assign(record, { [name]: value });
      return text;
    };
    // Items of a list are not blanked themselves, as JSON writes an undefined item as null and
    // both texts would be the same; their fields are still visited below.
    if (!Array.isArray(record)) yield [name, write(null), write(undefined)];
    if (typeof value === 'object' && value) yield* withoutEach(value, all);
  }
}

it.each(CHANNELS)(
  'a post of %s goes out the same whether the service says null or nothing',
  async (channelId) => {
    const channel = live.world.channels.find(({ id }) => id === channelId) as unknown as SocialProfile;
    const spaceId = channel.spaceIds?.[0] ?? 'space_world';
    const request = `POST /v1/spaces/${spaceId}/publish_posts`;
    const publishPosts = toBodies(compose(channel, spaceId), channel);
    const [post] = (await ask<{ publishPosts: PublishPost[] }>(request, { publishPosts })).publishPosts;
    // Takes a stored text the way back to what would be sent: parsed, mended, opened as a page and
    // built into bodies. Nothing goes to the service here, so one created post serves for all its
    // fields.
    const toBody = (stored: string) => {
      const { value } = getComposeStartValue({ mode: 'postId', value: mendShape(JSON.parse(stored)) });
      const bodies = toBodies({ ...COMPOSE_V1_INITIAL_VALUE, ...value }, channel);
      // A post without an icon gets one of any colour.
      return bodies.map((body) => ({ ...body, icon: undefined }));
    };
    for (const [place, isNull, isAbsent] of withoutEach(post)) {
      expect([place, toBody(isNull)]).toEqual([place, toBody(isAbsent)]);
    }
  },
);
