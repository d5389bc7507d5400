import { GmbConstants } from '@/shared/constants/GmbConstants';
import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type {
  GmbExtras,
  InstagramExtras,
  TikTokExtras,
  TwitterExtras,
} from '@/shared/records/networkOptions';
import { canShareToFeed } from '@/shared/utils/media/mediaDisplay';
import { getTwitterExtrasFlags } from './networks/twitter';

type Medias = readonly MediaEntity[];

const fitInstagram = (extras: InstagramExtras, medias: Medias): InstagramExtras =>
  canShareToFeed(medias)
    ? extras
    : { ...extras, shareToFeed: undefined, audioName: null, audio: null, trialParams: null };

/** A poll stays: without it, the post would be another one. So the network says why it cannot be published. */
const fitTwitter = (extras: TwitterExtras, medias: Medias, link?: string | null): TwitterExtras =>
  getTwitterExtrasFlags({ ...extras, medias, link }).canTagUsers
    ? extras
    : { ...extras, mediaTaggedUsers: null };

const fitTikTok = (extras: TikTokExtras, medias: Medias): TikTokExtras =>
  medias[0]?.isPhoto
    ? { ...extras, disableDuet: null, disableStitch: null, isAiGenerated: false, ttoInviteLink: null }
    : { ...extras, title: null, autoAddMusic: null };

const isLinkButton = (cta: unknown) => (GmbConstants.CTA_LINK_OPTIONS as readonly unknown[]).includes(cta);

/** Such a button would lead nowhere. */
const fitGmb = (extras: GmbExtras, _medias: Medias, link?: string | null): GmbExtras =>
  !link && isLinkButton(extras.cta) ? { ...extras, cta: null } : extras;

/**
 * Without the options that the post cannot carry beside its present media and link. These may have changed while nobody
 * saw the network's own tab, and the network would refuse a post for something that no field shows.
 */
export const withFittingOptions = (
  page: ComposePageValueV1,
  findMedias: (ids: string[]) => Medias,
): ComposePageValueV1 => {
  const adapt = <Extras>(
    network: string,
    extras: Extras | undefined,
    toFitting: (extras: Extras, medias: Medias, link?: string | null) => Extras,
  ) => {
    const { medias: ids = [], link } = page.composeFormSn[network] ?? {};
    const medias = findMedias(ids);
    // Of a medium that is not known here, nothing can be said.
    return extras && medias.length === ids.length ? toFitting(extras, medias, link) : extras;
  };
  return {
    ...page,
    instagramExtras: adapt('instagram', page.instagramExtras, fitInstagram),
    twitterExtras: adapt('twitter', page.twitterExtras, fitTwitter),
    gmbExtras: adapt('gmb', page.gmbExtras, fitGmb),
    tikTokExtras: adapt('tiktok', page.tikTokExtras, fitTikTok),
  };
};
