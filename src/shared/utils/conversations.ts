import type { Conversation } from '@/shared/records/conversation';
import { type Dayjs, dayjs } from './dayjs';
import { serviceNow } from './serviceClock';

export type SnoozeOption = {
  option: 'later' | 'tomorrow' | 'monday' | 'week' | 'month';
  date: Dayjs;
  /** False where the day is shown. */
  showTimeOnly: boolean;
};

export const DEFAULT_CONVERSION_COUNT_THRESHOLD = 999;

const STATE_ICONS: Readonly<Record<string, string | undefined>> = {
  CLOSE: 'close-conversation',
  OPEN: 'open-conversation',
  SNOOZED: 'snooze',
};

export const getConversationStateIcon = (state: string) => STATE_ICONS[state];

/** Until when a conversation can rest, counted from now. */
export const getConversationSnoozeOptions = (): SnoozeOption[] => {
  const now = dayjs(serviceNow());
  const nextWeek = now.add(1, 'week');
  const at = (date: Dayjs, hour: number) => date.hour(hour).minute(0);
  return [
    { option: 'later', date: now.add(4, 'hour'), showTimeOnly: true },
    { option: 'tomorrow', date: at(now.add(1, 'day'), 9), showTimeOnly: true },
    { option: 'monday', date: at(nextWeek.isoWeekday(1), 9), showTimeOnly: true },
    { option: 'week', date: at(nextWeek, 12), showTimeOnly: false },
    { option: 'month', date: at(now.add(1, 'month'), 9), showTimeOnly: false },
  ];
};

/** Where a conversation stands on the web, to be copied and sent to a colleague. */
export const getConversationUrl = (
  subDomain: string,
  baseDomain: string,
  { spaceId, id }: Pick<Conversation, 'spaceId' | 'id'>,
) =>
  `https://${subDomain}.${baseDomain}/${encodeURIComponent(spaceId ?? '')}/entity/conversation/${encodeURIComponent(id)}`;

/** "999+" for what is more. */
export const formatConversionCountValue = (value: number, threshold = DEFAULT_CONVERSION_COUNT_THRESHOLD) =>
  value > threshold ? `${threshold}+` : `${value}`;
