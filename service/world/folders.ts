import { KINDS } from '../networks';
import type { CustomFolder, InboxFolder, Macro, MacroAction } from './inboxRecords';
import type { Icon } from './world';

const emoji = (text: string): Icon => ({ type: 'emoji', emoji: text });

const MY_VIEWS: [id: string, en: string, ja: string, holds: InboxFolder['holds']][] = [
  ['all_inbox', 'All conversations', 'すべての会話', () => true],
  ['assigned_to_me', 'Assigned to me', '自分の担当', ({ assignedTo }, userId) => assignedTo === userId],
  ['shared_with_me', 'Shared with me', '自分に共有', ({ id }, _userId, isWatched) => isWatched(id)],
  ['priority', 'Priority', '優先', ({ isPriority }) => isPriority],
];

const familyIs =
  (family: string): InboxFolder['holds'] =>
  ({ type }) =>
    KINDS[type].family === family;

const liesIn =
  (inboxId: string): InboxFolder['holds'] =>
  ({ engageInboxId }) =>
    engageInboxId === inboxId;

type FolderRow = [
  id: string,
  spaceId: string,
  system: InboxFolder['system'],
  icon: string,
  name: string,
  holds: InboxFolder['holds'],
  customNavFolderId?: string,
];

const FOLDERS: FolderRow[] = [
  ['view_reviews', 'space_world', 'engageInboxView', '⭐', 'Reviews', familyIs('review')],
  ['view_messages', 'space_world', 'engageInboxView', '✉️', 'Direct messages', familyIs('message')],
  [
    'view_unhappy',
    'space_world',
    'engageInboxView',
    '🌧️',
    'Unhappy customers',
    ({ sentiment }) => sentiment === 'NEGATIVE',
    'custom_morning',
  ],
  [
    'view_unanswered',
    'space_world',
    'engageInboxView',
    '⏳',
    'Still without an answer',
    ({ waitingSince }) => waitingSince !== null,
    'custom_morning',
  ],
  ['inbox_orders', 'space_world', 'engageInbox', '📦', 'Orders & delivery', liesIn('inbox_orders')],
  ['inbox_wholesale', 'space_world', 'engageInbox', '☕', 'Cafés & wholesale', liesIn('inbox_wholesale')],
  ['inbox_social', 'space_world', 'engageInbox', '💬', 'Social', liesIn('inbox_social')],
  [
    'keyword_hoshino',
    'space_world',
    'brandKeyword',
    '🔎',
    'Hoshino Tea',
    ({ keyword }) => keyword !== undefined,
  ],
  ['view_tokyo_reviews', 'space_tokyo', 'engageInboxView', '⭐', 'クチコミ', familyIs('review')],
  ['view_tokyo_messages', 'space_tokyo', 'engageInboxView', '✉️', 'メッセージ', familyIs('message')],
  ['inbox_tokyo_orders', 'space_tokyo', 'engageInbox', '📦', 'ご注文・配送', liesIn('inbox_tokyo_orders')],
  ['inbox_tokyo_shop', 'space_tokyo', 'engageInbox', '🏮', '店舗', liesIn('inbox_tokyo_shop')],
  ['keyword_tokyo', 'space_tokyo', 'brandKeyword', '🔎', '星野茶舗', ({ keyword }) => keyword !== undefined],
];

export const createInboxFolders = (): InboxFolder[] => [
  ...['space_world', 'space_tokyo', 'space_clinic', 'space_lantern'].flatMap((spaceId) =>
    MY_VIEWS.map(([id, en, ja, holds]) => ({
      id,
      spaceId,
      name: spaceId === 'space_tokyo' ? ja : en,
      icon: emoji('📥'),
      system: 'engageRoot' as const,
      holds,
    })),
  ),
  ...FOLDERS.map(([id, spaceId, system, icon, name, holds, customNavFolderId]) => ({
    id,
    spaceId,
    name,
    icon: emoji(icon),
    system,
    customNavFolderId,
    holds,
  })),
];

export const createCustomFolders = (): CustomFolder[] => [
  { id: 'custom_morning', spaceId: 'space_world', navArea: 'engage', name: 'First thing', icon: emoji('🌅') },
];

type MacroRow = [
  id: string,
  spaceId: string,
  icon: string,
  name: string,
  body: string,
  actions?: MacroAction[],
  channels?: string[],
];

const action = (type: string, value?: unknown): MacroAction => ({
  type,
  actionData: value === undefined ? null : { [type]: value },
});

const MACROS: MacroRow[] = [
  [
    'macro_thanks',
    'space_world',
    '💚',
    'Thank you',
    'Thank you so much, {{first_name}}! We have passed it on to the whole team.',
    [action('conversationState', 'CLOSE')],
  ],
  [
    'macro_delay',
    'space_world',
    '📦',
    'Parcel is late',
    'Hello {{name}}, I am sorry that your parcel is late. Could you send me the order number, {{first_name}}? I will look into it at once.',
    [
      action('tagAdd', ['tag_late']),
      action('engageInboxMove', 'inbox_orders'),
      action('conversationPriority'),
    ],
  ],
  ['macro_brew', 'space_world', '🫖', 'How to brew', '70 °C, one minute, then pour to the last drop. Enjoy!'],
  [
    'macro_refund',
    'space_world',
    '💷',
    'Refund',
    'Dear {{first_name}} {{last_name}}, your refund is on its way and arrives within three working days.',
    [action('conversationAssign', 'group_support'), action('tagAdd', ['tag_order', 'tag_broken'])],
  ],
  [
    'macro_private',
    'space_world',
    '🔒',
    'Let us talk in private',
    '',
    [
      action('privateReply', {
        mode: 'preset',
        preset: { messages: ['Could you tell us your order number here?'] },
      }),
    ],
    ['ch_facebook', 'ch_instagram'],
  ],
  [
    'macro_spam',
    'space_world',
    '🧹',
    'Hide spam',
    '',
    [action('commentHide'), action('conversationState', 'CLOSE')],
  ],
  [
    'macro_tokyo_thanks',
    'space_tokyo',
    '🌸',
    'お礼',
    '{{name}}様、あたたかいお言葉をありがとうございます。またのご来店をお待ちしております。',
    [action('conversationState', 'CLOSE')],
  ],
  [
    'macro_tokyo_delay',
    'space_tokyo',
    '📦',
    '配送の遅れ',
    '{{name}}様、お届けが遅れ申し訳ございません。ご注文番号をお知らせいただけますでしょうか。',
    [action('tagAdd', ['tag_refund'])],
  ],
  ['macro_tokyo_hours', 'space_tokyo', '🕙', '営業時間', '営業時間は10時から18時まで、水曜日がお休みです。'],
];

export const createMacros = (): Macro[] =>
  MACROS.map(([id, spaceId, icon, name, body, actions, channels]) => ({
    id,
    spaceId,
    organizationId: 'org_hoshino',
    name,
    icon: emoji(icon),
    body,
    actions: actions ?? null,
    visibility: { visibleToAll: true, userOrGroupIds: [] },
    customNavFolderId: null,
    availableOn: channels ?? null,
    availableOnChannelIds: channels ?? [],
    createdBy: spaceId === 'space_tokyo' ? 'kenji' : 'emma',
  }));
