import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { EngageFolderType } from '@/shared/constants/EngageConstants';
import type { InboxConversationsQuery } from '@/shared/records/conversation';
import type { EngageDateRange } from '@/shared/records/engageFolder';
import { type ConfigType, DATE_FORMAT, dayjs } from './dayjs';

export const ENGAGE_DEFAULT_DATE_INTERVAL = '28d';
export const ENGAGE_FOLDERS_DEFAULT_DATE_RANGE: EngageDateRange = {
  interval: ENGAGE_DEFAULT_DATE_INTERVAL,
  start: undefined,
  end: undefined,
};
/** The dates that the inbox starts with today. */
export const firstEngageDateRange = (): EngageDateRange => ({
  ...ENGAGE_FOLDERS_DEFAULT_DATE_RANGE,
  start: dayjs().subtract(28, 'day').format(DATE_FORMAT),
});
export const INBOX_CONVERSATIONS_DEFAULT_QUERY: InboxConversationsQuery = {
  state: 'OPEN',
  sortDir: 'DESC',
  sortBy: 'updatedAt',
};
export const ENGAGE_INBOX_SECTION_DEFAULT_QUERY: InboxConversationsQuery = {
  ...INBOX_CONVERSATIONS_DEFAULT_QUERY,
};

const FOLDER_TYPES: Readonly<Record<string, EngageFolderType | undefined>> = {
  engageRoot: 'engage_my_views',
  engageInboxView: 'engage_inbox_views',
  engageInbox: 'engage_inboxes',
  brandKeyword: 'engage_brand_keywords',
};

/** The kind of inbox folder that a system folder of the navigation holds. */
export const navFolderItemToFolderType = (systemNavFolderId?: string): EngageFolderType | undefined =>
  systemNavFolderId === undefined ? undefined : FOLDER_TYPES[systemNavFolderId];

/** The dates of lists and counts, in whole seconds since 1970. */
export const engageFolderApiQuery = ({
  start,
  end,
  interval,
}: EngageDateRange): { startDate?: number; endDate?: number } => {
  if (interval === 'all') return {};
  const startDate = dayjs(start ?? undefined).unix();
  return interval === 'custom'
    ? {
        startDate,
        endDate: dayjs(end ?? undefined)
          .endOf('day')
          .unix(),
      }
    : { startDate };
};

/** The request for a page of the inbox. What is asked for in addition wins over the member's query. */
export const inboxConversationsApiQuery = <Extra extends object>(
  query: InboxConversationsQuery,
  dateRange: EngageDateRange,
  extra?: Extra,
) => ({
  limit: CommonConstants.API_LIST_ITEMS_LIMIT,
  ...query,
  ...engageFolderApiQuery(dateRange),
  ...extra,
});

/** The last 28 days, today included, for the inbox inside a project. */
export const engageInboxSectionRecentQuery = (moment: ConfigType = dayjs()) => ({
  ...ENGAGE_INBOX_SECTION_DEFAULT_QUERY,
  startDate: dayjs(moment).subtract(27, 'day').startOf('day').toISOString(),
  endDate: dayjs(moment).endOf('day').toISOString(),
});
