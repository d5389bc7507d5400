import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { PostNetworkOptions } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { COMPOSE_V1_INITIAL_VALUE } from './initialValues';
import { buildComposePostBodies } from './postBodies';
import { getComposeStartValue } from './startValue';

const channel = (network: SocialNetwork, type = '', id: string = network) =>
  ({ id, network, type }) as SocialProfile;

const toBodies = (page: Partial<ComposePageValueV1>, channels: SocialProfile[]) =>
  buildComposePostBodies(
    { ...page, socialProfiles: channels.map(({ id }) => id) },
    getSocialNetworkProfilesMap(channels),
  );

const written: ComposeFormValue = {
  text: '新商品です🌻 @[12]',
  medias: ['m1', 'm2'],
  link: 'https://example.com/a',
  fComment: { text: 'first!', urlParams: [], shortenDomain: 'd1' },
  textEntities: [
    { network: 'facebook', id: '12', name: 'Café' },
    { network: 'linkedin', id: '12', name: 'Other' },
  ],
};

const bodyOf = (
  network: SocialNetwork,
  page: Partial<ComposePageValueV1> = {},
  form: ComposeFormValue = written,
  type?: string,
) => {
  const value = { ...COMPOSE_V1_INITIAL_VALUE, composeFormSn: { [network]: form }, ...page };
  const [body] = toBodies(value, [channel(network, type)]);
  return body as ComposePostBody;
};

const noon = '2027-03-01T12:00:00.000Z';
const later = '2027-03-02T12:00:00.000Z';
const planned: ComposePageValueV1['schedulerExtras'] = {
  scheduler: {
    type: 'SCHEDULED',
    scheduled: noon,
    scheduledByNetwork: true,
    networkSchedules: [{ network: 'facebook', scheduled: later, additionalTimes: [] }],
  },
};
const approval = { type: 'USERS' as const, users: ['u1', 'g1'], suppressNotification: true };
const place = { id: 'p1' };
const reminder = { isDeliveryTypeNotification: true, mobileNotifyUsers: ['u1'] };
const partnership = {
  isPaidPartnership: true,
  brandedContentSponsors: [{ username: 's1' }],
  audioName: 'Song',
};
const customLink: ComposeFormValue = {
  ...written,
  linkSettingsExtras: [
    { socialProfileId: 'facebook', linkSettings: { title: 'Ours' }, baseline: { title: 'Theirs' } },
  ],
};

it.each<[string, ComposePostBody, object]>([
  [
    'Facebook: text, its own tags, media, link and first comment',
    bodyOf('facebook'),
    {
      text: written.text,
      textEntities: [{ network: 'facebook', id: '12', name: 'Café' }],
      medias: ['m1', 'm2'],
      link: 'https://example.com/a',
      fComment: { text: 'first!' },
    },
  ],
  [
    "Facebook: the member's link card",
    bodyOf('facebook', {}, customLink),
    { linkSettings: { title: 'Ours' } },
  ],
  [
    'Facebook: what was taken out of a stored post stays out',
    bodyOf('facebook', {
      facebookExtras: { isReel: false, location: place, boosting: {}, sponsor: { id: 's' }, targeting: {} },
    }),
    { facebookOptions: { isReel: false } },
  ],
  [
    'Facebook: place, boost, sponsor and audience',
    bodyOf('facebook', {
      facebookExtras: {},
      locationExtras: { facebook: place },
      boostingExtras: { facebook: { days: 3 } },
      sponsorExtras: { facebook: { id: 's1' } },
      targetingExtras: { facebook: { ageMin: 18 } },
    }),
    {
      facebookOptions: {
        location: place,
        boosting: { days: 3 },
        sponsor: { id: 's1' },
        targeting: { ageMin: 18 },
      },
    },
  ],
  ['Instagram: no link in the post', bodyOf('instagram'), { link: null, fComment: { text: 'first!' } }],
  [
    'Instagram: no comment where comments are off',
    bodyOf('instagram', { instagramExtras: { disableComments: true } }),
    { fComment: undefined },
  ],
  [
    'Instagram: an account with a Facebook page keeps its partnership',
    bodyOf('instagram', { instagramExtras: partnership }, written, 'fb_ig_business'),
    { instagramOptions: { ...partnership, linkInBio: {}, location: null } },
  ],
  [
    'Instagram: an account without one cannot have any',
    bodyOf('instagram', { instagramExtras: partnership }, written, 'ig_business'),
    {
      instagramOptions: {
        isPaidPartnership: false,
        brandedContentSponsors: [],
        linkInBio: {},
        location: null,
      },
    },
  ],
  [
    'LinkedIn: its audience',
    bodyOf('linkedin'),
    { linkedInOptions: expect.objectContaining({ targeting: null }) },
  ],
  ['X: no first comment', bodyOf('twitter'), { fComment: undefined, link: 'https://example.com/a' }],
  [
    'YouTube: no link',
    bodyOf('youtube'),
    { link: null, youTubeOptions: COMPOSE_V1_INITIAL_VALUE.youTubeExtras },
  ],
  ['Google: its button', bodyOf('gmb', { gmbExtras: { cta: 'CALL' } }), { gmbOptions: { cta: 'CALL' } }],
  [
    'Pinterest: the board of the channel',
    bodyOf('pinterest', {
      pinterestExtras: {
        pinLink: 'https://example.com/p',
        profileBoards: [
          { socialProfileId: 'other', board: { id: 'b0' } },
          { socialProfileId: 'pinterest', board: { id: 'b1' } },
        ],
      },
    }),
    { pinterestOptions: { pinTitle: '', pinLink: 'https://example.com/p', board: { id: 'b1' } } },
  ],
  [
    'TikTok: link, place and no reminder among the options',
    bodyOf('tiktok', { tikTokExtras: reminder, locationExtras: { tiktok: place } }),
    { link: 'https://example.com/a', tikTokOptions: { location: place } },
  ],
  ['Threads: its place', bodyOf('threads', { locationExtras: {} }), { threadsOptions: { location: null } }],
  ['Bluesky: text and link alone', bodyOf('bluesky'), { text: written.text, link: 'https://example.com/a' }],
])('%s', (_why, { content }, expected) => {
  for (const [field, value] of Object.entries(expected)) {
    expect([field, content?.[field as keyof typeof content]]).toEqual([field, value]);
  }
});

it.each<[string, ComposePostBody, object]>([
  ['at the time of its network', bodyOf('facebook', { schedulerExtras: planned }), { scheduled: later }],
  ['else at the time for all', bodyOf('twitter', { schedulerExtras: planned }), { scheduled: noon }],
])('a post goes out %s', (_why, body, scheduler) => {
  expect(body.scheduler).toMatchObject(scheduler);
});

it('reminds the phones of the chosen members, on the networks that need it', () => {
  const page = { instagramExtras: reminder, tikTokExtras: reminder };
  expect(bodyOf('instagram', page)).toMatchObject(reminder);
  expect(bodyOf('tiktok', page)).toMatchObject(reminder);
  expect(bodyOf('facebook', page)).toMatchObject({
    isDeliveryTypeNotification: false,
    mobileNotifyUsers: [],
  });
});

it('gives each chosen channel a body, and none to a network without a form', () => {
  const page = { ...COMPOSE_V1_INITIAL_VALUE, composeFormSn: { facebook: written } };
  const channels = [channel('facebook', '', 'f2'), channel('facebook', '', 'f1'), channel('twitter')];
  expect(toBodies(page, channels).map(({ channelId }) => channelId)).toEqual(['f2', 'f1']);
});

it('sends a thread as one body, part by part', () => {
  const twitterThreads = [
    { composeBase: { ...customLink, medias: undefined }, twitterExtras: { replySettings: 'following' } },
    { composeBase: { text: '2/2' } },
  ];
  const page = { type: 'twitterThreads' as const, twitterThreads, schedulerExtras: planned, approval };
  expect(toBodies(page, [channel('twitter')])).toEqual([
    {
      type: 'twitterThreads',
      channelId: 'twitter',
      approval,
      ...planned,
      twitterThreads: {
        posts: [
          {
            content: {
              text: written.text,
              entities: {},
              medias: [],
              link: written.link,
              linkSettings: { title: 'Ours' },
              twitterOptions: { replySettings: 'following' },
            },
          },
          { content: { text: '2/2', entities: {}, medias: [], link: null, twitterOptions: {} } },
        ],
      },
    },
  ]);
});

const media = (id: string): MediaEntity => ({ id, mediaType: 'photo', isPhoto: true, url: `${id}.jpg` });

const storedOptions: { readonly [Network in SocialNetwork]: PostNetworkOptions } = {
  facebook: {
    facebookOptions: {
      isReel: false,
      isDarkPost: true,
      contentCategory: 'NEWS',
      boosting: { days: 3, lifetimeBudget: 500 },
      location: place,
      sponsor: { id: 's1' },
      targeting: { ageMin: 18 },
    },
  },
  instagram: {
    instagramOptions: {
      disableComments: false,
      collaborators: ['c1'],
      location: place,
      mediaType: 'REELS',
      shareToFeed: false,
      linkInBio: { link: 'https://example.com/bio' },
      mediaTags: [{ mediaId: 'm1' }],
      productTags: [{ mediaId: 'm2' }],
      audioName: 'Song',
      audio: { id: 'a' },
      trialParams: { graduationStrategy: 'MANUAL' },
      brandedContentSponsors: [{ username: 's1' }],
      isPaidPartnership: true,
      isAiGenerated: true,
      boosting: { days: 2 },
    },
  },
  twitter: { twitterOptions: { replySettings: 'following', poll: { options: ['a', 'b'] } } },
  linkedin: { linkedInOptions: { disableComments: true, targeting: { industries: [{ name: 'i1' }] } } },
  youtube: { youTubeOptions: { privacyStatus: 'private', category: { id: '1', name: 'Film' } } },
  gmb: { gmbOptions: { topicType: 'OFFER', offer: { couponCode: 'X1' }, event: { title: 'Sale' } } },
  pinterest: { pinterestOptions: { pinTitle: 'Pin', pinLink: 'https://example.com/p', board: { id: 'b1' } } },
  tiktok: { tikTokOptions: { title: 'T', disableDuet: true, isBrandedContent: true, location: place } },
  threads: { threadsOptions: { location: place } },
  bluesky: {},
};

/** What only the team sees. */
const notes = {
  name: '夏のセール',
  tags: ['t1'],
  watchers: ['u2'],
  visibility: { visibleToAll: false, userOrGroupIds: ['g1'] },
  customFields: { f1: 'x' },
  icon: { type: 'emoji' as const, emoji: '🌻' },
};

const storedPost = (network: SocialNetwork): PublishPost => ({
  id: 'post1',
  type: 'post',
  channel: channel(network, 'fb_ig_business'),
  content: {
    text: '@[12] 夏のセール🌻',
    formattedText: '<b>Café</b> 夏のセール🌻',
    medias: [media('m1'), media('m2')],
    ...(network !== 'linkedin' && { fComment: { text: 'first!' } }),
    link: 'https://example.com/a',
    linkTrackingContext: { urlParams: [{ name: 'utm_source', value: 'x' }], shortenDomain: 'd1' },
    title: 'Film',
    videoDescription: 'About it',
    defaultSubtitleMediaId: 'sub1',
    textEntities: [{ network, id: '12', name: 'Café' }],
    linkSettings: { title: 'Card', source: 'custom' },
    ...storedOptions[network],
  },
  // The service tells the time of some posts only here.
  scheduler: { type: 'SCHEDULED', deliveryAt: noon },
  approval,
  isDraft: true,
  ...notes,
  isDeliveryTypeNotification: network === 'instagram' || network === 'tiktok',
  mobileNotifyUsers: network === 'instagram' || network === 'tiktok' ? ['u1'] : [],
});

const open = (value: PublishPost, mode: 'postId' | 'duplicatePost' = 'postId') =>
  getComposeStartValue({ mode, value }).value;

it.each(Object.keys(storedOptions) as SocialNetwork[])(
  'a stored post of %s that is opened and saved unchanged stays as it is',
  (network) => {
    const post = storedPost(network);
    const [body] = toBodies(open(post), [post.channel as SocialProfile]);
    const { formattedText, linkSettings, defaultSubtitleMediaId, ...content } = post.content ?? {};
    const hasLink = network !== 'instagram' && network !== 'youtube';
    const hasTags = network === 'facebook' || network === 'linkedin';
    const hasComment = !['twitter', 'gmb', 'pinterest', 'bluesky', 'linkedin'].includes(network);

    expect(body).toEqual({
      channelId: network,
      type: 'post',
      approval,
      isDraft: true,
      ...notes,
      isDeliveryTypeNotification: post.isDeliveryTypeNotification,
      mobileNotifyUsers: post.mobileNotifyUsers,
      scheduler: { type: 'SCHEDULED', scheduled: noon },
      content: {
        ...content,
        medias: ['m1', 'm2'],
        defaultSubtitleId: 'sub1',
        textEntities: hasTags ? content.textEntities : [],
        link: hasLink ? content.link : null,
        // Where a post has a link, the service would put the page's own words in place of the member's.
        linkSettings: hasLink ? { title: 'Card' } : undefined,
        fComment: hasComment ? content.fComment : undefined,
      },
    });
  },
);

it('sends the custom link card of a copied post again', () => {
  const post = storedPost('facebook');
  const [copy] = toBodies(open(post, 'duplicatePost'), [post.channel as SocialProfile]);
  expect(copy?.content?.linkSettings).toEqual({ title: 'Card' });
});
