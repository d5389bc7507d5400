import type { ComposeFormValue, ComposePreferences } from '@/shared/records/composeValue';
import { presentFields } from '@/shared/utils/presentFields';
import { SOCIAL_NETWORKS_WITHOUT_LINK } from './composeNetworks';
import { FORM_NETWORK_EXTRAS } from './initialValues';
import { createLinkTrackingContext, toLinkTrackingContext } from './linkExtras';
import { getFacebookExtrasInitialValue } from './networks/facebook';
import { getInstagramExtrasInitialValue } from './networks/instagram';
import { getLinkedInExtrasInitialValue, LINKEDIN_EXTRAS_INITIAL_VALUE } from './networks/linkedIn';
import { getTikTokExtrasInitialValue } from './networks/tikTok';
import { getYouTubeExtrasInitialValue } from './networks/youTube';

export type VideoExtras = {
  title?: string | null;
  videoDescription?: string | null;
  defaultSubtitleId?: string | null;
};

/** The text, media and link of a post, as the blocks that edit them need them. */
export type ComposeFormInnerValue = {
  postText: Required<Pick<ComposeFormValue, 'text' | 'textEntities'>>;
  postMedia: { medias: string[]; videoExtras: VideoExtras; docExtras: { title?: string | null } };
  fComment: NonNullable<ComposeFormValue['fComment']>;
  linkExtras: Required<Pick<ComposeFormValue, 'link' | 'linkSettingsExtras' | 'linkTrackingContext'>>;
};

const createInnerForm = (): ComposeFormInnerValue => ({
  postText: { textEntities: [], text: '' },
  postMedia: {
    medias: [],
    videoExtras: { title: null, videoDescription: null, defaultSubtitleId: null },
    docExtras: { title: null },
  },
  fComment: { text: '', ...createLinkTrackingContext() },
  linkExtras: { link: null, linkSettingsExtras: [], linkTrackingContext: createLinkTrackingContext() },
});

export const COMPOSE_FORM_V1_INITIAL_VALUE_INNER = createInnerForm();

export const POST_TEXT_INPUT_DEFAULT_VALUE = createInnerForm().postText;
export const POST_MEDIA_INITIAL_VALUE = createInnerForm().postMedia;
export const VIDEO_EXTRAS_INITIAL_VALUE = createInnerForm().postMedia.videoExtras;
export const DOC_EXTRAS_INITIAL_VALUE = createInnerForm().postMedia.docExtras;
export const LINK_EXTRAS_INITIAL_VALUE = createInnerForm().linkExtras;

/** A form with the options of every network, as forms once kept them. */
export const COMPOSE_FORM_INITIAL_VALUE_INNER = {
  ...createInnerForm(),
  ...FORM_NETWORK_EXTRAS,
};

export const getComposeFormInitialValueInner = (preferences: ComposePreferences) => ({
  ...COMPOSE_FORM_INITIAL_VALUE_INNER,
  ...createInnerForm(),
  facebookExtras: getFacebookExtrasInitialValue(preferences),
  instagramExtras: getInstagramExtrasInitialValue(preferences),
  tikTokExtras: getTikTokExtrasInitialValue(preferences),
  youTubeExtras: getYouTubeExtrasInitialValue(preferences),
  linkedInExtras: { ...LINKEDIN_EXTRAS_INITIAL_VALUE, ...getLinkedInExtrasInitialValue(preferences) },
});

export const composeFormOuterToInner = (form: ComposeFormValue | null | undefined): ComposeFormInnerValue => {
  const initial = createInnerForm();
  if (!form) return initial;
  const title = form.title ?? null;
  return {
    postText: { text: form.text ?? '', textEntities: form.textEntities ?? [] },
    postMedia: {
      medias: form.medias ?? [],
      videoExtras: {
        title,
        videoDescription: form.videoDescription ?? null,
        defaultSubtitleId: form.defaultSubtitleId ?? null,
      },
      docExtras: { title },
    },
    fComment: {
      text: form.fComment?.text ?? '',
      ...toLinkTrackingContext(form.linkTrackingContext),
    },
    linkExtras: {
      link: form.link ?? null,
      linkTrackingContext: toLinkTrackingContext(form.linkTrackingContext),
      linkSettingsExtras: form.linkSettingsExtras ?? [],
    },
  };
};

/** A network that shows either media or a link gets no link beside media. */
const takesNoLink = (network: string | undefined, hasMedia: boolean) =>
  Boolean(network) &&
  network !== 'gmb' &&
  (hasMedia || (SOCIAL_NETWORKS_WITHOUT_LINK as readonly (string | undefined)[]).includes(network));

const toTitles = ({ videoExtras, docExtras }: ComposeFormInnerValue['postMedia']) => {
  if (Object.values(videoExtras).some(Boolean)) return videoExtras;
  return docExtras.title ? { title: docExtras.title } : {};
};

/** Without a network: the form for all networks. */
export const composeFormInnerToOuter = (
  inner?: Partial<ComposeFormInnerValue> | null,
  network?: string,
): ComposeFormValue => {
  const initial = createInnerForm();
  const { postText, postMedia, linkExtras } = { ...initial, ...presentFields(inner ?? {}) };
  const { link, linkSettingsExtras, linkTrackingContext } = linkExtras;
  return {
    text: postText.text,
    textEntities: postText.textEntities,
    fComment: (inner ?? initial).fComment,
    linkTrackingContext,
    medias: postMedia.medias,
    ...(takesNoLink(network, postMedia.medias.length > 0) ? { link: null } : { link, linkSettingsExtras }),
    ...toTitles(postMedia),
  };
};
