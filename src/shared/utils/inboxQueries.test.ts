import { dayjs } from './dayjs';
import {
  engageFolderApiQuery,
  engageInboxSectionRecentQuery,
  INBOX_CONVERSATIONS_DEFAULT_QUERY,
  inboxConversationsApiQuery,
} from './inboxQueries';

const midnight = (day: string) => dayjs(`${day}T00:00:00`);

it('asks for a page of the inbox', () => {
  const range = { interval: '28d', start: '2027-02-03' } as const;
  expect(inboxConversationsApiQuery(INBOX_CONVERSATIONS_DEFAULT_QUERY, range, { after: 'cursor' })).toEqual({
    limit: 50,
    state: 'OPEN',
    sortDir: 'DESC',
    sortBy: 'updatedAt',
    startDate: midnight('2027-02-03').unix(),
    after: 'cursor',
  });
  expect(inboxConversationsApiQuery(INBOX_CONVERSATIONS_DEFAULT_QUERY, range, { limit: 5 }).limit).toBe(5);
});

it('ends a custom range with the last second of its last day', () => {
  const day = { start: '2027-02-03', end: '2027-02-03' };
  const { startDate, endDate } = engageFolderApiQuery({ interval: 'custom', ...day });
  expect(endDate! - startDate!).toBe(24 * 60 * 60 - 1);
  expect(engageFolderApiQuery({ interval: 'all', ...day })).toEqual({});
});

it('covers 28 days for a project, today included', () => {
  expect(engageInboxSectionRecentQuery(dayjs('2027-02-28T10:00:00'))).toMatchObject({
    startDate: midnight('2027-02-01').toISOString(),
    endDate: midnight('2027-03-01').subtract(1, 'ms').toISOString(),
  });
});
