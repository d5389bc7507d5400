import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import type {
  ComposeBaseValue,
  ComposeFormValue,
  ComposePageValueV1,
  PinterestExtras,
} from '@/shared/records/composeValue';
import type {
  FacebookExtras,
  GmbExtras,
  InstagramExtras,
  LinkedInExtras,
  ThreadsExtras,
  TikTokExtras,
  TwitterExtras,
  YouTubeExtras,
} from '@/shared/records/networkOptions';
import { definedFields } from '@/shared/utils/presentFields';
import { migratePageValueV1ToV2 } from './draftMedias';
import {
  COMPOSE_V1_INITIAL_VALUE,
  createComposeBase,
  createComposeForm,
  createSnForms,
  FORM_NETWORK_EXTRAS,
} from './initialValues';
import { createLinkTrackingContext } from './linkExtras';
import { FACEBOOK_EXTRAS_INITIAL_VALUE } from './networks/facebook';
import { GMB_EXTRAS_INITIAL_VALUE } from './networks/gmb';
import { INSTAGRAM_EXTRAS_INITIAL_VALUE } from './networks/instagram';
import { LINKEDIN_EXTRAS_INITIAL_VALUE } from './networks/linkedIn';
import { PINTEREST_EXTRAS_V1_INITIAL_VALUE } from './networks/pinterest';
import { THREADS_EXTRAS_INITIAL_VALUE } from './networks/threads';
import { TIKTOK_EXTRAS_V1_INITIAL_VALUE } from './networks/tikTok';
import { TWITTER_EXTRAS_V1_INITIAL_VALUE } from './networks/twitter';
import { YOUTUBE_EXTRAS_V1_INITIAL_VALUE } from './networks/youTube';

// Devices may still hold drafts in which each network's form kept that network's options.

type OldestForm = ComposeFormValue & {
  facebookExtras?: FacebookExtras;
  gmbExtras?: GmbExtras;
  instagramExtras?: InstagramExtras;
  linkedInExtras?: LinkedInExtras;
  pinterestExtras?: PinterestExtras;
  twitterExtras?: TwitterExtras;
  youTubeExtras?: YouTubeExtras;
  tikTokExtras?: TikTokExtras;
  threadsExtras?: ThreadsExtras;
};

export type OldestPostDraft = Partial<ComposeBaseValue> & {
  type?: ComposePageValueV1['type'];
  composeFormGlobal?: OldestForm;
  composeFormSn?: { [Network in SocialNetwork]?: OldestForm };
};

/** Its parts hold text, media and X options side by side. */
export type OldestThreadDraft = Partial<ComposeBaseValue> & { twitterThreads?: OldestForm[] };

const createOldestForm = () =>
  ({
    ...createComposeForm(),
    ...FORM_NETWORK_EXTRAS,
  }) satisfies OldestForm;

export const COMPOSE_FORM_INITIAL_VALUE_OUTER: OldestForm = createOldestForm();

export const COMPOSE_INITIAL_VALUE: OldestPostDraft & OldestThreadDraft = {
  ...createComposeBase(),
  composeFormGlobal: createOldestForm(),
  composeFormSn: createSnForms(createOldestForm),
  twitterThreads: [createOldestForm()],
  type: 'post',
};

const toFlatPart = (form: ComposeFormValue): ComposeFormValue =>
  definedFields({
    text: form.text,
    medias: form.medias,
    title: form.title,
    videoDescription: form.videoDescription,
    defaultSubtitleId: form.defaultSubtitleId,
    link: form.link,
    linkSettingsExtras: form.linkSettingsExtras,
    linkTrackingContext: form.linkTrackingContext,
  });

const toSnForm = (form: ComposeFormValue): ComposeFormValue =>
  definedFields({ ...toFlatPart(form), textEntities: form.textEntities });

export const convertFormValuetoPageValue = (draft: OldestPostDraft): ComposePageValueV1 => {
  const { composeFormGlobal, composeFormSn, ...page } = draft;
  const forms = composeFormSn ?? {};
  const {
    boosting,
    targeting,
    location: facebookLocation,
    sponsor,
    ...facebookExtras
  } = forms.facebook?.facebookExtras ?? FACEBOOK_EXTRAS_INITIAL_VALUE;
  const {
    location: instagramLocation,
    linkInBio,
    ...instagramExtras
  } = forms.instagram?.instagramExtras ?? INSTAGRAM_EXTRAS_INITIAL_VALUE;
  const { targeting: linkedInTargeting, ...linkedInExtras } =
    forms.linkedin?.linkedInExtras ?? LINKEDIN_EXTRAS_INITIAL_VALUE;
  const { location: tikTokLocation, ...tikTokExtras } =
    forms.tiktok?.tikTokExtras ?? TIKTOK_EXTRAS_V1_INITIAL_VALUE;
  const threadsExtras = forms.threads?.threadsExtras ?? THREADS_EXTRAS_INITIAL_VALUE;
  const value = {
    ...page,
    composeFormGlobal: composeFormGlobal ?? createComposeForm(),
    composeFormSn: Object.fromEntries(
      EntityConstants.SOCIAL_NETWORKS.map((network) => [
        network,
        toSnForm(forms[network] ?? createComposeForm()),
      ]),
    ),
    facebookExtras,
    instagramExtras: {
      ...instagramExtras,
      linkInBio: {
        link: linkInBio?.link ?? '',
        linkTrackingContext: forms.instagram?.linkTrackingContext ?? createLinkTrackingContext(),
      },
    },
    linkedInExtras,
    pinterestExtras: forms.pinterest?.pinterestExtras ?? PINTEREST_EXTRAS_V1_INITIAL_VALUE,
    twitterExtras: forms.twitter?.twitterExtras ?? TWITTER_EXTRAS_V1_INITIAL_VALUE,
    youTubeExtras: forms.youtube?.youTubeExtras ?? YOUTUBE_EXTRAS_V1_INITIAL_VALUE,
    gmbExtras: forms.gmb?.gmbExtras ?? GMB_EXTRAS_INITIAL_VALUE,
    twitterThreads: [],
    tikTokExtras,
    locationExtras: {
      facebook: facebookLocation ?? null,
      instagram: instagramLocation ?? null,
      threads: threadsExtras.location ?? null,
      tiktok: tikTokLocation ?? null,
    },
    targetingExtras: { facebook: targeting ?? null, linkedin: linkedInTargeting ?? null },
    sponsorExtras: { facebook: sponsor?.id ? sponsor : null },
    boostingExtras: { facebook: boosting ?? null },
  };
  return migratePageValueV1ToV2(value as ComposePageValueV1).value;
};

export const convertTwitterThreadsFormValuetoPageValue = ({
  twitterThreads,
  ...page
}: OldestThreadDraft): ComposePageValueV1 =>
  migratePageValueV1ToV2({
    ...COMPOSE_V1_INITIAL_VALUE,
    type: 'twitterThreads',
    ...page,
    twitterThreads: (twitterThreads ?? []).map((part) => ({
      composeBase: toFlatPart(part),
      twitterExtras: part.twitterExtras ?? TWITTER_EXTRAS_V1_INITIAL_VALUE,
    })),
  }).value;
