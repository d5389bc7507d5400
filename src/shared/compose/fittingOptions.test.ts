import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import { withFittingOptions } from './fittingOptions';
import { COMPOSE_V1_INITIAL_VALUE } from './initialValues';

const photo: MediaEntity = { id: 'photo', mediaType: 'photo', isPhoto: true };
const film: MediaEntity = { id: 'film', mediaType: 'video', isVideo: true };

const instagramExtras = {
  shareToFeed: false,
  audioName: 'Rain',
  trialParams: { graduationStrategy: 'MANUAL' },
};
const twitterExtras = { replySettings: 'following', mediaTaggedUsers: [{ id: 'u' }], poll: { options: [] } };
const tikTokExtras = { title: 'Tea', isAiGenerated: true, disableDuet: true };

it.each<[string, string[], Partial<ComposePageValueV1>]>([
  [
    'a film takes no names and no title; only the member ends a poll',
    ['film'],
    {
      instagramExtras,
      twitterExtras: { ...twitterExtras, mediaTaggedUsers: null },
      tikTokExtras: { ...tikTokExtras, title: null, autoAddMusic: null },
    },
  ],
  [
    'a picture has no sound, and is in the feed anyway',
    ['photo'],
    {
      instagramExtras: { shareToFeed: undefined, audioName: null, audio: null, trialParams: null },
      twitterExtras,
      tikTokExtras: { title: 'Tea', disableDuet: null, isAiGenerated: false, ttoInviteLink: null },
    },
  ],
  [
    'nothing is said of a medium that is not known',
    ['gone'],
    { instagramExtras, twitterExtras, tikTokExtras },
  ],
])('%s', (_why, medias, expected) => {
  const forms = ['instagram', 'twitter', 'tiktok'].map((network) => [network, { medias }]);
  const page = {
    ...COMPOSE_V1_INITIAL_VALUE,
    ...{ instagramExtras, twitterExtras, tikTokExtras },
    composeFormSn: Object.fromEntries(forms),
  };
  const find = (ids: string[]) => [photo, film].filter(({ id }) => ids.includes(id));
  expect(withFittingOptions(page, find)).toMatchObject(expected);
});

it.each([
  ['SHOP', 'https://example.com', 'SHOP'],
  ['SHOP', null, null],
  ['CALL', null, 'CALL'],
])('a Google button %s beside the link %s goes out as %s', (cta, link, expected) => {
  const page = { ...COMPOSE_V1_INITIAL_VALUE, gmbExtras: { cta }, composeFormSn: { gmb: { link } } };
  expect(withFittingOptions(page, () => []).gmbExtras).toEqual({ cta: expected });
});
