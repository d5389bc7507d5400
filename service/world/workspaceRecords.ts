export type Session = {
  token: string;
  userId: string;
  owesCode: boolean;
  /** As long as the code is owed, only the member's own record says so; everything else is refused like a stranger. */
  isStranger?: boolean;
};

export type Icon =
  | { type: 'emoji'; emoji: string }
  | { type: 'icon'; icon: { icon: string; color: string } }
  | { type: 'color'; color: string }
  | { type: 'avatar'; avatar: { url: string | null; initials: string } };

export type User = {
  id: string;
  name: string;
  email: string;
  picture: string;
  icon: Icon;
  timezone: string;
  language: 'en' | 'ja';
  dateFormat: string;
  timeFormat: number;
  numberFormat: string;
  startOfWeekDay: string;
  defaultPlannerView: string;
  browserAudioAlerts: boolean;
  theme: string;
  statusAway: boolean;
  statusEmoji: string;
  statusText: string;
  statusExpireAt: string | null;
};

export type Organization = {
  id: string;
  name: string;
  ownerId: string;
  /** Members with an address of this domain sign in through their own identity provider. */
  ssoDomain?: string;
  settings: {
    compliances: { hipaa: boolean };
    restrictMobileAccess: boolean;
    publishCategoryEnabled: boolean;
    publishReviewersEnabled: boolean;
    perMessageConversationGroupingEnabled: boolean;
  };
};

export type Space = {
  id: string;
  name: string;
  organizationId: string;
  photoUrl?: string;
  createdAt: string;
  settings: Record<string, unknown>;
};

export type SpaceMembership = { spaceId: string; isAdmin: boolean };

export type Member = {
  userId: string;
  organizationId: string;
  isActive: boolean;
  isGuest: boolean;
  spaceMemberships: SpaceMembership[];
  userGroups: string[];
};

export type UserGroup = {
  id: string;
  organizationId: string;
  name: string;
  icon: Icon;
  description: string | null;
  assignmentMethod: 'default' | 'roundRobin';
  spaceMemberships: SpaceMembership[];
};

export type Channel = {
  id: string;
  organizationId: string;
  spaceIds: string[] | null;
  network: string;
  type: string;
  name: string;
  externalName: string;
  username: string;
  icon: Icon;
  isValid: boolean;
  isMissingPermission: boolean;
  createdBy: { id: string; name: string; icon: Icon };
  isTwitterLongFormEnabled?: boolean;
};

export type ChannelGroup = {
  id: string;
  organizationId: string;
  spaceIds: string[] | null;
  name: string;
  icon: Icon;
  channels: string[];
  roles: string[];
};

export type Tag = {
  id: string;
  organizationId: string;
  name: string;
  path: string;
  icon?: Icon;
  parentId?: string;
  scope: ('publish' | 'engage' | 'contact')[];
  isActive: boolean;
  createdAt: string;
  createdBy: { id: string };
  spaceIds: string[] | null;
};

export type Story = {
  id: string;
  type: string;
  entity: string;
  actor: { id: string; name: string; picture: string; userId?: string } | null;
  createdAt: string;
  text?: string;
  textTags?: { offset: number; length: number; text?: string; link?: string }[];
  attachments?: unknown[];
  external?: boolean;
  reactions?: Record<string, string>[];
  publishPostRejected?: { rejectionReason: string };
  publishPostAprWorkStepApproved?: {
    workflowName: string;
    stepName: string;
    stepNumber: number;
    stepsCount: number;
  };
};

export type Entity = {
  id: string;
  entityType: string;
  spaceId: string;
  taggings: { id: string; tagId: string }[];
  watchers: string[];
  stories: Story[];
};

export type Media = {
  id: string;
  spaceId: string;
  mediaType: 'photo' | 'gif' | 'video' | 'document';
  name: string;
  contentType: string;
  url: string;
  previewUrl: string;
  thumbnailUrl: string | null;
  altText: string;
  description: string;
  isVideo: boolean;
  isGif: boolean;
  isDocument: boolean;
  isPhoto: boolean;
};
