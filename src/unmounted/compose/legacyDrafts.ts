import { isSameField } from '@/shared/compose/composePage';
import { migratePageValueV1ToV2 } from '@/shared/compose/draftMedias';
import { withNames } from '@/shared/compose/mentions';
import { TWITTER_EXTRAS_V1_INITIAL_VALUE } from '@/shared/compose/networks/twitter';
import { PublishPostConstants } from '@/shared/constants/PublishPostConstants';
import type { ComposeBaseValue, ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { PostNetworkOptions } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { definedFields, presentFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import type { ComposeStoriesPageValueV1 } from '@/unmounted/shared/compose/initialValues';
import { getComposeV2GlobalPinterestOptions } from './contents';
import { toComposeV2MobileReminder } from './mobileReminders';
import { isBlank, isThreadBlank } from './recoveryDrafts';
import {
  type ComposeV2Content,
  type ComposeV2FormValue,
  type ComposeV2Metadata,
  type ComposeV2Scheduler,
  createEmptyComposeV2Content,
  createUnscheduled,
} from './value';

// Drafts of the composer that members use, for the composer of groups.

type Channel = Pick<SocialProfile, 'id' | 'network'>;
type Import<Draft> = (draft: Draft, known: readonly Channel[]) => ComposeV2FormValue | null;

/** What the device kept may be of any age: a draft that cannot be read is none. */
const orNone =
  <Draft>(read: Import<Draft>): Import<Draft> =>
  (draft, known) => {
    try {
      return read(draft, known);
    } catch {
      return null;
    }
  };

/** The chosen channels that still exist, in their order. */
const resolveLegacyProfiles = (profileIds: readonly string[], known: readonly Channel[]): Channel[] =>
  [...new Set(profileIds)].flatMap((profileId) => known.find(({ id }) => id === profileId) ?? []);

const toComposeV2Scheduler = ({ schedulerExtras }: ComposeBaseValue, network: string): ComposeV2Scheduler => {
  const scheduler = schedulerExtras?.scheduler;
  switch (scheduler?.type) {
    case 'NOW':
      return { type: 'NOW' };
    case 'CATEGORY':
      return scheduler.category
        ? { type: 'CATEGORY', publishingDates: [], category: scheduler.category }
        : createUnscheduled();
    case 'SCHEDULED': {
      const own = scheduler.scheduledByNetwork
        ? scheduler.networkSchedules?.find((schedule) => schedule.network === network)
        : undefined;
      const { additionalTimes, scheduled } = own ?? scheduler;
      const publishingDates = [scheduled, ...(additionalTimes ?? [])].filter(
        (date) => typeof date === 'string',
      );
      return { type: 'SCHEDULED', publishingDates, category: null };
    }
    default:
      return createUnscheduled();
  }
};

const toComposeV2Metadata = (draft: ComposeBaseValue): ComposeV2Metadata => {
  const { approval, customFields, icon, name, tags, visibility, watchers } = draft;
  return definedFields({
    approval: approval ?? null,
    // The service sends an empty list for no values.
    customFields: isPlainRecord(customFields) ? customFields : null,
    icon,
    name,
    tags,
    visibility,
    watchers,
  });
};

const toComposeV2Content = (form: ComposeFormValue, options: PostNetworkOptions): ComposeV2Content => {
  const { medias, ...others } = form;
  return { ...others, ...options, text: form.text ?? '', mediaIds: medias ?? [] };
};

const without = <T extends object>(record: T | undefined, ...keys: string[]) =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([key]) => !keys.includes(key)));

const REMINDER = ['isDeliveryTypeNotification', 'mobileNotifyUsers'];

const NETWORK_OPTIONS: Record<string, (draft: ComposePageValueV1) => object> = {
  facebook: ({ boostingExtras, facebookExtras, locationExtras, sponsorExtras, targetingExtras }) => ({
    facebookOptions: {
      ...facebookExtras,
      ...presentFields({
        boosting: boostingExtras?.facebook,
        location: locationExtras?.facebook,
        sponsor: sponsorExtras?.facebook,
        targeting: targetingExtras?.facebook,
      }),
    },
  }),
  gmb: ({ gmbExtras }) => definedFields({ gmbOptions: gmbExtras }),
  instagram: ({ boostingExtras, instagramExtras, locationExtras }) => ({
    instagramOptions: {
      ...without(instagramExtras, ...REMINDER, 'linkInBio'),
      linkInBio: { link: instagramExtras?.linkInBio?.link ?? null },
      ...definedFields({ location: locationExtras?.instagram }),
      ...presentFields({ boosting: boostingExtras?.instagram }),
    },
  }),
  linkedin: ({ linkedInExtras, targetingExtras }) => ({
    linkedInOptions: { ...linkedInExtras, targeting: targetingExtras?.linkedin ?? null },
  }),
  threads: ({ locationExtras }) => ({ threadsOptions: { location: locationExtras?.threads ?? null } }),
  tiktok: ({ locationExtras, tikTokExtras }) => ({
    tikTokOptions: { ...without(tikTokExtras, ...REMINDER), location: locationExtras?.tiktok ?? null },
  }),
  twitter: ({ twitterExtras }) => (twitterExtras ? { twitterOptions: twitterExtras } : {}),
  youtube: ({ youTubeExtras }) => definedFields({ youTubeOptions: youTubeExtras }),
};

const getLegacyNetworkOptions = (
  draft: ComposePageValueV1,
  networks: readonly string[],
): PostNetworkOptions => Object.assign({}, ...networks.map((network) => NETWORK_OPTIONS[network]?.(draft)));

const getLegacyPinterestOptions = ({ pinterestExtras }: ComposePageValueV1, { id, network }: Channel) => {
  const pinterestOptions =
    network === 'pinterest' ? getComposeV2GlobalPinterestOptions(pinterestExtras, id) : undefined;
  return pinterestOptions && { pinterestOptions };
};

const getLegacyMobileReminder = (draft: ComposePageValueV1, network: string) => {
  const extras = { instagram: draft.instagramExtras, tiktok: draft.tikTokExtras }[network];
  return extras?.isDeliveryTypeNotification === true
    ? { mobileReminder: toComposeV2MobileReminder(extras) }
    : undefined;
};

/** Whether the form of a network says something else than the form for all, which also knows no mentions. */
const isLegacyNetworkCustomized = (
  { composeFormGlobal, composeFormSn }: ComposePageValueV1,
  network: string,
) => {
  const form = composeFormSn[network] ?? {};
  return (
    withNames(form) !== form.text ||
    PublishPostConstants.SN_CUSTOMIZE_KEYS.some((key) => !isSameField(form, composeFormGlobal, key))
  );
};

/** null for a draft of another kind, or with nothing in it. */
export const importLegacyComposeRecoveryDraft = orNone<ComposePageValueV1>((stored, known) => {
  if (stored.type !== 'post') return null;
  const { value: draft } = migratePageValueV1ToV2(stored);
  const profiles = resolveLegacyProfiles(draft.socialProfiles, known);
  const options = getLegacyNetworkOptions(draft, [...new Set(profiles.map(({ network }) => network))]);
  const isCustomized = ({ network }: Channel) => isLegacyNetworkCustomized(draft, network);

  const previews = profiles
    .filter((profile) => !isCustomized(profile))
    .flatMap(({ id, network }) =>
      (draft.composeFormSn[network]?.linkSettingsExtras ?? []).filter((item) => item.socialProfileId === id),
    );
  const { composeFormGlobal } = draft;
  const items = [...previews, ...(composeFormGlobal.linkSettingsExtras ?? [])];
  const firsts = items.filter(
    ({ socialProfileId }, i) => items.findIndex((item) => item.socialProfileId === socialProfileId) === i,
  );
  const globalForm =
    previews.length > 0 ? { ...composeFormGlobal, linkSettingsExtras: firsts } : composeFormGlobal;

  const globalContent = toComposeV2Content(globalForm, options);
  const channels = profiles.map((profile) => {
    const { id, network } = profile;
    const pin = getLegacyPinterestOptions(draft, profile);
    const form = isCustomized(profile) ? draft.composeFormSn[network]! : globalForm;
    const hasOwn = isCustomized(profile) || pin !== undefined;
    return {
      profileId: id,
      content: hasOwn ? toComposeV2Content(form, { ...options, ...pin }) : null,
      scheduler: toComposeV2Scheduler(draft, network),
      ...getLegacyMobileReminder(draft, network),
    };
  });
  return channels.length > 0 || !isBlank(globalContent)
    ? snapshotOf({ globalContent, channels, metadata: toComposeV2Metadata(draft) })
    : null;
});

/** The same for a thread. */
export const importLegacyTwitterThreadsRecoveryDraft = orNone<ComposePageValueV1>((stored, known) => {
  if (stored.type !== 'twitterThreads') return null;
  const { value: draft } = migratePageValueV1ToV2(stored);
  const twitterThread = draft.twitterThreads.map(({ composeBase, twitterExtras }) => ({
    composeBase: { ...composeBase, text: composeBase.text ?? '' },
    twitterExtras: twitterExtras ?? TWITTER_EXTRAS_V1_INITIAL_VALUE,
  }));
  const channels = resolveLegacyProfiles(draft.socialProfiles, known).map(({ id, network }) => ({
    profileId: id,
    content: null,
    scheduler: toComposeV2Scheduler(draft, network),
  }));
  if (channels.length === 0 && isThreadBlank(twitterThread)) return null;
  return snapshotOf({
    globalContent: createEmptyComposeV2Content(),
    channels,
    metadata: toComposeV2Metadata(draft),
    twitterThread,
  });
});

/** The same for stories. */
export const importLegacyStoriesRecoveryDraft = orNone<ComposeStoriesPageValueV1>((draft, known) => {
  const channels = resolveLegacyProfiles(draft.socialProfiles, known).map(({ id, network }) => ({
    profileId: id,
    content: null,
    scheduler: toComposeV2Scheduler(draft, network),
    ...(network === 'instagram' &&
      draft.isDeliveryTypeNotification === true && { mobileReminder: toComposeV2MobileReminder(draft) }),
  }));
  // Older drafts hold whole media, today's their ids.
  const stories = (draft.stories?.stories ?? []).flatMap(({ media, ...frame }) => {
    if (!media) return [];
    return { ...frame, media: (typeof media === 'string' ? { id: media } : media) as MediaEntity };
  });
  if (channels.length === 0 && stories.length === 0) return null;
  return snapshotOf({
    globalContent: createEmptyComposeV2Content(),
    channels,
    metadata: toComposeV2Metadata(draft),
    stories: { global: { stories }, overrides: {} },
  });
});
