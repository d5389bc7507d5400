import type { Clock } from '../clock';
import { Table } from '../table';
import { createCustomFolders, createInboxFolders, createMacros } from './folders';
import { createInbox } from './inbox';
import { createPublishing } from './publish';
import type {
  Channel,
  ChannelGroup,
  Entity,
  Icon,
  Member,
  Organization,
  Tag,
  User,
  UserGroup,
  World,
} from './world';
import { actorOf, publicUser } from './world';

// A tea house that answers its customers in Japanese and in English, a clinic that keeps its members off their
// phones, and a bookshop whose members sign in through their own identity provider.

export const PASSWORD = 'tea for the whole team';
export const CODE = '246810';
export const ACCOUNT = { mail: 'aiko@hoshino.example', pass: PASSWORD };

const emoji = (text: string): Icon => ({ type: 'emoji', emoji: text });

const initialsOf = (name: string) =>
  name
    .split(' ')
    .map((word) => word[0])
    .join('')
    .slice(0, 2);

const createUser = (
  origin: string,
  [id, name, email, language, changes = {}]: UserRow,
): World['users'][number] => ({
  id,
  name,
  email,
  picture: `${origin}/faces/${id}.svg`,
  icon: { type: 'avatar', avatar: { url: `${origin}/faces/${id}.svg`, initials: initialsOf(name) } },
  timezone: language === 'ja' ? 'Asia/Tokyo' : 'Europe/London',
  language,
  dateFormat: language === 'ja' ? 'YYYY/MM/DD' : 'DD/MM/YYYY',
  timeFormat: language === 'ja' ? 24 : 12,
  numberFormat: 'en-US',
  startOfWeekDay: language === 'ja' ? 'SUNDAY' : 'MONDAY',
  defaultPlannerView: 'list',
  browserAudioAlerts: false,
  theme: 'auto',
  statusAway: false,
  statusEmoji: '',
  statusText: '',
  statusExpireAt: null,
  password: PASSWORD,
  ...changes,
});

type UserRow = [
  id: string,
  name: string,
  email: string,
  language: 'en' | 'ja',
  changes?: Partial<User> & { code?: string },
];

const USERS: UserRow[] = [
  ['aiko', 'Aiko Hoshino', 'aiko@hoshino.example', 'en'],
  [
    'emma',
    'Emma Clarke',
    'emma@hoshino.example',
    'en',
    { statusEmoji: '☕', statusText: 'Tasting the new sencha' },
  ],
  ['kenji', '高橋 健二', 'kenji@hoshino.example', 'ja'],
  ['yui', '佐藤 結衣', 'yui@hoshino.example', 'ja', { statusAway: true, statusText: '休憩中' }],
  ['haruto', '鈴木 陽翔', 'haruto@hoshino.example', 'ja'],
  ['sakura', '田中 さくら', 'sakura@hoshino.example', 'ja'],
  ['oliver', 'Oliver Bennett', 'oliver@hoshino.example', 'en'],
  ['priya', 'Priya Nair', 'priya@hoshino.example', 'en'],
  ['ren', '伊藤 蓮', 'ren@hoshino.example', 'ja'],
  ['mia', 'Mia O’Connor', 'mia@hoshino.example', 'en'],
  ['lucas', 'Lucas Weber', 'lucas@design.example', 'en'],
  ['toru', '渡辺 徹', 'toru@hoshino.example', 'ja', { code: CODE }],
  ['nora', 'Nora Lind', 'nora@hoshino.example', 'en'],
  ['hana', 'Hana Mori', 'hana@clinic.example', 'en'],
  ['ben', 'Ben Archer', 'ben@lantern.example', 'en'],
];

const policies: Organization['settings'] = {
  compliances: { hipaa: false },
  restrictMobileAccess: false,
  publishCategoryEnabled: true,
  publishReviewersEnabled: true,
  perMessageConversationGroupingEnabled: false,
};

const ORGANIZATIONS: Organization[] = [
  { id: 'org_hoshino', name: 'Hoshino Tea 星野茶舗', ownerId: 'aiko', settings: policies },
  {
    id: 'org_clinic',
    name: 'Harbour Clinic',
    ownerId: 'hana',
    settings: { ...policies, compliances: { hipaa: true }, restrictMobileAccess: true },
  },
  {
    id: 'org_lantern',
    name: 'Lantern Books',
    ownerId: 'ben',
    ssoDomain: 'lantern.example',
    settings: policies,
  },
];

const joined = (
  userId: string,
  organizationId: string,
  spaceIds: string[],
  changes: Partial<Member> = {},
): Member => ({
  userId,
  organizationId,
  isActive: true,
  isGuest: false,
  spaceMemberships: spaceIds.map((spaceId) => ({ spaceId, isAdmin: false })),
  userGroups: [],
  ...changes,
});

const BOTH = ['space_tokyo', 'space_world'];

const MEMBERS: Member[] = [
  joined('aiko', 'org_hoshino', []),
  joined('emma', 'org_hoshino', BOTH, { userGroups: ['group_support'] }),
  joined('kenji', 'org_hoshino', ['space_tokyo'], { userGroups: ['group_approvers'] }),
  joined('yui', 'org_hoshino', ['space_tokyo'], { userGroups: ['group_support'] }),
  joined('haruto', 'org_hoshino', ['space_tokyo']),
  joined('sakura', 'org_hoshino', ['space_tokyo']),
  joined('oliver', 'org_hoshino', ['space_world'], { userGroups: ['group_support'] }),
  joined('priya', 'org_hoshino', ['space_world'], { userGroups: ['group_approvers'] }),
  joined('ren', 'org_hoshino', BOTH, { isActive: false }),
  joined('mia', 'org_hoshino', [], { userGroups: ['group_support'] }),
  joined('lucas', 'org_hoshino', ['space_world'], { isGuest: true }),
  joined('toru', 'org_hoshino', ['space_tokyo']),
  joined('nora', 'org_hoshino', []),
  joined('hana', 'org_clinic', []),
  joined('kenji', 'org_clinic', ['space_clinic']),
  joined('ben', 'org_lantern', []),
];

const USER_GROUPS: UserGroup[] = [
  {
    id: 'group_support',
    organizationId: 'org_hoshino',
    name: 'Customer care お客様係',
    icon: emoji('🎧'),
    description: 'Answers within the hour',
    assignmentMethod: 'roundRobin',
    spaceMemberships: [{ spaceId: 'space_world', isAdmin: false }],
  },
  {
    id: 'group_approvers',
    organizationId: 'org_hoshino',
    name: 'Approvers 承認者',
    icon: emoji('🏅'),
    description: null,
    assignmentMethod: 'default',
    spaceMemberships: BOTH.map((spaceId) => ({ spaceId, isAdmin: false })),
  },
];

type ChannelRow = [
  id: string,
  network: string,
  type: string,
  name: string,
  username: string,
  spaceIds: string[] | null,
  changes?: Partial<Channel>,
];

const CHANNELS: ChannelRow[] = [
  ['ch_facebook', 'facebook', 'fb_page', 'Hoshino Tea', 'hoshinotea', null],
  ['ch_instagram', 'instagram', 'fb_ig_business', 'hoshino.tea', 'hoshino.tea', null],
  ['ch_instagram_jp', 'instagram', 'ig_business', '星野茶舗', 'hoshino.chaho', ['space_tokyo']],
  [
    'ch_x',
    'twitter',
    'tw_profile',
    'Hoshino Tea',
    'hoshino_tea',
    ['space_world'],
    { isTwitterLongFormEnabled: true },
  ],
  ['ch_x_jp', 'twitter', 'tw_profile', '星野茶舗【公式】', 'hoshino_jp', ['space_tokyo']],
  ['ch_linkedin', 'linkedin', 'li_company', 'Hoshino Tea Co.', 'hoshino-tea', ['space_world']],
  ['ch_youtube', 'youtube', 'yt_channel', 'Hoshino Tea Garden', 'hoshinotea', null],
  ['ch_google', 'gmb', 'gmb_location', '星野茶舗 銀座店', 'ginza', ['space_tokyo']],
  ['ch_pinterest', 'pinterest', 'pint_business', 'Tea tables', 'hoshinotea', ['space_world']],
  ['ch_tiktok', 'tiktok', 'tt_profile', 'hoshino.tea', 'hoshino.tea', null],
  [
    'ch_threads',
    'threads',
    'threads_profile',
    'hoshino.tea',
    'hoshino.tea',
    ['space_world'],
    { isMissingPermission: true },
  ],
  [
    'ch_bluesky',
    'bluesky',
    'bluesky_profile',
    'Hoshino Tea',
    'hoshino.example',
    ['space_world'],
    { isValid: false },
  ],
  ['ch_whatsapp', 'whatsapp', 'whatsapp_business_phone', 'Orders', '+44 20 7946 0018', ['space_world']],
  ['ch_line', 'line', 'line_business', '星野茶舗', 'hoshino', ['space_tokyo']],
  [
    'ch_facebook_bristol',
    'facebook',
    'fb_page',
    'Hoshino Tea Bristol',
    'hoshinotea.bristol',
    ['space_world'],
  ],
  ['ch_x_help', 'twitter', 'tw_profile', 'Hoshino Tea Help', 'hoshino_help', ['space_world']],
  [
    'ch_playstore',
    'playstore',
    'playstore_app',
    'Hoshino Tea Timer',
    'example.hoshino.timer',
    ['space_world'],
  ],
  [
    'ch_trustpilot',
    'trustpilot',
    'trustpilot_profile',
    'hoshino.example',
    'hoshino.example',
    ['space_world'],
  ],
];

const CHANNEL_GROUPS: ChannelGroup[] = [
  {
    id: 'chgroup_all',
    organizationId: 'org_hoshino',
    spaceIds: null,
    name: 'Every day 毎日',
    icon: emoji('🍵'),
    channels: ['ch_facebook', 'ch_instagram', 'ch_tiktok'],
    roles: [],
  },
  {
    id: 'chgroup_jp',
    organizationId: 'org_hoshino',
    spaceIds: ['space_tokyo'],
    name: '日本のチャンネル',
    icon: emoji('🗻'),
    channels: ['ch_instagram_jp', 'ch_x_jp', 'ch_google'],
    roles: [],
  },
];

type TagRow = [
  id: string,
  name: string,
  icon: string | undefined,
  scope: Tag['scope'],
  changes?: Partial<Tag>,
];

const ANYWHERE: Tag['scope'] = ['publish', 'engage', 'contact'];

const TAGS: TagRow[] = [
  ['tag_order', 'Order', '📦', ['engage']],
  ['tag_late', 'Late', undefined, ['engage'], { parentId: 'tag_order', path: 'Order / Late' }],
  ['tag_broken', 'Broken', undefined, ['engage'], { parentId: 'tag_order', path: 'Order / Broken' }],
  ['tag_praise', 'Praise', '💚', ['engage', 'contact']],
  ['tag_refund', '返金', '💴', ['engage'], { spaceIds: ['space_tokyo'] }],
  ['tag_regular', '常連', '🌸', ['contact'], { spaceIds: ['space_tokyo'] }],
  ['tag_press', 'Press', '🗞️', ['contact']],
  ['tag_spring', 'Spring 2 春', '🌱', ['publish']],
  ['tag_spring_10', 'Spring 10 春', '🌿', ['publish']],
  ['tag_recipe', 'Recipe', '📖', ANYWHERE, { spaceIds: ['space_world'] }],
  ['tag_old', 'Summer 2019', undefined, ANYWHERE, { isActive: false }],
];

const createEntities = (people: User[], daysAgo: (days: number, hours?: number) => string): Entity[] => {
  const by = (id: string) => actorOf(people.find((user) => user.id === id)!);
  return [
    {
      id: 'post_first_flush',
      entityType: 'publishPost',
      spaceId: 'space_world',
      taggings: [{ id: 'tagging_1', tagId: 'tag_spring' }],
      watchers: ['emma', 'group_approvers'],
      stories: [
        {
          id: 'story_1',
          type: 'postCreated',
          entity: 'post_first_flush',
          actor: by('emma'),
          createdAt: daysAgo(3),
        },
        {
          id: 'story_2',
          type: 'commentAdded',
          entity: 'post_first_flush',
          actor: by('kenji'),
          createdAt: daysAgo(2, 4),
          text: '写真がきれいですね。Shall we post it on Friday?',
          textTags: [],
          attachments: [],
          external: false,
          reactions: [],
        },
        {
          id: 'story_3',
          type: 'postApproved',
          entity: 'post_first_flush',
          actor: by('priya'),
          createdAt: daysAgo(2),
        },
      ],
    },
  ];
};

export const createDemoWorld = (origin: string, clock: Clock): World => {
  const users = USERS.map((row) => createUser(origin, row));
  const people = users.map(publicUser);
  const now = clock.now();
  const daysAgo = (days: number, hours = 0) =>
    new Date(now - days * 86_400_000 - hours * 3_600_000).toISOString();
  const { id, name, icon } = people[0];
  const createdBy = { id, name, icon };
  const channels: Channel[] = CHANNELS.map(
    ([channelId, network, type, channelName, username, spaceIds, changes]) => ({
      id: channelId,
      organizationId: 'org_hoshino',
      spaceIds,
      network,
      type,
      name: channelName,
      externalName: channelName,
      username,
      icon: {
        type: 'avatar',
        avatar: { url: `${origin}/pictures/${channelId}.svg`, initials: initialsOf(channelName) },
      },
      isValid: true,
      isMissingPermission: false,
      createdBy,
      ...changes,
    }),
  );
  const inbox = createInbox({
    origin,
    clock,
    channels,
    actorOf: (userId) => actorOf(people.find((user) => user.id === userId) ?? people[0]),
  });
  return {
    users,
    organizations: structuredClone(ORGANIZATIONS),
    spaces: [
      {
        id: 'space_tokyo',
        name: '東京店',
        organizationId: 'org_hoshino',
        createdAt: daysAgo(900),
        settings: {},
      },
      {
        id: 'space_world',
        name: 'World Shop',
        organizationId: 'org_hoshino',
        photoUrl: `${origin}/pictures/world-shop.svg`,
        createdAt: daysAgo(400),
        settings: {},
      },
      {
        id: 'space_clinic',
        name: 'Front Desk',
        organizationId: 'org_clinic',
        createdAt: daysAgo(100),
        settings: {},
      },
      {
        id: 'space_lantern',
        name: 'Reading Room',
        organizationId: 'org_lantern',
        createdAt: daysAgo(50),
        settings: {},
      },
    ],
    members: structuredClone(MEMBERS),
    userGroups: structuredClone(USER_GROUPS),
    channels,
    channelGroups: structuredClone(CHANNEL_GROUPS),
    tags: TAGS.map(([tagId, tagName, picture, scope, changes], index) => ({
      id: tagId,
      organizationId: 'org_hoshino',
      name: tagName,
      path: tagName,
      icon: picture ? emoji(picture) : undefined,
      scope,
      isActive: true,
      createdAt: daysAgo(300 - index),
      createdBy: { id },
      spaceIds: null,
      ...changes,
    })),
    entities: new Table([...createEntities(people, daysAgo), ...inbox.entities]),
    conversations: inbox.conversations,
    messages: inbox.messages,
    contacts: inbox.contacts,
    macros: new Table(createMacros()),
    inboxFolders: createInboxFolders(),
    customFolders: new Table(createCustomFolders()),
    ...createPublishing({ origin, clock, channels }),
    files: new Map(),
    sessions: [],
    tokens: [],
    pins: [],
    pushTokens: [],
    appVersion: {
      updateStatus: 'LATEST',
      latestVersion: { version: '1.0.0' },
      updateUrl: `${origin}/pictures/update.svg`,
    },
  };
};
