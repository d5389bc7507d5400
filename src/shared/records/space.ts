/** A space the signed-in member can open. Further fields are kept as the server sends them. */
export type Space = {
  id: string;
  name: string;
  organizationId?: string;
  photoUrl?: string | null;
  isPinned?: boolean;
  createdAt?: string;
};

/** A membership of one space. */
export type SpaceMembership = {
  spaceId: string;
  isAdmin?: boolean;
};

/** What a member may do with a channel. */
type ProfilePermission = 'POST_CREATE' | 'POST_APPROVE';

/** Channel id to what the member may do with it. A channel without an entry grants nothing. */
export type ProfilePermissions = Record<string, ProfilePermission[]>;

/** Stored whole; the app reads no field of it. */
export type SpaceSettings = Record<string, unknown>;
