import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import { PublishPostConstants, type SnCustomizeKey } from '@/shared/constants/PublishPostConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { composeInitializeSnCustomizeFlagMap } from './composeNetworks';

const { SOCIAL_NETWORKS } = EntityConstants;
const { SN_CUSTOMIZE_KEYS } = PublishPostConstants;

type CustomizedFields = ReturnType<typeof composeInitializeSnCustomizeFlagMap>;

/** What a member composes, and which fields of each network's form go their own way. */
export interface ComposePage {
  value: ComposePageValueV1;
  customized: CustomizedFields;
}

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

/** The page as it is opened with this value. Nothing is copied: whatever differs counts as the network's own. */
export const openComposePage = (value: ComposePageValueV1): ComposePage => {
  const { composeFormGlobal, composeFormSn } = value;
  const customized = composeInitializeSnCustomizeFlagMap();
  for (const network of SOCIAL_NETWORKS) {
    for (const field of SN_CUSTOMIZE_KEYS) {
      customized[network][field] = !isSameField(composeFormSn[network], composeFormGlobal, field);
    }
  }
  return { value, customized };
};

/**
 * The page after a change. What is written for all networks goes into each form, except where a network has something of
 * its own; that which is changed there is the network's own until it is the same again.
 */
export const changeComposePage = (before: ComposePage, value: ComposePageValueV1): ComposePage => {
  const { composeFormGlobal: global, composeFormSn: forms } = value;
  const old = before.value;
  const isGlobalNew = global !== old.composeFormGlobal;
  const newFields = isGlobalNew
    ? SN_CUSTOMIZE_KEYS.filter((field) => !isSameField(global, old.composeFormGlobal, field))
    : [];

  const follow = (network: SocialNetwork) => {
    const own = { ...before.customized[network] };
    let form = forms[network] ?? {};
    for (const field of SN_CUSTOMIZE_KEYS) {
      const isSame = isSameField(form, global, field);
      if (!isSameField(form, old.composeFormSn[network], field)) own[field] = !isSame;
      if (!newFields.includes(field)) continue;
      if (isSame) own[field] = false;
      else if (!own[field]) form = { ...form, [field]: global[field] };
    }
    return { own, form: withCardOfItsLink(form, old.composeFormSn[network]) };
  };

  if (!isGlobalNew && forms === old.composeFormSn) return { ...before, value };
  const followed = SOCIAL_NETWORKS.map((network) => [network, follow(network)] as const);
  const isUnchanged = followed.every(([network, { form }]) => form === forms[network]);
  return {
    value: isUnchanged
      ? value
      : {
          ...value,
          composeFormSn: {
            ...forms,
            ...Object.fromEntries(followed.map(([network, { form }]) => [network, form])),
          },
        },
    customized: Object.fromEntries(followed.map(([network, { own }]) => [network, own])) as CustomizedFields,
  };
};
