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
import type {
  Channel,
  ChannelGroup,
  Entity,
  Media,
  Member,
  Organization,
  Session,
  Space,
  SpaceMembership,
  Tag,
  User,
  UserGroup,
} from './workspaceRecords';

export type * from './workspaceRecords';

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
  files: Map<string, { type: string; name?: string; bytes: Buffer }>;
  sessions: Session[];
  /** Every token that was ever given out. */
  tokens: string[];
  pins: { userId: string; spaceId: string }[];
  pushTokens: { userId: string; token: string }[];
  appVersion: { updateStatus: string; latestVersion: { version: string }; updateUrl: string };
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
