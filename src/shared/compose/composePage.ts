import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import { PublishPostConstants, type SnCustomizeKey } from '@/shared/constants/PublishPostConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';

const { SOCIAL_NETWORKS } = EntityConstants;
const { SN_CUSTOMIZE_KEYS } = PublishPostConstants;

const isEmpty = (value: unknown): boolean => {
  if (value === undefined || value === null || value === '' || value === false) return true;
  if (Array.isArray(value)) return value.length === 0;
  return isPlainRecord(value) && Object.values(value).every(isEmpty);
};

// Forms fill in what is missing as soon as they are shown: absent, null and empty mean the same.
const isAlike = (a: unknown, b: unknown): boolean => {
  if (a === b) return true;
  if (isEmpty(a) || isEmpty(b)) return isEmpty(a) && isEmpty(b);
  if (!isPlainRecord(a) || !isPlainRecord(b)) return isDeepEqual(a, b);
  return [...new Set([...Object.keys(a), ...Object.keys(b)])].every((key) => isAlike(a[key], b[key]));
};

const contentOf = (form: ComposeFormValue | undefined, field: SnCustomizeKey) =>
  // A comment's links are tracked as those of the post.
  field === 'fComment' ? form?.fComment?.text : form?.[field];

const isSameField = (
  a: ComposeFormValue | undefined,
  b: ComposeFormValue | undefined,
  field: SnCustomizeKey,
) => a === b || isAlike(contentOf(a, field), contentOf(b, field));

const withoutCards = ({ linkSettingsExtras: _cards, ...form }: ComposeFormValue) => form;

/** Whether a member would see no difference. The cards of links come from the service. */
export const isSameComposition = (a: ComposePageValueV1, b: ComposePageValueV1) => {
  const toContent = ({ composeFormGlobal, composeFormSn, ...page }: ComposePageValueV1) => ({
    ...page,
    forms: [composeFormGlobal, ...SOCIAL_NETWORKS.map((network) => composeFormSn[network] ?? {})].map(
      withoutCards,
    ),
  });
  const [one, other] = [toContent(a), toContent(b)];
  return (
    isAlike({ ...one, forms: null }, { ...other, forms: null }) &&
    one.forms.every((form, index) => isAlike(form, other.forms[index]))
  );
};

/** Whether anything is written for the post. Options and channels alone are no words that could be lost. */
export const hasContent = ({
  composeFormGlobal,
  composeFormSn,
  twitterThreads,
}: Partial<ComposePageValueV1>) =>
  [
    composeFormGlobal,
    ...Object.values(composeFormSn ?? {}),
    ...(twitterThreads ?? []).map(({ composeBase }) => composeBase),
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

/**
 * The page after a change by the member. What is written for all networks goes into the form of each, field by field,
 * except where a network has something of its own: whatever differs from the form for all goes its own way until it is
 * the same again.
 */
export const changeComposePage = (
  before: ComposePageValueV1,
  after: ComposePageValueV1,
): ComposePageValueV1 => {
  const { composeFormGlobal: global, composeFormSn: forms } = after;
  const old = before.composeFormGlobal;
  const changed = SN_CUSTOMIZE_KEYS.filter((field) => !isSameField(global, old, field));
  const follow = (network: SocialNetwork) => {
    const form = forms[network] ?? {};
    const followed = changed.filter((field) => isSameField(form, old, field));
    const news = Object.fromEntries(followed.map((field) => [field, global[field]]));
    return withCardOfItsLink(
      followed.length > 0 ? { ...form, ...news } : form,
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
