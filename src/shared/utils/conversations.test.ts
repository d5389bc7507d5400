import type { ReplyBox } from '@/shared/records/conversation';
import {
  formatConversionCountValue,
  getConversationSnoozeOptions,
  getConversationUrl,
} from './conversations';
import { resolveEngageInboxAccess } from './engageInboxAccess';
import { awaitServiceTime } from './serviceClock';

describe('snoozing', () => {
  afterEach(() => jest.useRealTimers());
  it.each([
    ['Sunday', '2027-01-03T22:30:00', '2027-01-04'],
    ['Monday', '2027-01-04T08:00:00', '2027-01-11'],
    ['Saturday', '2027-01-09T08:00:00', '2027-01-11'],
  ])('on a %s until Monday', (_day, now, monday) => {
    jest.useFakeTimers({ now: new Date(now) });
    const dates = Object.fromEntries(
      getConversationSnoozeOptions().map(({ option, date }) => [option, date.format('YYYY-MM-DD HH:mm')]),
    );
    expect(dates.monday).toBe(`${monday} 09:00`);
    expect(dates.week).toMatch(/ 12:00$/);
  });
  it('on a phone whose clock is slow, until later than now', () => {
    jest.useFakeTimers({ now: new Date('2027-01-04T08:00:00Z') });
    awaitServiceTime()('2027-01-04T14:00:00Z');
    const [later] = getConversationSnoozeOptions();
    expect(later?.date.toISOString()).toBe('2027-01-04T18:00:00.000Z');
    awaitServiceTime()('2027-01-04T08:00:00Z');
  });
});

const channel = { id: 'channel' } as NonNullable<ReplyBox['replyAs']>[number];

it.each<[string, ReplyBox | null | undefined, string]>([
  ['a refused request', undefined, 'readOnly'],
  ['nothing to answer', null, 'noTarget'],
  ['rights without a channel to answer as', { replyAs: [], permissions: { canModerate: true } }, 'viewOnly'],
  ['only saved replies', { replyAs: [channel], permissions: { canUseMacro: true } }, 'moderate'],
  ['no word about rights', { replyAs: [channel] }, 'reply'],
])('access: %s', (_why, replyBox, access) => expect(resolveEngageInboxAccess(replyBox)).toBe(access));

it.each([
  [999, undefined, '999'],
  [1000, undefined, '999+'],
  [150, 99, '99+'],
])('counts %s up to %s', (value, threshold, text) =>
  expect(formatConversionCountValue(value, threshold)).toBe(text),
);

it('keeps an id from leading a copied link elsewhere', () =>
  expect(getConversationUrl('space', 'example.com', { spaceId: 's1', id: 'c/../?x' })).toBe(
    'https://space.example.com/s1/entity/conversation/c%2F..%2F%3Fx',
  ));
