import type { Channel, ProfileType } from '../constants/EntityConstants';
import type { CreatedBy } from './createdBy';
import type { PageIcon } from './pageIcon';

/**
 * A channel: one connected account of the organization on a social network. `Creator` is the creator's id in
 * the store, else the creator.
 */
type SocialProfileOf<Creator> = {
  id: string;
  organizationId?: string;
  /** The spaces that show the channel; null means every space. */
  spaceIds?: string[] | null;
  /** Read only where `spaceIds` is missing. */
  spaceId?: string;
  network: Channel;
  type: ProfileType;
  name: string;
  /** The account's name on the network. */
  externalName?: string;
  /** The account's handle on the network. */
  username?: string;
  icon?: PageIcon;
  /** False when the authorization has lapsed. */
  isValid: boolean;
  isMissingPermission?: boolean;
  /** Ids of the channel groups that hold the channel. */
  channelGroups?: string[];
  createdBy?: Creator | null;
  /** Whether the X account may post long texts. */
  isTwitterLongFormEnabled?: boolean;
};

export type SocialProfile = SocialProfileOf<CreatedBy>;
export type StoredProfile = SocialProfileOf<string>;

/** A named set of channels that are chosen together. */
export type ProfileGroup = {
  id: string;
  name: string;
  icon?: PageIcon;
  /** Ids of the member channels. */
  channels?: string[];
  /** There once the group was read in full. */
  roles?: unknown[];
  organizationId?: string;
  /** The spaces that show the group; null means every space. */
  spaceIds?: string[] | null;
  /** Read only where `spaceIds` is missing. */
  spaceId?: string;
};

/** What channel pickers hold. */
export type ChannelOrGroup = SocialProfile | ProfileGroup;
