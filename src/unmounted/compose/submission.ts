/*
 * Decides whether a form value can be submitted and, if so, builds what is sent. The blocker runs
 * its checks in a fixed order and gives the first reason found; preparing calls it before anything
 * is built. The target then picks the path: group targets go through the post group converter,
 * single ones through the converter of their format. The clock is passed down to the checks and
 * converters, so one call judges all dates by the same moment.
 */
import { COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS } from '@/shared/compose/composeNetworks';
import {
  COMPOSE_V2_CREATE_MODE_DEFAULT,
  type ComposeV2CreateMode,
  type ComposeV2SubmissionTarget,
  withComposeV2CreateMode,
} from './createModes';
import {
  type ComposeV2IndividualPostContext,
  getComposeV2IndividualPostBlocker,
  toIndividualPostInbound,
} from './individualPosts';
import { toPostGroupInbound } from './postGroups';
import { isComposeV2CategorySchedule, type ReferenceTime } from './schedulers';
import { getComposeV2StoryPostBlocker, networkOf, toStoryPostsInbound, toStoryPostUpdate } from './stories';
import { getComposeV2ThreadPostBlocker, toThreadPostsInbound, toThreadPostUpdate } from './threads';
import type { ComposeV2Format, ComposeV2FormValue, ComposeV2WriteResult, ProfileNetworks } from './value';

export interface ComposeV2SubmissionOptions {
  target: ComposeV2SubmissionTarget;
  format?: ComposeV2Format;
  /** The value is known to be out of date. */
  isStale?: boolean;
  profileNetworks: ProfileNetworks;
  /** What the stored post keeps; for new posts whether they are drafts. */
  individualPost?: ComposeV2IndividualPostContext;
  /**
   * Read for group targets; the single ones ignore it.
   */
  createMode?: ComposeV2CreateMode;
}

export type ComposeV2SubmissionResult = ComposeV2WriteResult<{
  target: ComposeV2SubmissionTarget;
  /**
   * Its shape follows the target and the format: new stories and threads give a list, their
   * updates one body.
   */
  body: unknown;
}>;

const isForSinglePosts = (target: ComposeV2SubmissionTarget) =>
  target === 'individual' || target === 'new-individual';

const getNetworkBlocker = (value: ComposeV2FormValue, profileNetworks: ProfileNetworks) => {
  // A category plans all channels, whatever each of them says.
  const isPlanned = isComposeV2CategorySchedule(value);
  const networks = value.channels
    .filter(({ scheduler }) => isPlanned || scheduler.type !== 'NONE')
    .map(({ profileId }) => networkOf(profileNetworks, profileId));
  // Channels with type 'NONE' were filtered out above, so an unknown network there does no harm
  // unless a category plans the value.
  if (networks.some((network) => !network)) return 'missing-profile-network';
  // Counts planned channels per network: two on twitter make 2 and are refused, but with one of
  // them set to 'NONE' the count is 1 and passes.
  const isCrowded = COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS.some(
    (single) => networks.filter((network) => network === single).length > 1,
  );
  return isCrowded ? 'single-profile-network-limit' : null;
};

/** The first reason for which a value cannot be submitted; null when there is none. */
export const getComposeV2SubmissionBlocker = (
  value: ComposeV2FormValue,
  { format = 'post', isStale, profileNetworks, target }: ComposeV2SubmissionOptions,
  referenceTime: ReferenceTime = new Date(),
): string | null => {
  if (isStale) return 'stale';
  if (value.channels.length === 0) return 'no-channels';
  // An ordinary post goes to any target but a new single one; stories and threads go to the single
  // targets alone.
  const fits = format === 'post' ? target !== 'new-individual' : isForSinglePosts(target);
  if (!fits) return 'format-target-mismatch';
  const single = target === 'individual' ? getComposeV2IndividualPostBlocker(value, referenceTime) : null;
  if (single) return single;
  // The entries are functions so that just the check of the chosen format runs.
  const ofFormat = {
    post: () => null,
    stories: () => getComposeV2StoryPostBlocker(value, profileNetworks, referenceTime),
    twitterThreads: () => getComposeV2ThreadPostBlocker(value, profileNetworks, referenceTime),
  }[format]();
  return ofFormat ?? getNetworkBlocker(value, profileNetworks);
};

/** What has to be sent, or why nothing can be. */
export const prepareComposeV2Submission = (
  value: ComposeV2FormValue,
  options: ComposeV2SubmissionOptions,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2SubmissionResult => {
  const { createMode = COMPOSE_V2_CREATE_MODE_DEFAULT, format = 'post', profileNetworks, target } = options;
  const reason = getComposeV2SubmissionBlocker(value, options, referenceTime);
  if (reason) return { ok: false, reason };
  // The format is 'post' here, since the blocker has refused the others for a group target.
  if (!isForSinglePosts(target)) {
    const body = toPostGroupInbound(value, referenceTime, profileNetworks);
    return { ok: true, target, body: withComposeV2CreateMode(body, value, target, createMode) };
  }
  // The networks are spread last, so the ones in the options win.
  const context = { ...options.individualPost, profileNetworks };
  const isNew = target === 'new-individual';
  const result = {
    post: () => toIndividualPostInbound(value, context, referenceTime, profileNetworks),
    stories: () => (isNew ? toStoryPostsInbound : toStoryPostUpdate)(value, context, referenceTime),
    twitterThreads: () => (isNew ? toThreadPostsInbound : toThreadPostUpdate)(value, context, referenceTime),
  }[format]();
  // An update can still refuse after the blocker has passed, so a failed result is handed on with
  // its reason.
  return result.ok ? { ok: true, target, body: result.body } : result;
};
