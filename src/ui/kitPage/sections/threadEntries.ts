import type { Attachment } from '@/shared/records/attachment';
import type { AssociatedMessage } from '@/shared/records/message';
import type { Story } from '@/shared/records/story';
import { createPageIconWebIcon } from '@/shared/utils/pageIcon';

const HOUR = 3_600_000;
export const ago = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString();

const picture = (color: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><rect width="300" height="200" fill="${color}"/></svg>`,
  )}`;
const photo = (color = '#4989f5'): Attachment => ({ type: 'photo', media: { imageSrc: picture(color) } });

const CUSTOMER = { id: 'amelia', name: 'Amelia Walker' };
const BRAND = { id: 'c1', name: 'Tea House' };
const comment: Omit<AssociatedMessage, 'id'> = {
  messageType: 'fb_comment',
  messageTypeLocalized: 'Facebook comment',
  network: 'facebook',
  icon: createPageIconWebIcon('facebook'),
  createdAt: ago(3),
  senderProfile: CUSTOMER,
};
const answer: Omit<AssociatedMessage, 'id'> = {
  ...comment,
  isBrandPost: true,
  senderProfile: BRAND,
  createdBy: { id: 'u1', name: 'Ann Smith' },
};
const tweet = {
  network: 'twitter',
  messageType: 'tw_mention',
  messageTypeLocalized: 'X mention',
  icon: createPageIconWebIcon('twitter'),
};

const parent: AssociatedMessage = {
  ...comment,
  id: 'parent',
  senderProfile: { id: 'ben', name: 'Ben' },
  content: { text: 'Do you ship to Norway?' },
};
const brandParent: AssociatedMessage = {
  ...answer,
  id: 'brandParent',
  content: { text: 'We ship everywhere.' },
};
const post: AssociatedMessage = {
  ...answer,
  id: 'post',
  messageTypeLocalized: 'Facebook post',
  content: { text: 'The first flush has arrived.', attachments: [photo('#3a9d6e')] },
};

/** Tags and translations are looked up by these. */
export const TAGGED_MESSAGE = 'tagged';
export const TRANSLATED_TEXT = 'お湯の温度は何度がいいですか？';

const LONG = 'The tea arrived cold, and the cup was broken. '.repeat(12);

type Sample = Omit<AssociatedMessage, 'id'>;
const said = (text: string, more: Sample = {}): Sample => ({ ...comment, content: { text }, ...more });

/** Every look that a message can have. */
const MESSAGES: Record<string, Sample> = {
  'A comment': said('Where is my order?'),
  'An answer of ours': { ...answer, content: { text: 'It is on its way, Amelia.' } },
  'Without a name': said('Hello?', { senderProfile: undefined }),
  'A long name and a long text': said(LONG, {
    senderProfile: { id: 'x', name: 'Ann Taylor-Montgomery von Hohenstein of the Eastern Isles' },
  }),
  'Links in a text': said('See https://example.com/a today', {
    content: {
      text: 'See https://example.com/a today',
      textTags: [{ offset: 4, length: 21, text: 'https://example.com/a', link: 'https://example.com/a' }],
    },
  }),
  'Markup and foreign schemes stay text': said('', {
    senderProfile: { id: 'x', name: '<b>Eve</b>' },
    content: {
      text: '<img src="https://example.com/pixel.png"> ![](https://example.com/pixel.png) tap me',
      textTags: [{ offset: 77, length: 6, text: 'tap me', link: 'javascript:document.title="taken"' }],
    },
  }),
  'Under a post': said('Which hills is it from?', { parentMessage: post, postMessage: post }),
  'An answer to another comment': said('I wonder, too.', { parentMessage: parent, postMessage: post }),
  'An answer to ours': said('Thank you!', { parentMessage: brandParent, postMessage: post }),
  'A post that did not come through': said('Is it still there?', {
    parentMessage: post,
    postMessage: { ...post, id: 'lost', syncErrorFromNetwork: true },
  }),
  'A message that did not come through': said('', { syncErrorFromNetwork: true }),
  'A quote': said('This!', { ...tweet, quotedMessage: { ...parent, ...tweet, id: 'quoted' } }),
  Pictures: said('Here it is', {
    content: { text: 'Here it is', attachments: [photo(), photo('#e0a030'), photo()] },
  }),
  'A picture alone': said('', { content: { attachments: [photo('#7a5cc0')] } }),
  'A link': said('', {
    content: { attachments: [{ type: 'link', url: 'https://example.com', title: 'Seven tea houses' }] },
  }),
  'A story that names us': said('', {
    network: 'instagram',
    createdAt: ago(2),
    content: { attachments: [{ ...photo(), type: 'storyMention', mediaType: 'photo' }] },
  }),
  'A story that has ended': said('', {
    network: 'instagram',
    createdAt: ago(30),
    content: { attachments: [{ ...photo(), type: 'storyMention', mediaType: 'photo' }] },
  }),
  'A review': said('Lovely place', {
    starRating: 4,
    content: { title: 'Best tea in town', text: 'Lovely place' },
  }),
  'A recommendation': said('Go there!', {
    channelOptions: { recommendationType: 'positive' },
    receiverProfile: BRAND,
  }),
  'The contrary': said('Never again.', {
    channelOptions: { recommendationType: 'negative' },
    receiverProfile: BRAND,
  }),
  'What this app cannot show': said('', { content: { isUnsupported: true } }),
  'App and device': said('It crashes', {
    content: {
      text: 'It crashes',
      metadata: { appVersion: '4.2.0', deviceMetadata: { osName: 'iOS', osVersion: '18.1' } },
    },
  }),
  'Without any detail': said('It crashes', { content: { text: 'It crashes', metadata: {} } }),
  Tagged: { ...said('Five tags, please.'), id: TAGGED_MESSAGE } as Sample,
  Translated: said(TRANSLATED_TEXT),
  'Sentiments and likes': said('Wonderful!', {
    enrichments: { sentiment: 'POSITIVE' },
    supportedReactions: ['LIKE', 'LOVE', 'WOW', 'HAHA', 'SORRY', 'ANGRY'],
    userActivityMap: { reactions: [{ channelId: 'c1', reactionType: 'LOVE' }] },
  }),
  'Liked and shared': said('So true', {
    ...tweet,
    enrichments: { sentiment: 'MIXED' },
    userActivityMap: { LIKE: ['c5'], RETWEET: ['c5'] },
  }),
  Hidden: said('Buy followers!!!', { isHidden: true, enrichments: { sentiment: 'NEGATIVE' } }),
  'Deleted on its network': said('Sent by mistake', {
    isDeleted: true,
    deletedBy: { reasonCode: 'network_reported_deleted' },
  }),
  'Deleted by a member': said('Rude words', {
    isDeleted: true,
    enrichments: { sentiment: 'NEUTRAL' },
    deletedBy: { deletedBy: { name: 'Ann Smith' } },
  }),
  Purged: said('Not shown any more', {
    deletedBy: { isPurgeRequest: true, reasonCode: 'phi', reasonNote: 'Named an illness' },
  }),
  'Answered privately': said('What does it cost?', {
    privateReplyMessage: { ...answer, id: 'private', content: { text: 'For you, nothing.' } },
  }),
};

export const SAMPLE_MESSAGES = Object.entries(MESSAGES).map(([title, message]) => ({
  title,
  message: { id: title, ...message } as AssociatedMessage,
}));

export const SAMPLE_NOTE: Story = {
  id: 'note',
  type: 'commentAdded',
  actor: { id: 'a1', name: 'Ann Smith', userId: 'u1' },
  createdAt: ago(1),
  text: 'She knows the **whole** team by name.',
};

const ALL_ACTIONS: Sample = {
  ...comment,
  canLike: true,
  canSwitchProfile: true,
  canHide: true,
  canDisableComments: true,
  isCommentEnabled: true,
  canReplyPrivately: true,
  canDelete: true,
  supportedReactions: ['LIKE', 'LOVE', 'WOW', 'HAHA', 'SORRY', 'ANGRY'],
  userActivityMap: { reactions: [{ channelId: 'c1', reactionType: 'LOVE' }] },
  permalink: 'https://example.com/post',
  enrichments: { sentiment: 'POSITIVE' },
  content: { text: 'Hello', formattedText: 'Hello' },
};

/** What different messages allow. */
export const ACTION_SAMPLES: { title: string; isHipaaCompliant?: boolean; message: AssociatedMessage }[] = [
  { title: 'All actions', message: { ...ALL_ACTIONS, id: 'all' } },
  {
    title: 'On X, hidden and without comments',
    message: {
      ...ALL_ACTIONS,
      ...tweet,
      id: 'hidden',
      isHidden: true,
      isCommentEnabled: false,
      canRetweet: true,
      supportedReactions: undefined,
      userActivityMap: { LIKE: ['c5'] },
    },
  },
  { title: 'A post of ours', message: { ...answer, id: 'ours', content: { text: 'Without a copy' } } },
  {
    title: 'A plain like without a choice of channel',
    message: { ...comment, id: 'plain', canLike: true, content: { formattedText: 'Only to copy' } },
  },
  {
    title: 'A protected organization; deleted on the network',
    isHipaaCompliant: true,
    message: {
      ...comment,
      id: 'protected',
      content: { text: 'My diagnosis' },
      canDelete: true,
      isDeleted: true,
    },
  },
  {
    title: 'A protected organization',
    isHipaaCompliant: true,
    message: { ...comment, id: 'deletable', content: { text: 'My diagnosis' }, canDelete: true },
  },
  {
    title: 'Purged',
    isHipaaCompliant: true,
    message: { ...comment, id: 'purged', canDelete: true, deletedBy: { isPurgeRequest: true } },
  },
];
