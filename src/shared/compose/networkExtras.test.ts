import {
  getFacebookExtrasInnerToOuter,
  getFacebookExtrasV1InnerToOuter,
  getFacebookExtrasV1OuterToInner,
} from './networks/facebook';
import { getGMBExtrasV1InnerToOuter, getGMBExtrasV1OuterToInner } from './networks/gmb';
import { getInstagramExtrasV1InnerToOuter, getInstagramExtrasV1OuterToInner } from './networks/instagram';
import { getLinkedInExtrasV1InnerToOuter } from './networks/linkedIn';
import { getTikTokExtrasV1InnerToOuter, getTikTokExtrasV1OuterToInner } from './networks/tikTok';
import { getTweetId, getTwitterExtrasFlags, getTwitterExtrasInnerToOuter } from './networks/twitter';
import { getYouTubeExtrasV1OuterToInner } from './networks/youTube';

const photo = { isVideo: false };
const gif = { isGif: true };
const video = { isVideo: true };
const tweet = { text: 'Hi' };
const poll = { options: ['a', 'b'] };
const reel = { isReel: true, contentCategory: 'NEWS', adTypes: { isDarkPost: true } };
const reminder = { isDeliveryTypeNotification: true, mobileNotifyUsers: ['u1'] };
const sound = {
  shareToFeed: false,
  audioName: 'Song',
  audio: null,
  trialParams: { graduationStrategy: 'MANUAL' },
};
const tikTok = { disableDuet: true, isAiGenerated: true, title: 'T', autoAddMusic: true, audio: { id: 'a' } };
const branded = { isBrandedContent: true, ttoInviteLink: 'https://example.com/i' };

it.each<[string, object, object]>([
  ['Facebook: nothing chosen', getFacebookExtrasV1InnerToOuter({}), { isReel: false }],
  [
    'Facebook: a reel is no dark post',
    getFacebookExtrasV1InnerToOuter(reel),
    { isReel: true, collaborators: [] },
  ],
  [
    'Facebook: a film shows no place, a reel no sponsor',
    [
      getFacebookExtrasInnerToOuter({ location: { id: 'p' }, sponsor: { id: 's' } }, { medias: [video] }),
      getFacebookExtrasInnerToOuter({ sponsor: { id: 's' }, isReel: true }, {}),
    ],
    [
      { isReel: false, sponsor: { id: 's' }, collaborators: [] },
      { isReel: true, collaborators: [] },
    ],
  ],
  [
    'Google: an offer has no button but its event',
    getGMBExtrasV1InnerToOuter({
      topicType: 'OFFER',
      cta: 'SHOP',
      offer: { couponCode: 'X' },
      event: { title: 'S' },
    }),
    { topicType: 'OFFER', offer: { couponCode: 'X' }, event: { title: 'S' } },
  ],
  [
    'Google: a plain post has neither',
    getGMBExtrasV1InnerToOuter({ topicType: 'STANDARD', cta: 'SHOP', offer: {}, event: {} }),
    { topicType: 'STANDARD', cta: 'SHOP' },
  ],
  [
    'Instagram: a reminder keeps its members and loses product tags',
    getInstagramExtrasV1InnerToOuter(
      { ...reminder, ...sound, productTags: [{ mediaId: 'p' }], mediaTags: [{ mediaId: 't' }] },
      false,
    ),
    {
      ...reminder,
      collaborators: [],
      mediaTags: [{ mediaId: 't' }],
      productTags: [],
      brandedContentSponsors: [],
      isPaidPartnership: false,
      isAiGenerated: false,
    },
  ],
  [
    'Instagram: sound and trial belong to a single film, sponsors to a partnership',
    getInstagramExtrasV1InnerToOuter(
      {
        ...sound,
        mobileNotifyUsers: ['u1'],
        disableComments: true,
        brandedContentSponsors: [{ username: 's' }],
      },
      true,
    ),
    {
      ...sound,
      disableComments: true,
      isDeliveryTypeNotification: false,
      mobileNotifyUsers: [],
      collaborators: [],
      mediaTags: [],
      productTags: [],
      brandedContentSponsors: [],
      isPaidPartnership: false,
      isAiGenerated: false,
    },
  ],
  [
    'LinkedIn: a poll stands alone',
    [
      getLinkedInExtrasV1InnerToOuter({ poll }, { medias: [photo] }),
      getLinkedInExtrasV1InnerToOuter({ poll }, { link: 'https://a.example' }),
      getLinkedInExtrasV1InnerToOuter({ poll }, {}),
    ],
    [
      { repost: null, disableComments: null, poll: null },
      { repost: null, disableComments: null, poll: null },
      { repost: null, disableComments: null, poll },
    ],
  ],
  [
    'TikTok: photos',
    getTikTokExtrasV1InnerToOuter({ ...tikTok, ...branded }, true),
    {
      disableComment: false,
      isDeliveryTypeNotification: false,
      isAiGenerated: false,
      isBrandOrganic: false,
      isBrandedContent: true,
      ttoInviteLink: null,
      uploadToDraft: null,
      mobileNotifyUsers: [],
      autoAddMusic: true,
      title: 'T',
      disableDuet: null,
      disableStitch: null,
      audio: null,
    },
  ],
  [
    'TikTok: a film',
    getTikTokExtrasV1InnerToOuter({ ...tikTok, ...branded }, false),
    {
      disableComment: false,
      isDeliveryTypeNotification: false,
      isAiGenerated: true,
      isBrandOrganic: false,
      ...branded,
      uploadToDraft: null,
      mobileNotifyUsers: [],
      autoAddMusic: null,
      title: null,
      disableDuet: true,
      disableStitch: false,
      audio: { id: 'a' },
    },
  ],
  [
    'X: no poll beside a GIF',
    getTwitterExtrasInnerToOuter({ poll }, { medias: [gif] }),
    { replySettings: 'everyone' },
  ],
  [
    'X: a shared post takes no poll, place or limits',
    getTwitterExtrasInnerToOuter({ retweetTweet: tweet, poll, location: {}, replySettings: 'following' }),
    { retweetTweet: tweet, replySettings: 'everyone' },
  ],
  [
    'X: nobody is tagged in a film',
    getTwitterExtrasInnerToOuter(
      { mediaTaggedUsers: ['u'], replySettings: 'following' },
      { medias: [photo, video] },
    ),
    { replySettings: 'following' },
  ],
])('%s', (_why, outer, expected) => {
  expect(outer).toStrictEqual(expected);
});

it('fills what a stored record lacks from the preferences, then from the defaults', () => {
  expect(getFacebookExtrasV1OuterToInner({ isReel: true }, { facebookDarkPost: true })).toMatchObject({
    isReel: true,
    adTypes: { isDarkPost: true },
    contentCategory: 'OTHER',
  });
  expect(getGMBExtrasV1OuterToInner({ topicType: '' })).toMatchObject({ topicType: 'STANDARD', cta: null });
  expect(getInstagramExtrasV1OuterToInner({ linkInBio: null }, {}).linkInBio).toEqual({
    link: '',
    linkTrackingContext: { urlParams: [], shortenDomain: null },
  });
  expect(getTikTokExtrasV1OuterToInner({ location: {} }, { tiktokDisableComments: true })).toMatchObject({
    disableComment: true,
  });
  expect(getTikTokExtrasV1OuterToInner({ location: {} }, {})).not.toHaveProperty('location');
  expect(getYouTubeExtrasV1OuterToInner(null, { youtubeVideoCategory: '22' }).category).toEqual({
    id: '22',
    name: '',
  });
});

it('offers what an X post can take', () => {
  const link = 'https://x.com/jane/status/12?s=2';
  expect(getTwitterExtrasFlags({ link })).toEqual({
    canAddPoll: false,
    canTagUsers: false,
    tweetId: '12',
    canAddLocation: false,
    canAddTweetType: true,
    canChangeReplySettings: true,
  });
  expect(getTwitterExtrasFlags({ link, medias: [photo] })).toMatchObject({
    canAddTweetType: false,
    canTagUsers: true,
  });
  expect(getTweetId('https://x.com/jane')).toBeNull();
});
