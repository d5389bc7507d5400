import { createIntl, type IntlConfig } from 'react-intl';
import type { Language } from '@/shared/constants/CommonConstants';
import { loadCatalog } from './catalogs/loadCatalog';
import type { AppIntl } from './useIntl';

const intlOf = (locale: Language) =>
  createIntl({ locale, messages: loadCatalog(locale) as IntlConfig['messages'] }) as unknown as AppIntl;
const intls = { en: intlOf('en'), ja: intlOf('ja') };
const evening = new Date('2025-03-05T18:30:00Z');
const nextDay = new Date('2025-03-06T18:30:00Z');

it.each<[string, (intl: AppIntl) => string, string, string]>([
  [
    'one',
    (i) => i.formatMessage({ id: 'conversation.newConversations' }, { val: 1 }),
    '1 New Conversation',
    '1件の新しい会話',
  ],
  [
    'many',
    (i) => i.formatMessage({ id: 'conversation.newConversations' }, { val: 1200 }),
    '1,200 New Conversations',
    '1,200件の新しい会話',
  ],
  [
    'one partner',
    (i) =>
      i.formatMessage({ id: 'compose.instagram.brandedContentSponsors.helperText' }, { allowedCount: 1 }),
    'You can add up to 1 partner',
    'パートナーは1人まで追加できます',
  ],
  [
    'three contacts, one of them named',
    (i) =>
      i.formatMessage(
        { id: 'engage.conversationDetail.replyBox.prependContacts' },
        { count: 3, name: 'Aoi' },
      ),
    'Replying to: Aoi and 2 others',
    '返信先：Aoi、他2人',
  ],
  [
    'the smallest unit left',
    (i) =>
      i.formatMessage({ id: 'publish.postPreview.pollPreviewMeta.timeLeft' }, { day: 0, hour: 0, minute: 5 }),
    '5 mins',
    '残り5分',
  ],
  ['a boolean branch', (i) => i.formatMessage({ id: 'seeMore' }, { type: false }), 'See less', '閉じる'],
  [
    'a number branch',
    (i) => i.formatMessage({ id: 'conversation.collision.collisonType' }, { type: 1 }),
    'Typing a note',
    'メモを入力中',
  ],
  [
    'an empty branch',
    (i) => i.formatMessage({ id: 'compose.gmb.cta.items' }, { item: null }),
    '-- None --',
    '-- なし --',
  ],
  [
    'a recalled post',
    (i) => i.formatMessage({ id: 'entityStories.types' }, { type: 'publishPostRecalled', meta: '' }),
    'recalled this post.',
    'がこの投稿を取り下げました。',
  ],
  ['two names', (i) => i.formatList(['Aoi', 'Ben']), 'Aoi and Ben', 'Aoi、Ben'],
  ['three names', (i) => i.formatList(['Aoi', 'Ben', 'Cleo']), 'Aoi, Ben, and Cleo', 'Aoi、Ben、Cleo'],
  [
    'a date where it is already tomorrow',
    (i) => i.formatDate(evening, { dateStyle: 'long', timeZone: 'Asia/Tokyo' }),
    'March 6, 2025',
    '2025年3月6日',
  ],
  [
    'a time by the 24-hour clock',
    (i) => i.formatTime(evening, { timeZone: 'America/New_York', hourCycle: 'h23' }),
    '13:30',
    '13:30',
  ],
  [
    'a time by the 12-hour clock',
    (i) => i.formatTime(evening, { timeZone: 'America/New_York', hourCycle: 'h12' }),
    '1:30 PM',
    '午後1:30',
  ],
  [
    'a range of days',
    (i) => i.formatDateTimeRange(evening, nextDay, { dateStyle: 'medium', timeZone: 'UTC' }),
    'Mar 5 – 6, 2025',
    '2025/03/05～2025/03/06',
  ],
  ['yen', (i) => i.formatNumber(12345, { style: 'currency', currency: 'JPY' }), '¥12,345', '￥12,345'],
  [
    'dollars',
    (i) => i.formatNumber(1234.5, { style: 'currency', currency: 'USD' }),
    '$1,234.50',
    '$1,234.50',
  ],
])('%s', (_case, format, english, japanese) => {
  // Engines differ in which blank they put inside times and ranges.
  const plain = (text: string) => text.replace(/\s/g, ' ');
  expect([plain(format(intls.en)), plain(format(intls.ja))]).toEqual([english, japanese]);
});

it('the compiler refuses what a message does not know, a text of the server takes the branch for others', () => {
  const { formatMessage } = createIntl({
    locale: 'en',
    messages: loadCatalog('en') as IntlConfig['messages'],
    onError: () => {},
  }) as unknown as AppIntl;
  const state: string = 'ARCHIVED';
  expect(formatMessage({ id: 'conversation.state' }, { convState: state })).toBe('Open');
  // @ts-expect-error: no such branch
  expect(formatMessage({ id: 'conversation.state' }, { convState: 'ARCHIVED' })).toBe('Open');
  // @ts-expect-error: the time is missing
  expect(formatMessage({ id: 'engage.contactDetail.bannedBy' }, { name: 'Aoi' })).toContain('{d}');
  // @ts-expect-error: no such id
  expect(formatMessage({ id: 'conversation.stat' })).toBe('conversation.stat');
});
