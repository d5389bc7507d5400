import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { Attachment } from '@/shared/records/attachment';
import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost } from '@/shared/records/publishPost';

type Content = NonNullable<PublishPost['content']>;

const LEAVES = ['#3a9d6e', '#e0a030', '#4989f5', '#d9534f', '#7a5cc0'];

/** A hill and a sun, so that a crop or a distortion shows. */
const picture = (index: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 300" width="400" height="300"><rect width="400" height="300" fill="#f4ead2"/><circle cx="310" cy="80" r="38" fill="#e8b04a"/><path d="M0 300V210Q110 90 220 190T400 170V300Z" fill="${LEAVES[index % LEAVES.length]}"/><text x="24" y="64" font-size="44" fill="#333">${index + 1}</text></svg>`,
  )}`;

export const photo = (index = 0): Attachment => ({
  type: 'photo',
  mediaType: 'photo',
  media: { mediaId: `m${index + 1}`, source: picture(index), imageSrc: picture(index) },
});
const film: Attachment = {
  type: 'video',
  mediaType: 'video',
  media: { mediaId: 'film', source: 'data:video/webm,', imageSrc: picture(1) },
};
const lostPhoto: Attachment = {
  type: 'photo',
  mediaType: 'photo',
  media: { imageSrc: 'data:image/png,lost' },
};
export const photos = (count: number) => Array.from({ length: count }, (_, index) => photo(index));

export const medias = (count: number): MediaEntity[] =>
  Array.from({ length: count }, (_, index) => ({ id: `m${index + 1}`, mediaType: 'photo' }));

const NAMES: Record<SocialNetwork, string> = {
  facebook: 'Hoshino Tea House',
  instagram: 'hoshino.tea',
  twitter: 'Hoshino Tea',
  linkedin: 'Hoshino Tea Company',
  youtube: 'Hoshino Films',
  gmb: 'Hoshino Bristol',
  pinterest: 'Hoshino Boards',
  tiktok: 'hoshino.tea',
  threads: 'hoshino.tea',
  bluesky: 'hoshino.example',
};
export const NETWORKS = Object.keys(NAMES) as SocialNetwork[];

export const channelOf = (network: SocialNetwork): PublishPost['channel'] => ({
  id: `channel_${network}`,
  network,
  type: 'fb_page',
  name: NAMES[network],
  externalName: NAMES[network],
  username: 'hoshino.tea',
  isValid: true,
  icon: { type: 'avatar', avatar: { initials: NAMES[network], url: null } },
});

export const postOn = (
  network: SocialNetwork,
  content: Content | null,
  more: Partial<PublishPost> = {},
): PublishPost => ({
  id: `${network}_${content?.text?.slice(0, 12)}`,
  type: 'post',
  state: 'SCHEDULED',
  actor: { name: 'Emma Clarke' },
  channel: channelOf(network),
  // The service may leave out what the record always has.
  content: content as Content,
  ...more,
});

const TEXT =
  'The first flush has arrived 🌱 Taste it with @ann_smith at https://example.com/tasting-room/first-flush-2027 \n\n新茶が届きました。店頭でお待ちしています。 #新茶 #firstflush';

/** The same on each network. */
export const CONTENTS: Record<string, Content> = {
  'Links, mentions, emoji, Japanese': {
    text: TEXT,
    attachments: [photo()],
    fComment: { text: 'Which one is your favourite? いちばん好きなお茶は？' },
  },
  'Markup stays text': {
    text: '<img src="https://example.com/pixel.png"> 1 < 2 & <b>bold</b> <3',
    attachments: [],
    fComment: { text: '<script>alert(1)</script>' },
  },
  'Ten pictures': { text: 'Ten pictures of the harvest', attachments: photos(10) },
  'A film': { text: 'How we roll the leaves', title: 'Rolling the leaves', attachments: [film] },
  'A picture that is gone': { text: 'Look at this', attachments: [lostPhoto] },
  'Pictures without a text': { text: '', attachments: photos(2) },
  'A long text': { text: `${TEXT}\n\n`.repeat(4), attachments: [photo(2)] },
};

const tweet = (text: string, more: object = {}) => ({
  id: 't1',
  text,
  createdAt: '2027-03-01T12:00:00.000Z',
  user: { name: 'Ann Smith', username: 'ann_smith' },
  medias: [{ type: 'photo', mediaUrl: picture(3) }],
  permalink: 'https://example.com/ann_smith/status/1',
  ...more,
});

const event = {
  title: 'First flush tasting',
  startDate: '2027-03-20T14:00:00.000Z',
  endDate: '2027-03-20T17:30:00.000Z',
};

/** What only one network knows. */
export const OWN_CONTENTS: { readonly [Network in SocialNetwork]?: Record<string, Partial<PublishPost>> } = {
  twitter: {
    'A poll': {
      content: {
        text: 'Which tea next?',
        twitterOptions: { poll: { options: ['Sencha', 'ほうじ茶', 'Gyokuro'], duration: 1440 } },
      },
    },
    'A quoted post': {
      content: { text: 'She is right.', twitterOptions: { quotedTweet: tweet('Best tea in Bristol.') } },
    },
    'An answer': {
      content: {
        text: 'Thank you, Ann!',
        twitterOptions: { replyTweet: tweet('Best tea in Bristol.', { medias: null, permalink: null }) },
      },
    },
    'A repeated post': {
      content: { text: '', twitterOptions: { retweetTweet: tweet('Best tea in Bristol.') } },
    },
    'A thread': {
      type: 'twitterThreads',
      twitterThreads: {
        posts: [
          { content: { text: 'How tea is made, in three posts.', attachments: [photo()] } },
          { content: { text: 'まず、新芽を摘みます。' } },
          { content: { text: 'Then we steam, roll and dry.' } },
        ],
      },
    },
    Published: { content: { text: 'It is out' }, permalink: 'https://example.com/hoshino/status/2' },
  },
  instagram: {
    'A story': { type: 'stories', content: { text: 'not shown', attachments: photos(3) } },
    'A story without pictures': { type: 'stories' },
    'A story of a place': {
      type: 'stories',
      content: { attachments: [{ type: 'location', title: 'Bristol', url: 'https://example.com/bristol' }] },
    },
  },
  gmb: {
    'An offer': {
      content: {
        text: 'Two for one.',
        gmbOptions: {
          event,
          offer: {
            redeemOnlineUrl: 'https://example.com/offer',
            couponCode: 'FLUSH27',
            termsConditions: 'One each. お一人様一点限り。',
          },
          cta: 'CALL',
        },
      },
    },
    'An event without dates': {
      content: { text: 'Soon.', gmbOptions: { event: { title: event.title }, cta: 'OTHER' } },
    },
  },
  pinterest: {
    'With title and link': {
      content: {
        text: 'A board full of tea',
        attachments: [photo(1)],
        pinterestOptions: { pinTitle: 'Spring teas', pinLink: 'https://example.com/spring' },
      },
    },
  },
};

const link = {
  link: 'https://example.com/shop',
  links: [{ targetedUrl: 'https://example.com/shop?from=x' }],
};
const productTags = [{ mediaId: 'm2', productTags: [{ product: { productName: '新茶 100 g' } }] }];
const userTags = [{ mediaId: 'm3', userTags: [{ username: 'ann_smith' }, { username: 'bob' }] }];

/** Each option that a card tells of. */
export const OPTION_POSTS: PublishPost[] = [
  postOn('facebook', {
    text: 'Boosted',
    fComment: { text: 'First! 最初のコメント' },
    ...link,
    linkTrackingContext: { shortenDomain: 'bitly', urlParams: [] },
    facebookOptions: {
      boosting: { days: 2, currency: 'GBP', lifetimeBudget: 12345 },
      targeting: { ageMin: 18, interests: [], countries: [{ name: 'Japan' }, { name: 'Norway' }] },
      collaborators: [{ name: 'Ann Smith' }, { name: 'Bob O’Neil' }, { name: '山田 健' }],
    },
  }),
  postOn('instagram', {
    text: 'Tagged',
    attachments: photos(3),
    medias: medias(3),
    instagramOptions: {
      boosting: { days: 1, lifetimeBudget: 500 },
      collaborators: ['ann_smith', 'bob'],
      isPaidPartnership: true,
      brandedContentSponsors: [{ username: 'kettle.co' }, { username: 'cups' }],
      isAiGenerated: true,
      mediaTags: userTags,
      productTags,
    },
  }),
  postOn('linkedin', {
    text: 'Asking',
    linkedInOptions: {
      targeting: { staffCountRanges: ['SIZE_1', 'SIZE_11_TO_50'], industries: [{ name: 'Food' }] },
      poll: { question: 'Which tea do you drink at work?', options: ['Sencha', '番茶'], duration: 7 },
    },
  }),
  postOn('pinterest', {
    text: 'A board full of tea',
    attachments: [photo(1)],
    pinterestOptions: { pinTitle: 'Spring teas', pinLink: 'https://example.com/spring' },
  }),
  ...Object.values(OWN_CONTENTS.twitter ?? {}).map((post) => postOn('twitter', null, post)),
  postOn('instagram', null, OWN_CONTENTS.instagram?.['A story']),
];
