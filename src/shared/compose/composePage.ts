import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import { PublishPostConstants, type SnCustomizeKey } from '@/shared/constants/PublishPostConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import { isAlike, isEmpty } from '@/shared/utils/isAlike';
import { toReaders } from '@/shared/utils/visibility';
import { hasNoRoomForLink } from './composeNetworks';
import { getLinkSettingsOverrides } from './linkSettings';
import { withMentions, withNames } from './mentions';

const { SOCIAL_NETWORKS } = EntityConstants;
const { SN_CUSTOMIZE_KEYS } = PublishPostConstants;

const contentOf = (form: ComposeFormValue | undefined, field: SnCustomizeKey) => {
  if (field === 'text') return form && withNames(form);
  // A comment's links are tracked as those of the post.
  return field === 'fComment' ? form?.fComment?.text : form?.[field];
};

/** Whether two forms say the same there, however they spell it. */
export const isSameField = (
  a: ComposeFormValue | undefined,
  b: ComposeFormValue | undefined,
  field: SnCustomizeKey,
) => a === b || isAlike(contentOf(a, field), contentOf(b, field));

/** By channel. What a card shows comes from the service, as long as the member has written nothing else there. */
const toWrittenCards = (cards: ComposeFormValue['linkSettingsExtras']) =>
  Object.fromEntries(
    (cards ?? []).filter(getLinkSettingsOverrides).map(({ socialProfileId, linkSettings }) => {
      const { title, description, medias } = linkSettings ?? {};
      return [socialProfileId, { title, description, medias: medias?.map(({ id }) => id) }];
    }),
  );

/** No form shows the formatted text. */
const toWritten = ({ linkSettingsExtras, formattedText: _text, ...form }: ComposeFormValue) => ({
  ...form,
  cards: toWrittenCards(linkSettingsExtras),
});

/** Whether the member has changed nothing. */
export const isUntouched = (opened: ComposePageValueV1, page: ComposePageValueV1) => {
  const toContent = ({ composeFormGlobal, composeFormSn, ...others }: ComposePageValueV1) => ({
    ...others,
    visibility: toReaders(others.visibility),
    all: toWritten(composeFormGlobal),
    // By name: what a form has filled in is no difference between two records, but between two lists.
    ...Object.fromEntries(
      SOCIAL_NETWORKS.map((network) => [network, toWritten(composeFormSn[network] ?? {})]),
    ),
  });
  return isAlike(toContent(opened), toContent(page));
};

/** What a member types or looks up for single networks. All else there is chosen in a moment. */
const writtenForNetworks = ({
  facebookExtras,
  gmbExtras,
  instagramExtras,
  locationExtras,
  pinterestExtras,
  sponsorExtras,
  tikTokExtras,
  twitterExtras,
  youTubeExtras,
}: Partial<ComposePageValueV1>): unknown[] => [
  facebookExtras?.collaborators,
  // Its dates are filled in.
  gmbExtras?.event?.title,
  gmbExtras?.offer,
  instagramExtras?.audioName,
  instagramExtras?.brandedContentSponsors,
  instagramExtras?.collaborators,
  locationExtras,
  pinterestExtras?.pinLink,
  pinterestExtras?.pinTitle,
  sponsorExtras,
  tikTokExtras?.title,
  tikTokExtras?.ttoInviteLink,
  twitterExtras?.location,
  youTubeExtras?.youTubeTags,
];

/** Whether anything is written for the post. Choices and channels alone are no words that could be lost. */
export const hasContent = (page: Partial<ComposePageValueV1>) =>
  writtenForNetworks(page).some((written) => !isEmpty(written)) ||
  [
    page.composeFormGlobal,
    ...Object.values(page.composeFormSn ?? {}),
    ...(page.twitterThreads ?? []).map(({ composeBase }) => composeBase),
  ].some((form) =>
    SN_CUSTOMIZE_KEYS.some((field) => field !== 'linkTrackingContext' && !isEmpty(contentOf(form, field))),
  );

/** The card belongs to the link, and so do the member's edits of it. */
const withCardOfItsLink = (form: ComposeFormValue, before: ComposeFormValue | undefined) =>
  !before || isSameField(form, before, 'link') || isEmpty(form.linkSettingsExtras)
    ? form
    : { ...form, linkSettingsExtras: [] };

/** What is written for X is the first part of a thread. The others stay as they are: no form shows them. */
const withFirstPart = (page: ComposePageValueV1): ComposePageValueV1 => {
  if (page.type !== 'twitterThreads') return page;
  const first = { composeBase: page.composeFormSn.twitter ?? {}, twitterExtras: page.twitterExtras };
  return { ...page, twitterThreads: [first, ...page.twitterThreads.slice(1)] };
};

/** The titles were written for the media as they were. Those that are added at the end change nothing. */
const withTitlesOfItsMedias = (form: ComposeFormValue, before: ComposeFormValue): ComposeFormValue => {
  const medias = form.medias ?? [];
  const isSameStart = (before.medias ?? []).every((id, index) => id === medias[index]);
  return isSameStart ? form : { ...form, title: null, videoDescription: null, defaultSubtitleId: null };
};

/**
 * The page with other media in its forms: when some are gone, or have come up. What was written for them stays, and each
 * network keeps its own.
 */
export const withMedias = (
  page: ComposePageValueV1,
  change: (ids: string[]) => string[],
): ComposePageValueV1 => {
  const toChanged = (form: ComposeFormValue) => {
    const medias = change(form.medias ?? []);
    return isAlike(medias, form.medias) ? form : { ...form, medias };
  };
  const forms = Object.entries(page.composeFormSn).map(([network, form]) => [network, toChanged(form)]);
  return {
    ...page,
    composeFormGlobal: toChanged(page.composeFormGlobal),
    composeFormSn: Object.fromEntries(forms),
    twitterThreads: page.twitterThreads?.map((part) => ({
      ...part,
      composeBase: toChanged(part.composeBase),
    })),
  };
};

/**
 * The page after a change by the member. What is written for all networks goes into the form of each, field by field,
 * except where a network has something of its own: whatever differs from the form for all goes its own way until it is
 * the same again. While somebody writes, both can be the same for a letter; so `entered`, the page as it was when they
 * began, counts as well.
 */
export const changeComposePage = (
  before: ComposePageValueV1,
  after: ComposePageValueV1,
  entered = before,
): ComposePageValueV1 => {
  const { composeFormGlobal: global, composeFormSn: forms } = after;
  const old = before.composeFormGlobal;
  const changed = SN_CUSTOMIZE_KEYS.filter((field) => !isSameField(global, old, field));
  const follow = (network: SocialNetwork) => {
    const form = forms[network] ?? {};
    const hadItsOwn = (field: SnCustomizeKey) =>
      field !== 'medias' &&
      !isSameField(entered.composeFormSn[network] ?? {}, entered.composeFormGlobal, field);
    const followed = changed.filter(
      (field) =>
        isSameField(form, old, field) &&
        !hadItsOwn(field) &&
        !(field === 'link' && hasNoRoomForLink(network, after)),
    );
    const news = Object.fromEntries(
      followed.map((field) => [field, field === 'text' ? withMentions(global.text, form) : global[field]]),
    );
    const next = followed.length > 0 ? { ...form, ...news } : form;
    return withCardOfItsLink(
      followed.includes('medias') ? withTitlesOfItsMedias(next, form) : next,
      before.composeFormSn[network],
    );
  };
  const next = SOCIAL_NETWORKS.map((network) => [network, follow(network)] as const);
  return withFirstPart(
    next.every(([network, form]) => form === forms[network])
      ? after
      : { ...after, composeFormSn: { ...forms, ...Object.fromEntries(next) } },
  );
};
