/** The link of a customer's profile to one channel of the organization. */
export type ChannelAssociation = {
  id: string;
  channelId: string;
  externalId: string;
  network?: string;
  canBan?: boolean;
  canFollow?: boolean;
  isBanned?: boolean;
  bannedBy?: { bannedBy?: { name?: string }; bannedAt?: string };
};

/** A customer. Further fields are kept as the server sends them. */
export type Contact = {
  id: string;
  spaceId?: string;
  name?: string;
  email?: string;
  phone?: string;
  picture?: string;
  profiles?: { externalId?: string; channelAssociations?: ChannelAssociation[] }[];
  /** Values by custom field id. */
  customFields?: Record<string, unknown>;
};
