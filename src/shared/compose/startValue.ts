import { EntityConstants } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { PublishPost } from '@/shared/records/publishPost';
import { definedFields, presentFieldsWithin } from '@/shared/utils/presentFields';
import {
  type ComposeInitialForm,
  type ComposeInitializerValue,
  composeExtractInitializeFormValue,
} from './initialForm';
import { COMPOSE_V1_INITIAL_VALUE, createComposeForm } from './initialValues';
import { withNames } from './mentions';
import { withWrittenCard } from './storedPosts';

const isStoredPost = (mode: string) => mode === 'postId' || mode === 'duplicatePost';
/** Whether it is the draft of a new post, as the device keeps it. */
export const isDraft = (mode: string) => /^(composeValue|twitterThreadsValue)/.test(mode);

/** Fields for which null says something. */
const CAN_BE_NULL: readonly string[] = ['name', 'customFields', 'visibility', 'icon'];

const withoutNulls = (form: ComposeInitialForm) =>
  Object.fromEntries(
    Object.entries(form).filter(([field, value]) => value !== null || CAN_BE_NULL.includes(field)),
  ) as ComposeInitialForm;

/**
 * A stored post has marked-up text in the form for all networks, which must not reach any of them. The card that a member
 * wrote for its link stays when the post is saved.
 */
const withOwnWords = ({ composeFormGlobal, composeFormSn = {}, ...form }: ComposeInitialForm) => {
  const [own = composeFormGlobal ?? {}] = Object.values(composeFormSn);
  const forms = Object.entries(composeFormSn).map(([network, snForm]) => [
    network,
    { ...snForm, linkSettingsExtras: snForm.linkSettingsExtras?.map(withWrittenCard) },
  ]);
  return {
    ...form,
    composeFormSn: Object.fromEntries(forms),
    composeFormGlobal: { ...composeFormGlobal, text: withNames(own) },
  };
};

/** A stored form may hold null for a list or a text. It shows like an empty one, but nothing could be sent from it. */
const withWholeFields = (form: ComposeFormValue): ComposeFormValue => {
  const missing = Object.entries(createComposeForm()).filter(
    ([field]) => form[field as keyof ComposeFormValue] === null,
  );
  return { ...form, ...Object.fromEntries(missing) };
};

/** The forms show the first part of a thread. */
const withFormsOfThread = (form: ComposeInitialForm): ComposeInitialForm => {
  const first = form.type === 'twitterThreads' ? form.twitterThreads?.[0] : undefined;
  if (!first) return form;
  const { composeBase, twitterExtras = form.twitterExtras } = first;
  return { ...form, twitterExtras, composeFormGlobal: composeBase, composeFormSn: {} };
};

/**
 * A stored text without a link goes without one: whoever wrote it may have removed it. In a new text nobody has decided yet,
 * and the form that shows it takes the first address.
 */
const withLinkAsLeft = (
  form: ComposeFormValue,
  { mode, value }: ComposeInitializerValue,
): ComposeFormValue => {
  if (form.link || (value && isDraft(mode))) return form;
  return { ...form, link: isStoredPost(mode) ? null : undefined };
};

/**
 * The service may say null for whatever a post lacks, and would be sent that back as the member's own choice. What members
 * keep in fields of their own stays as it is.
 */
const withPresentFields = ({ customFields, ...post }: PublishPost): PublishPost => ({
  ...presentFieldsWithin(post),
  ...(customFields && { customFields }),
});

/** The page's first value, and the media that the store must learn so that their ids lead somewhere. */
export const getComposeStartValue = (given: ComposeInitializerValue) => {
  const initializer: ComposeInitializerValue =
    given.mode === 'postId' || given.mode === 'duplicatePost'
      ? { ...given, value: withPresentFields(given.value) }
      : given;
  const { composeFormGlobal, composeFormSn } = COMPOSE_V1_INITIAL_VALUE;
  const extracted =
    (initializer.value && composeExtractInitializeFormValue(initializer, composeFormGlobal, composeFormSn)) ||
    {};
  const { mediasToNormalize = [], ...form } = withFormsOfThread(
    isStoredPost(initializer.mode) ? withOwnWords(extracted) : extracted,
  );
  const toOpened = (opened: ComposeFormValue) => withLinkAsLeft(withWholeFields(opened), initializer);
  const global = toOpened(form.composeFormGlobal ?? composeFormGlobal);
  const value = {
    // A stored post is saved with what it had: an empty list in place of a missing one would take something away.
    ...(initializer.mode !== 'postId' && COMPOSE_V1_INITIAL_VALUE),
    ...definedFields(initializer.mode === 'postId' ? form : withoutNulls(form)),
    composeFormGlobal: global,
    composeFormSn: Object.fromEntries(
      EntityConstants.SOCIAL_NETWORKS.map((network) => {
        const own = form.composeFormSn?.[network];
        return [network, own ? toOpened(own) : global];
      }),
    ),
  } as ComposePageValueV1;
  return { value, mediasToNormalize };
};

/** Every medium of the page, and the place of each that was not up yet. */
export const getComposeMediaIds = ({
  composeFormGlobal,
  composeFormSn,
  twitterThreads,
}: ComposePageValueV1): string[] => {
  const forms = [
    composeFormGlobal,
    ...Object.values(composeFormSn),
    ...(twitterThreads ?? []).map(({ composeBase }) => composeBase),
  ];
  return [...new Set(forms.flatMap(({ medias }) => medias ?? []).filter(Boolean))];
};
