/*
 * Decides where an uploaded medium may go and writes it into the form value. An upload belongs to
 * one channel or, with a null profile, to the content for all. At the start a channel that
 * inherits gets a content of its own; on delivery the medium is added, after checks on the place,
 * on repeats, on editing and on the network's media types. The outcome names what happened and
 * carries a new value just when it was applied.
 */
import { MediaConstants } from '@/shared/constants/MediaConstants';
import type { MediaEntity } from '@/shared/records/media';
import { MediaHelper } from '@/shared/utils/media/MediaHelper';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import {
  getComposeV2ContentMedia,
  getComposeV2EffectiveContent,
  writeComposeV2ActiveContent,
  writeComposeV2GlobalContent,
} from './contents';
import { networkOf } from './stories';
import { type ComposeV2Content, type ComposeV2FormValue, findChannel, type ProfileNetworks } from './value';

type Network = string | null | undefined;

/** What became of an upload; the value comes along only when it has changed. */
export type ComposeV2UploadOutcome =
  | { status: 'applied'; value: ComposeV2FormValue }
  | { status: 'dropped' | 'not-posted' | 'not-delivered' | 'not-allowed' };

interface UploadScope {
  /** null: the content for all. */
  profileId: string | null;
  editable: boolean;
}

/** A poll or a repeated post stands alone. */
export const isComposeV2MediaIneligible = (
  { linkedInOptions, twitterOptions }: ComposeV2Content,
  network: Network,
) => {
  // The options count on their own network alone: a Twitter poll in a shared content does not stop
  // an upload to LinkedIn.
  if (network === 'twitter') return !!(twitterOptions?.poll || twitterOptions?.retweetTweet);
  return network === 'linkedin' && !!linkedInOptions?.poll;
};

export const canComposeV2ProfileTakeUploads = (
  value: ComposeV2FormValue,
  profileId: string,
  network: Network,
) =>
  findChannel(value, profileId) !== undefined &&
  !isComposeV2MediaIneligible(getComposeV2EffectiveContent(value, profileId, network), network);

/** The network of all channels together; none when they are on different ones. */
export const getComposeV2SharedNetwork = (
  { channels }: ComposeV2FormValue,
  profileNetworks: ProfileNetworks,
): string | undefined => {
  // A channel without a known network adds undefined to the set, so 'twitter' beside an unknown
  // one makes two entries and gives no shared network. No channels give none either.
  const networks = new Set(channels.map(({ profileId }) => networkOf(profileNetworks, profileId)));
  return networks.size === 1 ? ([...networks][0] ?? undefined) : undefined;
};

export const canComposeV2GlobalTakeUploads = (
  value: ComposeV2FormValue,
  profileNetworks: ProfileNetworks,
) => {
  const { channels, globalContent } = value;
  const canTake = (profileId: string) =>
    canComposeV2ProfileTakeUploads(value, profileId, networkOf(profileNetworks, profileId));
  const inheriting = channels.filter(({ content }) => !content);
  // While some channels inherit, they alone decide, and one that can take the upload is enough.
  if (inheriting.length > 0) return inheriting.some(({ profileId }) => canTake(profileId));
  // Here all channels have a content of their own. One of them must be able to take media in that
  // content and also if it showed the content for all.
  return (
    channels.length === 0 ||
    channels.some(
      ({ profileId }) =>
        canTake(profileId) &&
        !isComposeV2MediaIneligible(globalContent, networkOf(profileNetworks, profileId)),
    )
  );
};

const pickerTypeOf = ({ isDocument, isGif, isVideo }: MediaEntity) => {
  // The order matters for a medium with several flags: one marked both GIF and video counts as a
  // GIF.
  if (isGif) return 'gif';
  if (isVideo) return 'video';
  return isDocument ? 'document' : 'photo';
};

export const canComposeV2ContentTakeMedia = (
  content: ComposeV2Content,
  media: MediaEntity,
  mediaById: Readonly<Record<string, MediaEntity>>,
  network: Network,
) => {
  // Without a network, or with one that has no validation entry, there is nothing to measure
  // against and the medium is let in. This holds for the content for all when its channels are on
  // different networks.
  if (!network || !Object.hasOwn(MediaConstants.SOCIAL_NETWORK_VALIDATIONS, network)) return true;
  const allowed = MediaHelper.pickerMediaTypes(getComposeV2ContentMedia(content, mediaById), network);
  // When no list of types comes back the medium is let in as well.
  return allowed?.includes(pickerTypeOf(media)) ?? true;
};

/** On one channel the media take the place of the link, except where both fit. */
export const withComposeV2UploadedMedia = (
  content: ComposeV2Content,
  { id, isDocument }: MediaEntity,
  network?: Network,
): ComposeV2Content => {
  // The deletions below work on this new object, so the content passed in keeps its fields.
  const next: ComposeV2Content = { ...content, mediaIds: [...content.mediaIds, id] };
  // Looks at the list before the addition, so it applies when the document is the first medium and
  // not when it joins others.
  if (content.mediaIds.length === 0 && isDocument) {
    delete next.videoDescription;
    delete next.defaultSubtitleId;
  }
  // The content for all is passed without a network and keeps its link; 'gmb' is the one network
  // that shows both.
  if (network && network !== 'gmb' && content.link) {
    delete next.linkSettings;
    next.link = null;
  }
  return snapshotOf(next);
};

/** A channel that took the content for all gets its own, which then receives the upload. */
export const applyComposeV2UploadStart = (
  value: ComposeV2FormValue,
  { editable, profileId }: UploadScope,
  profileNetworks: ProfileNetworks,
): ComposeV2UploadOutcome => {
  // The content for all already exists, so a start never changes it: 'dropped' means there was
  // nothing to do, 'not-posted' that the upload has no place there.
  if (!profileId) {
    return { status: canComposeV2GlobalTakeUploads(value, profileNetworks) ? 'dropped' : 'not-posted' };
  }
  // A missing channel gives undefined and one with its own content gives an object; just the null
  // of an inheriting channel goes on.
  if (!editable || findChannel(value, profileId)?.content !== null) return { status: 'dropped' };
  const content = getComposeV2EffectiveContent(value, profileId, networkOf(profileNetworks, profileId));
  return { status: 'applied', value: writeComposeV2ActiveContent(value, profileId, content) };
};

export const applyComposeV2UploadDelivery = (
  value: ComposeV2FormValue,
  {
    editable,
    media,
    mediaById,
    profileId,
  }: UploadScope & { media: MediaEntity; mediaById: Readonly<Record<string, MediaEntity>> },
  profileNetworks: ProfileNetworks,
): ComposeV2UploadOutcome => {
  // For the content for all, the network counts when the channels share it; otherwise the type
  // check below has none to go by.
  const network = profileId
    ? networkOf(profileNetworks, profileId)
    : getComposeV2SharedNetwork(value, profileNetworks);
  if (profileId && !canComposeV2ProfileTakeUploads(value, profileId, network)) return { status: 'dropped' };
  const content = profileId ? getComposeV2EffectiveContent(value, profileId, network) : value.globalContent;
  // A delivery that comes twice is harmless: the id is in the list the second time and is not
  // added again.
  if (content.mediaIds.includes(media.id)) return { status: 'dropped' };
  // Comes before the test for editing, so content for all with a poll gives 'not-posted' even when
  // the member may not edit.
  if (!profileId && !canComposeV2GlobalTakeUploads(value, profileNetworks)) return { status: 'not-posted' };
  if (!editable) return { status: 'not-delivered' };
  if (!canComposeV2ContentTakeMedia(content, media, mediaById, network)) return { status: 'not-allowed' };
  return {
    status: 'applied',
    value: profileId
      ? writeComposeV2ActiveContent(value, profileId, withComposeV2UploadedMedia(content, media, network))
      : writeComposeV2GlobalContent(value, (globalContent) =>
          withComposeV2UploadedMedia(globalContent, media),
        ),
  };
};

/** How an upload says where it belongs. */
export interface ComposeV2UploadScopeParams {
  scope: 'global' | 'profile' | 'unknown';
  scopeName: string;
}

/**
 * null and undefined differ on purpose here: null stands for the content for all, while a name
 * that was not given is 'unknown'.
 */
export const toComposeV2UploadScopeParams = (scopeName?: string | null): ComposeV2UploadScopeParams => {
  if (scopeName === null) return { scope: 'global', scopeName: '' };
  return scopeName ? { scope: 'profile', scopeName } : { scope: 'unknown', scopeName: '' };
};
