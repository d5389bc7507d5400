import type { Table } from '../table';
import type { Contact, Conversation, CustomFolder, InboxFolder, Macro, Message } from './inboxRecords';
import type {
  Asset,
  AssetFolder,
  Category,
  Post,
  PostGroup,
  Project,
  RejectionReason,
  Workflow,
} from './publishRecords';

/** What the service holds. Everything lies in memory and may be changed by a test. */
export type World = {
  users: (User & { password: string; code?: string })[];
  organizations: Organization[];
  spaces: Space[];
  members: Member[];
  userGroups: UserGroup[];
  channels: Channel[];
  channelGroups: ChannelGroup[];
  tags: Tag[];
  /** Records that carry tags, watchers and stories: conversations, contacts, posts. */
  entities: Table<Entity>;
  conversations: Table<Conversation>;
  messages: Table<Message>;
  contacts: Table<Contact>;
  macros: Table<Macro>;
  inboxFolders: InboxFolder[];
  customFolders: Table<CustomFolder>;
  posts: Table<Post>;
  postGroups: Table<PostGroup>;
  approvalWorkflows: Table<Workflow>;
  rejectionReasons: Table<RejectionReason>;
  categories: Table<Category>;
  projects: Table<Project>;
  assets: Table<Asset>;
  assetFolders: Table<AssetFolder>;
  medias: Media[];
  /** What was uploaded, by its key. */
  files: Map<string, { type: string; bytes: Buffer }>;
  sessions: Session[];
  /** Every token that was ever given out. */
  tokens: string[];
  pins: { userId: string; spaceId: string }[];
  pushTokens: { userId: string; token: string }[];
  appVersion: { updateStatus: string; latestVersion: { version: string }; updateUrl: string };
};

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
  thumbnailUrl: string;
  altText: string;
  description: string;
  isVideo: boolean;
  isGif: boolean;
  isDocument: boolean;
};

let count = 0;
/** A new id, never given twice. */
export const newId = (kind: string) => {
  count += 1;
  return `${kind}_${count.toString(36).padStart(4, '0')}`;
};

export const memberOf = (world: World, userId: string, organizationId: string) =>
  world.members.find((member) => member.userId === userId && member.organizationId === organizationId);

/** How the user belongs to a space: by themselves, through a group, or as the organization's owner. */
export const membershipOf = (world: World, userId: string, spaceId: string): SpaceMembership | undefined => {
  const space = world.spaces.find(({ id }) => id === spaceId);
  const organization = world.organizations.find(({ id }) => id === space?.organizationId);
  const member = organization && memberOf(world, userId, organization.id);
  if (!member?.isActive) return undefined;
  if (organization?.ownerId === userId) return { spaceId, isAdmin: true };
  const groups = world.userGroups.filter(({ id }) => member.userGroups.includes(id));
  return [member, ...groups]
    .flatMap(({ spaceMemberships }) => spaceMemberships)
    .find((membership) => membership.spaceId === spaceId);
};

export const spacesOf = (world: World, userId: string) =>
  world.spaces.filter(({ id }) => membershipOf(world, userId, id));

export const publicUser = ({ password: _password, code: _code, ...user }: World['users'][number]): User =>
  user;

export const actorOf = ({ id, name, picture }: User) => ({ id: `actor_${id}`, name, picture, userId: id });

/** Whether a record with these spaces is offered in one of the user's spaces. */
export const isOffered = (spaceIds: string[] | null, spaceId: string) =>
  spaceIds === null || spaceIds.includes(spaceId);
